#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

enum class TurntablePhase { None, Running, CoolDown, Closing };

/// The lucky wheel. At rest: locked.
class TurntableManager final : public RestingRecorder {
public:
    struct TurntableSystemUnlockEventData { };
    struct TurntableCycleStartEvent { };
    struct TurntableCloseEvent { };

    void Init() { }
    void Update() { }
    void ResetOnDayPass() { }
    void OnEnterLevel() { }
    void OnExitLevel() { }
    void EnterTurntablePage() { }
    void ExitTurntablePage() { }

    bool IsBaseFunctionValid() const { return false; }
    bool IsTurntableRotating() const { return false; }
    TurntablePhase CurrentPhase() const { return TurntablePhase::None; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
