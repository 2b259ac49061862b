#pragma once

#include "app/Prelude.h"
#include "app/analytics/AnalyticsManager.h"
#include "config/rows/SignIns.h"
#include "framework/messages/Subscriptions.h"
#include "liveops/SignInRewardState.h"
#include "platform/scene/SceneObject.h"
#include "records/IRecorderHandler.h"
#include "ui/popups/KeptEvent.h"
#include "ui/rewards/Reward.h"

#include <array>
#include <set>
#include <string>
#include <vector>

namespace AppLogic {

struct SevenDaySignInSystemUnlockEvent { };
struct SevenDaySignInSignInEvent { }; // the calendar has moved on
struct SevenDaySignInUnlockPurchaseEvent { };
struct SevenDaySignInClaimRewardEvent { };

class TriggeredEventSevenDaySignIn final : public CompletedByOwner<TriggeredEventSevenDaySignIn> {
public:
    std::string ID() const override { return "SevenDaySignIn"; }
    void OnActive() override;
};

/// The calendar: a day opens for each day played, with a free, a video and a bought reward; after the last, a daily
/// gift.
class SevenDaySignInManager final : public IRecorderHandler {
public:
    static constexpr int HintId = 800;

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;
    void Init();
    /// Opens the first day once the rating allows it. The launch calls it after its day check, which may have done so.
    void TryOpenFirstDay();
    void ResetOnDayPass();

    bool IsUnlock() const;
    bool IsPurchased() const { return _isPurchased; }
    int CurrentSignInDay() const { return _currentSignInDay; }
    bool IsLoopReward() const { return _currentSignInDay > std::ssize(Days()); }

    static const std::vector<SevenDaySignInInfo>& Days();
    static Reward RewardOf(const SevenDaySignInInfo& day, SignInRewardType type);
    static Rewards LoopRewards();
    static Rewards GetPurchaseAllRewardData(); // each currency summed up, then the items

    /// A reached reward of the bought track is `UnClaimed` before the purchase too.
    SignInRewardState GetSignInRewardState(const SevenDaySignInInfo& day, SignInRewardType type) const;
    SignInRewardState GetSignInLoopRewardState() const
    {
        return SignInRewardStateOf(IsLoopReward(), _rewardClaimedLoop);
    }
    bool HasRewardToClaim(const SevenDaySignInInfo& day) const;
    bool CanClaimReward() const;

    /// False when refused. A video's reward is paid when the video ends.
    bool TryClaimReward(int id, SignInRewardType type, Ref<SceneObject> flyFrom = {});
    bool TryClaimLoopReward(Ref<SceneObject> flyFrom = {});
    void StartPurchase();
    void UnlockPurchaseReward();

    void TryTriggerSevenDaySignIn();
    void TryPopFirstUnlockSevenDaySignInPage();
    void SetSevenDaySignInTriggeredEvtComplete() { _triggeredEventSevenDaySignIn.Complete(); }

private:
    bool CanClaim(const SevenDaySignInInfo& day, SignInRewardType type) const;
    void DistributeReward(const SevenDaySignInInfo& day, SignInRewardType type, Ref<SceneObject> flyFrom);
    void UpdateRedDot() const;
    void DrawDebugPanel();

    int64_t _lastSignInDateTime = 0;
    int _currentSignInDay = 0;
    bool _isPurchased = false;
    bool _rewardClaimedLoop = false;
    std::array<std::set<int>, 3> _rewardClaimed; // ids of days, by track

    bool _hasAnnouncedUnlock = false;
    bool _firstUnlockWaitingPop = false;
    KeptEvent<TriggeredEventSevenDaySignIn> _triggeredEventSevenDaySignIn;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
