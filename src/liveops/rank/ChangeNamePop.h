#pragma once

#include "app/Prelude.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/TextInput.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/PriceButton.h"

namespace AppLogic {

/// Lets the player type a new name: twice for free, then for diamonds.
class ChangeNamePop final : public NoticePage {
public:
    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(f, btnOk, btnFree, inputField);
    }

private:
    void Created() override;
    void OnOpenBefore() override;
    void UpdateStates();
    void Rename();

    Link<PriceButton> btnOk;
    Link<Button> btnFree;
    Link<TextInput> inputField;
};

} // namespace AppLogic
