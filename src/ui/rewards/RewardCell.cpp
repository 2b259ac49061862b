#include "ui/rewards/RewardCell.h"

#include "app/App.h"
#include "app/ads/AdEventManager.h"
#include "fleet/AircraftManager.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"
#include "ui/rewards/RewardLook.h"

namespace AppLogic {

static RewardLook LookOf(const Reward& reward, RewardState state)
{
    const bool staysWhatItWas = state == RewardState::Claimed || state == RewardState::Sold;
    return staysWhatItWas ? RewardLook::Of(reward) : RewardLook::OfPayment(reward);
}

static void ShowLook(const RewardLook& look, RewardState state, Picture& icon, Label& value)
{
    const bool isClaimed = state == RewardState::Claimed;
    icon.SetSprite(look.Icon);
    icon.SetAlpha(!look.Icon ? 0 : isClaimed ? 0.4f : 1);
    value.SetText(look.Value);
    value.SetAlpha(isClaimed ? 0.6f : 1);
}

void RewardCell::Show(const Reward& reward, RewardState state, std::optional<AdEventId> placement)
{
    const RewardLook look = LookOf(reward, state);
    const bool isAircraft = look.Quality.has_value();
    ShowLook(look, state, isAircraft ? *_aircraft : *_icon, *_value);
    _icon->Object().SetActive(!isAircraft);
    _value->Object().SetActive(!isAircraft || _namesAircraft);
    _aircraft->Object().SetActive(isAircraft);
    if (isAircraft)
        _quality->SetSprite(AircraftManager::GetQualityIcon(*look.Quality));
    _minutes->SetText(look.Minutes);
    _minutes->Object().Parent()->SetActive(!look.Minutes.empty());

    if (state == RewardState::Claimable)
        _ground->SetSprite(_claimableGround.Get());
    else if (state == RewardState::Claimed)
        _ground->SetSprite(_claimedGround.Get());
    else
        _ground->SetSprite(isAircraft ? AircraftManager::GetAircraftListCellBg(*look.Quality) : _plainGround.Get());
    _lock->SetActive(state == RewardState::Locked);
    _check->SetActive(state == RewardState::Claimed);

    const AdEventState payment = placement && state != RewardState::Claimed
        ? App::Instance().AdEventManager().GetAdEventState(*placement)
        : AdEventState::NoAds;
    _video->Object().SetActive(payment != AdEventState::NoAds);
    _video->SetSprite((payment == AdEventState::AdTicket ? _ticketSign : _videoSign).Get());
}

void RewardCell::ShowAll(CellList& list, const Rewards& rewards, RewardState state)
{
    list.Show<RewardCell>(rewards, [state](RewardCell& cell, const Reward& reward) { cell.Show(reward, state); });
}

void RewardRow::Show(const Reward& reward, std::string_view detail, RewardState state)
{
    ShowLook(LookOf(reward, state), state, *_icon, *_value);
    _detail->SetText(detail);
    _claimable->SetActive(state == RewardState::Claimable);
    BtnCollect->Object().SetActive(state == RewardState::Claimable);
    Wait->Object().SetActive(state == RewardState::Locked);
    _check->SetActive(state == RewardState::Claimed);
}

} // namespace AppLogic
