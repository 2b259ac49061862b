#pragma once

#include "platform/scene/SceneObject.h"
#include "ui/messages/MessageInfos.h"
#include "ui/rewards/Reward.h"

namespace AppLogic {

/// Pays rewards and shows their arrival. Pay inside the transaction that marks them as claimed.
class RewardUtility {
public:
    /// Grants them and plays the claim effect.
    static void Pay(const Rewards& rewards, std::string_view dataAnalysisSource, Ref<SceneObject> from = {});

    /// Without the message, the counters wait for `PlayClaimEffect`; what has no flying icon is announced at once.
    static RewardsDisplayData Grant(const Rewards& rewards, std::string_view dataAnalysisSource, bool isSendMessage);

    /// Currencies and minutes of cash fly to their counters; all other items share one rewards dialog.
    static void PlayClaimEffect(const RewardsDisplayData& granted, Ref<SceneObject> from = {});

    /// For a source that tells analytics of these currencies only, and of aircraft: pay without it, then call this.
    static void Report(const Rewards& rewards, std::string_view dataAnalysisSource,
        std::initializer_list<GameCurrencyType> currencies);

    /// Where a reward that comes late flies from: its button, unless that has left the screen meanwhile.
    static Ref<SceneObject> IfShown(Ref<SceneObject> from)
    {
        return from && from->IsActive() ? from : Ref<SceneObject>();
    }
};

} // namespace AppLogic
