#pragma once

#include "app/Prelude.h"
#include "config/rows/LostAndFound.h"
#include "platform/core/Math.h"
#include "platform/core/Ref.h"
#include "records/IRecorderHandler.h"

#include <optional>

namespace AppLogic {

class LostFoundPerformanceController;

enum class LostFoundSystemState {
    Ready,
    WaitingForPlayerClick,
    WaitingPlayerAccept,
    TaskInProgress,
    WaitingClaim,
    InCooldown
};

/// Now and then a guest has lost something, and pays for having it found in time. Only the day's count is saved.
class LostFoundManager final : public IRecorderHandler {
public:
    void Init();
    void Tick();
    void ResetOnDayPass();
    void OnEnterLevel();
    void OnExitLevel();
    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

    bool IsUnlock() const;
    LostFoundSystemState CurrentState() const { return _currentState; }
    float RemainingTaskTime() const;
    std::optional<Vec3> CurrnetActorPosition() const; // of those who wait to be tapped

    // Of the latest event; none before the first
    const LostFoundNpcData* CurrentNpcData() const { return _currNpcData; }
    const LostFoundLostItemData* CurrentLostItemData() const { return _currLostItemData; }
    int64_t CashReward(bool isAdClaim) const;

    // The taps on bubble and item. True when the page is to open: also if it was taken away unanswered.
    bool SetWaitingForPlayerAccept();
    bool SetWaitingClaim();

    // The page's answers. Each acts in its own state only.
    void AcceptTask();
    void RejectTask();
    /// Without the currency's message: let the cash fly.
    bool ClaimReward(bool isAdClaim);

private:
    void TryStartEvent();
    void Enter(LostFoundSystemState state, int seconds);
    void StartCooldown(int seconds);

    LostFoundSystemState _currentState = LostFoundSystemState::Ready;
    double _stateEndTime = 0; // while `Ready`: before this no event starts
    int _triggeredTimes = 0; // today
    float _checkTimer = 0;

    const LostFoundNpcData* _currNpcData = nullptr;
    const LostFoundLostItemData* _currLostItemData = nullptr;
    int64_t _cashReward = 0;
    Ref<LostFoundPerformanceController> _stage;
};

} // namespace AppLogic
