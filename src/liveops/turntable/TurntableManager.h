#pragma once

#include "app/Prelude.h"
#include "config/rows/LuckyWheel.h"
#include "framework/messages/Subscriptions.h"
#include "records/ETransactionName.h"
#include "records/IRecorderHandler.h"
#include "records/layout/TurntableRecords.h"
#include "ui/messages/MessageInfos.h"

#include <optional>
#include <span>

namespace Platform {
class SceneObject;
}

namespace AppLogic {

class TurntablePage;
class TurntableWheel;
class TurntableWheelBubble;

enum class TurntablePhase { None, Running, CoolDown, Closing };
enum class TurntableProcessRewardState { Lock, UnClaimed, Claimed };
enum class WheelPayment { Ad, Free, Diamonds, RaffleTickets };

/// A reward that opens after a number of spins in the running group.
struct TurntableProcessRewardModel {
    const ProcessRewardInfo* RewardInfo = nullptr;
    TurntableProcessRewardState State = TurntableProcessRewardState::Lock;
    bool NeedPlayAnim = false; // it has just opened

    int Id() const { return RewardInfo->Id; }
};

/// A spin that has been paid out. The top bar's counters learn of it when it is shown.
struct WheelResultData {
    const TurntableItemInfo* TurntableRewardData = nullptr;
    int Pos = 0; // its slot on the wheel
    RewardsDisplayData Granted;

    void ShowInDialog() const;
};

/// The lucky wheel. Once unlocked it plays one group after another, each for its lifetime and then its cool-down.
/// Its times are those of the device's clock.
class TurntableManager final : public IRecorderHandler {
public:
    struct TurntableSystemUnlockEventData { };
    struct TurntableCycleStartEvent {
        int GroupId = 0;
    };
    struct TurntableCloseEvent {
        int GroupId = 0;
    };
    struct TurntableWheelModelBuildUpEvent {
        int GroupId = 0;
    };
    struct TurntableDailyWheelReset { };
    struct RaffleTicketsChangedEvent {
        int64_t OldValue = 0, NewValue = 0;
    };
    struct WheelCountChangedEvent { };
    struct FinishOnceWheelEvent { };
    struct TurntableClaimedProcessRewardEvent { };

    void Init();
    void Update();
    void ResetOnDayPass();
    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

    // The cycle
    bool IsBaseFunctionValid() const { return _rewardInfo != nullptr; }
    TurntablePhase CurrentPhase() const { return _currentPhase; }
    int CurrentGroupId() const { return _rewardInfo ? _rewardInfo->GroupId : 1; }
    int64_t SecondsToNextPhase() const;
    const TurntableWheelRewardInfo& CurrentTurntableWheelRewardInfo() const { return *_rewardInfo; }

    // On the map and on the screen
    void OnEnterLevel();
    void OnExitLevel();
    void EnterTurntablePage();
    void ExitTurntablePage();
    bool IsTurntableRotating() const;
    bool CheckWheelHaveRedPoint() const;

    // Spins
    int GetTurntableWheelCount() const { return _runningTurntableWheel.WheelCount; }
    int64_t GetRaffleTickets() const;
    bool CanPay(WheelPayment payment) const;
    /// Takes the payment, rolls and grants. None when the group isn't running or the spin can't be paid, and for a
    /// video, which pays through `OnWheelAdsReward`.
    std::optional<WheelResultData> Spin(WheelPayment payment);
    /// Spins for a watched video, whatever has happened while it played.
    void OnWheelAdsReward();

    // Process rewards
    std::span<const TurntableProcessRewardModel> ProcessRewardModels() const { return _processRewardModelList; }
    int GetFirstUnClaimedProcessRewardIndex() const;
    void CloseAllProcessRewardAnim();
    bool ApplyTurntableWheelProcessReward(int rewardId, Ref<SceneObject> flyStart = {}); // only while `UnClaimed`

private:
    void UnlockOnceRated();
    void InitTurntableWheelPart();
    void StartNextTurntableGroup();
    void StartGroup(int64_t startTimestamp, ETransactionName name);
    void BuildUpTurntableModels();
    void TickTurntable();
    int64_t CloseTimeStamp() const;
    int64_t CoolDownEndStamp() const;
    void SetTurntableWheelShowOrHide();
    void RefreshRedPoint() const;
    void DrawDebugPanel();

    const TurntableItemInfo& GetWheelReward() const;
    WheelResultData ApplyWheelReward(WheelPayment payment);
    void Pay(WheelPayment payment);
    void UpdateAllProcessRewardModels();

    // Saved
    bool _hasTurntableSystemUnlock = false;
    int _adsWatchNum = 0; // today
    int _freeUseWheelCount = 0; // in the whole game
    TurntableWheelRecord _runningTurntableWheel;

    const TurntableWheelRewardInfo* _rewardInfo = nullptr; // of the running group; none while locked
    TurntablePhase _currentPhase = TurntablePhase::None;
    std::vector<TurntableProcessRewardModel> _processRewardModelList;
    bool _firstSignInRedPoint = true; // until the page is first opened in this run
    float _updateCounter = 0;

    Ref<TurntableWheel> _objTurntableWheel;
    Ref<TurntableWheelBubble> _worldUITurntableWheelBubble;
    Ref<TurntablePage> _turntablePageCache;
    Subscriptions _subscriptions;
    Subscription _whileLocked;
};

} // namespace AppLogic
