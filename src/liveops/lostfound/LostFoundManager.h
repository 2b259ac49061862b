#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

enum class LostFoundSystemState {
    Ready,
    WaitingForPlayerClick,
    WaitingPlayerAccept,
    TaskInProgress,
    WaitingClaim,
    InCooldown
};

/// The lost-and-found event. At rest: locked.
class LostFoundManager final : public RestingRecorder {
public:
    void Init() { }
    void Tick() { }
    void ResetOnDayPass() { }
    void OnEnterLevel() { }
    void OnExitLevel() { }
    void SetWaitingForPlayerAccept() { }

    LostFoundSystemState CurrentState() const { return LostFoundSystemState::Ready; }
    std::string_view LostItemIconPath() const { return {}; }
    float RemainingTaskTime() const { return 0; }
    bool IsUnlock() const { return false; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
