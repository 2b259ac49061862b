#pragma once

#include "app/Prelude.h"
#include "platform/core/Ref.h"

#include <optional>
#include <vector>

namespace AppLogic {

class CrowdActor;
class SimInteractablePropContent;
class TrashObject;

enum class TrashNPCState { Vuda, MovingToTrash, Acting }; // the first: it strolls about

/// A guest who strolls from spot to spot, and feels sick at the litter that it finds. It never cleans any.
class TrashNPC {
public:
    using Litter = std::vector<Ref<TrashObject>>;

    TrashNPC(int number, const SimInteractablePropContent& spots);

    void Update(const Litter& litter, const SimInteractablePropContent& spots);
    void Despawn();

private:
    void Stroll(const Litter& litter, const SimInteractablePropContent& spots);
    void Visit(TrashObject& piece);
    void Approach();
    void Act();

    Ref<CrowdActor> _actor;
    TrashNPCState _state = TrashNPCState::Vuda;
    Ref<TrashObject> _trashFocusOn, _lastTrashFocusOn;
    float _timeCount = 0; // strolling: seconds left to rest; acting: seconds spent
    std::optional<float> _modelTimeCount; // seconds of strolling since a visit, until it has changed its look
};

} // namespace AppLogic
