#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

struct OnlineDurationSystemUnlockEvent { };

/// The rewards for time spent in the game. At rest: locked.
class OnlineDurationManager final : public RestingRecorder {
public:
    void Init() { }
    void Tick(float /*frameTime*/) { }
    void ResetOnDayPass() { }
    void TryPopFirstUnlockOnlineDurationPage() { }
    void SetOnlineDurationTriggeredEvtComplete() { }

    bool IsUnlock() const { return false; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
