/*
 * Declares the page that keeps a manager's row from SetData until it is left.
 */
#pragma once

#include "orders/employees/EmployeeCard.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/PriceButton.h"

namespace AppLogic {

/// A visiting manager's introduction. Leaving it without hiring declines.
class EmployeeInfoPage final : public StatePage {
public:
    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, _card, _jobTitle, _name, _jobDesc, _btnHire);
    }

    void SetData(const EmployeeActorInfo& employee);

private:
    void Created() override;
    // Declines before closing, so a successful hire must not go through here.
    void Leave() override;
    void OnHireClick();

    Link<EmployeeCard> _card;
    Link<Label> _jobTitle, _name, _jobDesc;
    Link<PriceButton> _btnHire;
    // Points at the row given to SetData, which must outlive the page's use of it.
    const EmployeeActorInfo* _employee = nullptr;
};

} // namespace AppLogic
