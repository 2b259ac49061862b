/*
 * Grants rewards and, as a separate step, shows their arrival. `Grant` adds each reward to the
 * player and records it in a `RewardsDisplayData`, which `PlayClaimEffect` then turns into flying
 * icons and a dialog; `Pay` does both in a row. `Report` grants nothing and only tells analytics
 * about the rewards it is given.
 */
#include "ui/rewards/RewardUtility.h"

#include "app/App.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/utility/GameCurrencyUtility.h"
#include "app/utility/GameItemUtility.h"
#include "config/rows/Aircraft.h"
#include "sim/SimManager.h"
#include "ui/messages/GameMessageManager.h"

namespace AppLogic {

void RewardUtility::Pay(const Rewards& rewards, std::string_view dataAnalysisSource, Ref<SceneObject> from)
{
    PlayClaimEffect(Grant(rewards, dataAnalysisSource, /*isSendMessage=*/false), from);
}

RewardsDisplayData RewardUtility::Grant(const Rewards& rewards, std::string_view dataAnalysisSource, bool isSendMessage)
{
    RewardsDisplayData granted;
    for (const auto& [amount, item] : rewards) {
        if (item) {
            granted.RewardItems.push_back(item);
            // Asked before `Add`, after which a new aircraft would count as owned. Both lists grow
            // together, so an item and its flag share an index.
            granted.DuplicateRefunds.push_back(GameItemUtility::IsDuplicate(*item));
            GameItemUtility::Add(*item, dataAnalysisSource, isSendMessage);
        } else {
            granted.RewardCurrencies.push_back(amount);
            // With `isSendMessage` false, a currency that can fly is added without an
            // announcement, while one that can't is announced here, as no icon will follow for it.
            const bool announces = isSendMessage || !CurrencyGainEffectHelper::CanFly(amount.Type);
            GameCurrencyUtility::Add(amount, {}, RoundNumbersType::Round, announces, dataAnalysisSource);
        }
    }
    return granted;
}

void RewardUtility::PlayClaimEffect(const RewardsDisplayData& granted, Ref<SceneObject> from)
{
    CurrencyGainEffectHelper& effects = *App::Instance().CurrencyEffectHelper;
    for (const GameCurrencyNum& amount : granted.RewardCurrencies) {
        if (CurrencyGainEffectHelper::CanFly(amount.Type))
            effects.FlyItem(amount.Type, {.Start = from});
    }

    RewardsDisplayData shown;
    for (size_t index = 0; index < granted.RewardItems.size(); ++index) {
        if (granted.RewardItems[index]->Is<GameItemDynamicCash>()) {
            effects.FlyItem(FlyEffectsType::Cash, {.Start = from});
        } else {
            shown.RewardItems.push_back(granted.RewardItems[index]);
            // The flag moves with its item, because cash is left out of `shown`: with cash at 0
            // and an aircraft at 1, the aircraft and its flag both land at 0.
            shown.DuplicateRefunds.push_back(granted.DuplicateRefunds.at(index));
        }
    }
    if (!shown.RewardItems.empty())
        GameMessageManager::OpenRewardsDialogPage(shown);
}

void RewardUtility::Report(
    const Rewards& rewards, std::string_view dataAnalysisSource, std::initializer_list<GameCurrencyType> currencies)
{
    const auto reportGain = [&](GameCurrencyNum gain) {
        if (std::ranges::count(currencies, gain.Type) > 0)
            GameCurrencyUtility::ReportGain(dataAnalysisSource, gain);
    };
    // Cash by minutes is reported as `Cash`, so it counts only if the caller lists that type.
    // Aircraft are reported whatever the list holds, and other items not at all.
    for (const auto& [amount, item] : rewards) {
        if (!item)
            reportGain(amount);
        else if (const auto* cash = item->As<GameItemDynamicCash>())
            reportGain(
                {GameCurrencyType::Cash, SimManager::Instance().EvaluateDynamicCashByRealTime(cash->RewardMinutes)});
        else if (const auto* aircraft = item->As<GameItemAircraft>())
            AnalyticsManager::OnAircraftGet(
                aircraft->AircraftId, dataAnalysisSource, aircraft->AircraftId_Ref->QualityType);
    }
}

} // namespace AppLogic
