#include "liveops/lostfound/LostFoundMainPageTip.h"

#include "app/App.h"
#include "liveops/lostfound/LostFoundManager.h"

namespace AppLogic {

LostFoundMainPageTip::LostFoundMainPageTip()
{
    TipType = MainPageTipType::LostFound;
    ArrowShifting.y = 6.1f;
}

MainPageTipsEvent LostFoundMainPageTip::CheckTip() const
{
    const LostFoundManager& lostFound = App::Instance().LostFoundManager();
    if (lostFound.CurrentState() != LostFoundSystemState::WaitingForPlayerClick)
        return {.Type = TipType};
    return {TipType, 1, lostFound.CurrentLostItemData()->IconPath};
}

std::optional<Vec3> LostFoundMainPageTip::GetFocusPosition() const
{
    return App::Instance().LostFoundManager().CurrnetActorPosition();
}

} // namespace AppLogic
