/*
 * Spawns bags from the pools and keeps a list of those in use, so that leaving the level can
 * return whatever is still out. Spawn adds to the list and Despawn removes from it.
 */
#include "crowd/actor/LuggageManager.h"

#include "config/TableManager.h"
#include "config/rows/Crowd.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/actor/Luggage.h"
#include "crowd/luggage/LuggagePathController.h"
#include "framework/assets/GameAssetHelper.h"
#include "platform/core/Log.h"
#include "platform/core/RunState.h"
#include "platform/host/Host.h"
#include "platform/scene/Layers.h"
#include "platform/scene/Pools.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"

namespace AppLogic {
namespace {

struct LiveBags {
    std::vector<Ref<Luggage>> List;
};

} // namespace

Luggage* LuggageManager::Spawn(int luggageId, SceneObject& parent)
{
    const LuggageInfo* info = TableManager::Tables().TbLuggage.GetOrDefault(luggageId);
    // An unknown id and a missing template both end here, before anything is taken from a pool.
    const Template* prefab = info ? GameAssetHelper::FindAsset<Template>(info->PrefabPath) : nullptr;
    if (!prefab)
        return nullptr;

    Pools& pools = Host::Current().Pools();
    SceneObject& object = pools.Take(*prefab, &parent);
    object.SetLayerOfTree(Layers::Sim);
    auto* luggage = object.Get<Luggage>();
    if (!luggage) {
        Log::Error("[行李物体生成] Id为" + std::to_string(luggageId) + "的行李物体没有Luggage组件！请检查配置！");
        // The object is already taken by now, so it must go back before the failure is returned.
        pools.GiveBack(object);
        return nullptr;
    }
    luggage->Init(parent);
    RunState<LiveBags>().List.emplace_back(luggage);
    return luggage;
}

void LuggageManager::Despawn(Luggage& luggage)
{
    // Leaves the list first, so that OnExitSimLevel cannot give the same bag back again.
    std::erase(RunState<LiveBags>().List, &luggage);
    Host::Current().Pools().GiveBack(luggage.Object());
}

const std::vector<Ref<Luggage>>& LuggageManager::AllLuggageList()
{
    return RunState<LiveBags>().List;
}

void LuggageManager::StoreLuggage(CrowdActor& crowdActor, LuggagePathController& conveyor)
{
    if (Luggage* luggage = crowdActor.CurrentLuggage()) {
        // The actor lets go before the conveyor takes the bag, so the two never hold it together.
        crowdActor.HandOverLuggage();
        conveyor.AddLuggage(*luggage);
    }
}

void LuggageManager::OnExitSimLevel()
{
    // The list is emptied before the loop, which skips references that have gone dead.
    for (const Ref<Luggage>& luggage : std::exchange(RunState<LiveBags>().List, {}))
        if (luggage)
            Host::Current().Pools().GiveBack(luggage->Object());
}

} // namespace AppLogic
