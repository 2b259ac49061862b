#pragma once

#include "app/Prelude.h"
#include "config/rows/OnlineTime.h"
#include "framework/messages/Subscriptions.h"
#include "liveops/SignInRewardState.h"
#include "platform/scene/SceneObject.h"
#include "records/IRecorderHandler.h"
#include "shop/GoodsItemManager.h"
#include "ui/popups/KeptEvent.h"
#include "ui/rewards/Reward.h"

#include <set>
#include <string>
#include <vector>

namespace AppLogic {

struct OnlineDurationSystemUnlockEvent { };
struct OnlineDurationNewDayEvent { };
struct OnlineDurationClaimRewardEvent { };
struct OnlineDurationUnlockRewardEvent { }; // a free reward or the pack has just opened

enum class OnlineRewardType { Free, WatchAd, Purchase };
using OnlineRewardState = SignInRewardState;

class TriggeredEventOnlineDuration final : public CompletedByOwner<TriggeredEventOnlineDuration> {
public:
    std::string ID() const override { return "OnlineDuration"; }
    void OnActive() override;
};

/// Counts today's seconds of play. They open free rewards and a pack; collecting the free ones opens rewards by video.
class OnlineDurationManager final : public IRecorderHandler {
public:
    static constexpr int HintId = 1000;

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;
    void Init();
    void Tick(float frameTime);
    void ResetOnDayPass();

    bool IsUnlock() const;
    int AccumulatedOnlineDuration() const { return _accumulatedOnlineDuration; }
    int FreeRewardClaimedCount() const;

    static const std::vector<OnlineDurationFreeRewardData>& GetAllFreeRewardList();
    static const std::vector<OnlineDurationAdRewardData>& GetALlAdRewardList();
    static const OnlineDurationPurchaseRewardData& GetOnlineDurationPurchaseReward();
    static Reward RewardOf(const OnlineDurationRewardInfo& info);
    static const GoodsItemModel* Pack();

    /// The pack counts as claimed for as long as it can't be bought.
    OnlineRewardState GetRewardState(OnlineRewardType type, int id) const;
    bool CanClaimReward() const;
    /// False when refused. A video's reward is paid when the video ends, the pack when the store has been paid.
    bool TryClaimReward(OnlineRewardType type, int id, Ref<SceneObject> flyFrom = {});

    void TryPopFirstUnlockOnlineDurationPage();
    void SetOnlineDurationTriggeredEvtComplete() { _triggeredEventOnlineDuration.Complete(); }

private:
    void AddSeconds(int seconds);
    void OnVideoWatched(int id, int day, Ref<SceneObject> flyFrom);
    void DistributeReward(const OnlineDurationRewardInfo& reward, Ref<SceneObject> flyFrom);
    void UpdateRedDot() const;
    void DrawDebugPanel();

    int64_t _lastSignInDateTime = 0;
    int _accumulatedOnlineDuration = 0;
    std::set<int> _rewardClaimedFree, _rewardClaimedAd;

    int _announcedDuration = 0; // what has opened up to here has been announced
    int _day = 0; // counted within this run, so that a video knows which it was started on
    float _checkTimer = 0;
    int _saveTimer = 0;
    bool _hasAnnouncedUnlock = false;
    bool _firstUnlockWaitingPop = false;
    KeptEvent<TriggeredEventOnlineDuration> _triggeredEventOnlineDuration;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
