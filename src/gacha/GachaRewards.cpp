/*
 * Turns a drawn aircraft into what the player receives: the aircraft or its refund, plus an extra
 * reward rolled around a configured base. Whether it is new is looked up when the reward is
 * granted, and granting unlocks it, so a caller that wants to show this must ask beforehand.
 */
#include "gacha/GachaRewards.h"

#include "app/App.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/TableManager.h"
#include "config/rows/GameItems.h"
#include "fleet/AircraftManager.h"
#include "platform/core/Numbers.h"
#include "platform/core/Random.h"
#include "platform/host/Host.h"
#include "ui/messages/GameMessageManager.h"

namespace AppLogic {

AircraftQualityType QualityOfAircraft(int aircraftId)
{
    return TableManager::Tables().TbAircraft.Get(aircraftId).QualityType;
}

bool IsNewAircraft(int aircraftId)
{
    return !App::Instance().AircraftManager().IsAircraftUnlocked(aircraftId);
}

GameCurrencyNum RollExtraReward(const GachaExtraRewardInfo& info)
{
    const auto base = static_cast<float>(info.ExtraReward.Num);
    // A base of 100 with a range of 0.5 to 1.5 gives the bounds 50 and 150. They are rounded down,
    // so a small base can yield 0.
    return {info.ExtraReward.Type,
        Host::Current().Random().Int(Floor(info.RandomRange.Min * base), Floor(info.RandomRange.Max * base))};
}

void GachaReward::Grant(std::string_view aircraftSource, std::string_view currencySource) const
{
    if (IsNewAircraft(AircraftId)) {
        App::Instance().AircraftManager().UnlockAircraft(AircraftId);
        if (!aircraftSource.empty())
            AnalyticsManager::OnAircraftGet(AircraftId, aircraftSource, QualityOfAircraft(AircraftId));
    } else if (Refund) {
        // An owned aircraft without a refund leaves only the extra reward.
        GameCurrencyUtility::Add(Refund->RefundContent);
        if (IsAircraftFragment(Refund->RefundContent.Type))
            AnalyticsManager::OnFragmentGet(currencySource, Refund->RefundContent.Num, Refund->RefundContent.Type);
    }

    GameCurrencyUtility::Add(Extra);
    if (Extra.Type == GameCurrencyType::Widget || Extra.Type == GameCurrencyType::AdvancedWidget)
        AnalyticsManager::OnWidgetGet(currencySource, Extra.Type, Extra.Num);
}

void PopGachaRewardDialog(int aircraftId, bool hasDuplicateRefund, GameCurrencyNum extraReward)
{
    const auto aircraft = std::make_shared<GameItemAircraft>();
    aircraft->AircraftId = aircraftId;
    // The item is built by hand here, so its reference to the table row has to be filled in as
    // well.
    aircraft->AircraftId_Ref = &TableManager::Tables().TbAircraft.Get(aircraftId);
    GameMessageManager::OpenRewardsDialogPage(
        {.RewardCurrencies = {extraReward}, .RewardItems = {aircraft}, .DuplicateRefunds = {hasDuplicateRefund}});
}

} // namespace AppLogic
