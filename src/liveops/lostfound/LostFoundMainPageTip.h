#pragma once

#include "app/pages/widgets/MainPageTips.h"

namespace AppLogic {

/// A guest who has lost something and waits to be asked.
class LostFoundMainPageTip final : public MainPageTips {
public:
    LostFoundMainPageTip();

private:
    MainPageTipsEvent CheckTip() const override;
    std::optional<Vec3> GetFocusPosition() const override;
};

} // namespace AppLogic
