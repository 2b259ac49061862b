/*
 * Takes an aircraft's flight actor from the host's object pools by way of its table row and
 * prefab, and gives it back there when it's no longer wanted.
 */
#include "fleet/AircraftManager.h"

#include "fleet/flights/AircraftActor.h"
#include "framework/assets/GameAssetHelper.h"
#include "platform/core/Text.h"
#include "platform/host/Host.h"
#include "platform/scene/Pools.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"

namespace AppLogic {

AircraftActor& AircraftManager::SpawnAircraftActor(int aircraftId) const
{
    const AircraftModel* aircraft = GetAircraftModel(aircraftId);
    const Template* prefab =
        aircraft ? GameAssetHelper::FindAsset<Template>(aircraft->Info.DefaultActorId_Ref->SimPrefabPath) : nullptr;
    // An unknown id and a prefab that can't be found both arrive here as null, and both throw.
    if (!prefab)
        throw std::invalid_argument(Fill("[飞机养成] 生成飞机Actor失败，不存在Id为{0}的飞机数据", aircraftId));

    AircraftActor& actor = *Host::Current().Pools().Take(*prefab).Get<AircraftActor>();
    // Run on each take, since a pooled object may come back from an earlier use.
    actor.Init(Vec3(0));
    return actor;
}

void AircraftManager::DespawnAircraftActor(AircraftActor& actor)
{
    Host::Current().Pools().GiveBack(actor.Object());
}

} // namespace AppLogic
