#pragma once

#include "framework/messages/MessageSystem.h"
#include "platform/tasks/Task.h"
#include "sim/litter/TrashNPC.h"

#include <cstdint>
#include <functional>

namespace AppLogic {

/// Litter, which pays when it is swept away, and the guests who come to look at it. Nothing of it is saved.
class SimInteractablePropManager {
public:
    void OnLevelEnter();
    void Tick();
    void OnLevelLeave();

    const std::vector<Ref<TrashObject>>& TrashModels() const { return _trashModels; } // those that can be tapped
    /// Pays at once, and tells the top bar when the coins leap. Nothing for a piece that can't be tapped.
    void TryCleanTrash(TrashObject& piece, const std::function<void(int64_t cash)>& onSuccess);

private:
    void StartOnceUnlocked();

    void CheckTrashFresh();
    bool QueueNextWave();
    void TrySpawnTrash();
    void TickArrow();

    static int64_t GetTrashReward();
    Task<> SweepAway(TrashObject& piece);

    bool _isUnlocked = false;
    Subscription _whileLockedOnMap;
    Ref<SimInteractablePropContent> _levelContent; // none while no litter runs
    std::vector<Ref<TrashObject>> _trashModels, _trashModelsWaitForRelease;
    std::vector<float> _trashCDList; // seconds until each of the next pieces
    float _trashIntervalCount = 0;
    float _trashArrowTimeCount = 0;
    std::vector<TrashNPC> _npcs;
};

} // namespace AppLogic
