#include "ui/rewards/RewardUtility.h"

#include "app/App.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/utility/GameCurrencyUtility.h"
#include "app/utility/GameItemUtility.h"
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
            granted.DuplicateRefunds.push_back(GameItemUtility::IsDuplicate(*item));
            GameItemUtility::Add(*item, dataAnalysisSource, isSendMessage);
        } else {
            granted.RewardCurrencies.push_back(amount);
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
            shown.DuplicateRefunds.push_back(granted.DuplicateRefunds.at(index));
        }
    }
    if (!shown.RewardItems.empty())
        GameMessageManager::OpenRewardsDialogPage(shown);
}

} // namespace AppLogic
