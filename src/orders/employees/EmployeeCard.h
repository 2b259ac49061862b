#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CountDown.h"

namespace cfg {
struct EmployeeActorInfo;
}

namespace AppLogic {

/// Who a manager is and what hiring brings: the part that the page and the shop's offer have in common.
class EmployeeCard final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _portrait, _roleIcon, _gain, _gainDetail, _weekLeft); }

    void SetData(const EmployeeActorInfo& employee);

private:
    Link<Picture> _portrait, _roleIcon;
    Link<Label> _gain, _gainDetail;
    Link<CountDown> _weekLeft; // of the leaderboard's manager, who leaves with the race
};

} // namespace AppLogic
