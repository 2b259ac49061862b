#pragma once

#include "app/Prelude.h"
#include "config/rows/SignIns.h"
#include "framework/messages/Subscriptions.h"
#include "liveops/SignInRewardState.h"
#include "platform/scene/SceneObject.h"
#include "records/IRecorderHandler.h"
#include "shop/GoodsItemManager.h"
#include "ui/rewards/Reward.h"

#include <set>
#include <vector>

namespace AppLogic {

struct NoviceThreeDaySignInSystemUnlockEvent { }; // the pack has come on sale, or gone off it
struct NoviceThreeDaySignInClaimRewardEvent { };
struct NoviceThreeDaySignInPurchaseEvent { };
struct NoviceThreeDaySignInNewDayEvent { };

/// The beginner's pack, which pays on the day of its purchase and on the next days played.
class NoviceThreeDaySignInManager final : public IRecorderHandler {
public:
    static constexpr int HintId = 1500;

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;
    void Init();
    void ResetOnDayPass();

    bool IsUnlock() const; // the pack is on sale
    bool IsPurchased() const { return _isPurchased; }
    bool AllRewardIsClaimed() const;
    bool HasCanClaimReward() const { return FirstClaimableDay() != nullptr; }

    static const std::vector<ThreeDaySignInInfo>& Days();
    static Rewards RewardsOfDay(const ThreeDaySignInInfo& day);
    static const GoodsItemModel* Pack();
    SignInRewardState GetSignInRewardState(const ThreeDaySignInInfo& day) const;

    bool TryClaimFirstCanClaimReward(Ref<SceneObject> flyFrom = {});
    bool TryClaimReward(int id, Ref<SceneObject> flyFrom = {}); // a refusal says why in a toast
    void StartPurchase();
    void UnlockPurchaseReward();
    void ClosePageCheckRedPoint() const;

private:
    const ThreeDaySignInInfo* FirstClaimableDay() const;

    int64_t _lastSignInDateTime = 0;
    int _currentSignInDay = 0;
    bool _isPurchased = false;
    std::set<int> _rewardClaimed;

    bool _wasUnlock = false;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
