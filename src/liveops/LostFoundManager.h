/*
 * Keeps the event locked: IsUnlock is constantly false and the hooks do nothing, while CopyRecord
 * still takes part in carrying the saved record over.
 */
#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

/// The lost-and-found event. At rest: locked.
class LostFoundManager final : public RestingRecorder {
public:
    void Init() { }
    void Tick() { }
    void ResetOnDayPass() { }
    void OnEnterLevel() { }
    void OnExitLevel() { }
    void SetWaitingForPlayerAccept() { }

    bool IsUnlock() const { return false; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
