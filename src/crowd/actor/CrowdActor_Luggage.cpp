/*
 * Ties a crowd actor to at most one bag, hung in a bone socket of its skinned mesh. The slot in
 * the actor's row picks the socket and also decides the reported state. The bag is either spawned
 * by InitLuggage or taken over ready-made by EquipLuggage, and DisposeLuggage hands it to the
 * manager.
 */
#include "crowd/actor/CrowdActor.h"

#include "config/rows/Crowd.h"
#include "crowd/actor/Luggage.h"
#include "crowd/actor/LuggageManager.h"
#include "crowd/ai/CrowdActorAi_ArrivalExit.h"
#include "platform/scene/SceneObject.h"
#include "rendering/skinned/FastSkinMesh.h"

namespace AppLogic {

CrowdActorLuggageState CrowdActor::LuggageState() const
{
    if (!HasLuggage())
        return CrowdActorLuggageState::None;
    return _info->LuggageSlot == LuggageSlotType::RightHand ? CrowdActorLuggageState::InHand
                                                            : CrowdActorLuggageState::Back;
}

/// A model exports its back first, and its right hand second.
SceneObject* CrowdActor::TryGetBoneSocketTransformBySlotType(LuggageSlotType slotType) const
{
    const int bone = slotType == LuggageSlotType::RightHand ? 1 : 0;
    return _skinMesh ? _skinMesh->GetExportBoneTransformByIndex(bone) : nullptr;
}

void CrowdActor::InitLuggage()
{
    // Without a socket nothing is spawned, and Spawn itself may return none, so the row's
    // HasLuggage does not promise a bag.
    if (SceneObject* socket = TryGetBoneSocketTransformBySlotType(_info->LuggageSlot); socket && _info->HasLuggage)
        _currentLuggage = LuggageManager::Spawn(_info->LuggageId, *socket);
}

bool CrowdActor::EquipLuggage(Luggage& luggage)
{
    SceneObject* socket = TryGetBoneSocketTransformBySlotType(_info->LuggageSlot);
    // Both checks come before the bag is touched, so after false it still hangs where it was.
    if (HasLuggage() || !socket)
        return false;
    _currentLuggage = luggage;
    luggage.Init(*socket);
    return true;
}

void CrowdActor::DisposeLuggage()
{
    if (_currentLuggage)
        LuggageManager::Despawn(*_currentLuggage);
}

void CrowdActor::SetInHandLuggageVisible(bool isVisible)
{
    if (LuggageState() == CrowdActorLuggageState::InHand)
        _currentLuggage->Object().SetActive(isVisible);
}

bool CrowdActor::ForceClaimArrivalLuggage()
{
    // The cast gives null for another kind of step and for no step at all.
    auto* arrival = dynamic_cast<CrowdActorAi_ArrivalExit*>(_ai);
    if (arrival)
        arrival->ClaimLuggageAndLeave();
    return arrival != nullptr;
}

} // namespace AppLogic
