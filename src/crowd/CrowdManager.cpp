#include "crowd/CrowdManager.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "config/rows/Crowd.h"
#include "config/rows/Maps.h"
#include "crowd/Chance.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/actor/CrowdActorModels.h"
#include "crowd/actor/LuggageManager.h"
#include "crowd/bubbles/CrowdInteractionBubble.h"
#include "crowd/graph/CrowdFlowGraph.h"
#include "crowd/graph/CrowdFlowNode_DevZone.h"
#include "crowd/graph/FacilityNodes.h"
#include "crowd/graph/WaitingNodes.h"
#include "crowd/places/CrowdRoute.h"
#include "crowd/places/SimArea.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "framework/utility/ListExtensions.h"
#include "platform/host/Clock.h"
#include "platform/scene/Scenes.h"
#include "platform/walking/WalkMesh.h"
#include "rendering/skinned/ActorShadowsManager.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/Facility.h"

#include <limits>
#include <ranges>

namespace AppLogic {
namespace {

template <class Key, class Node> void Populate(const NodeMap<Key, Node>& family)
{
    for (Node* node : family.Nodes())
        node->InitSpawnActor();
}

void ShowShadows()
{
    ActorShadowsManager& shadows = *App::Instance().ActorShadowsManager;
    for (const CrowdActor* actor : CrowdActor::AllActorList())
        if (actor->IsCurrentModelVisible())
            shadows.Show(actor->DrawnPosition());
}

} // namespace

CrowdManager& CrowdManager::Instance()
{
    return SimManager::Instance().Crowd();
}

void CrowdManager::Init()
{
    CrowdActorModels::InitAssetReference();
    _lines.Init();
}

void CrowdManager::OnEntryLevelPre()
{
    CrowdInteractionBubble::CleanPostponeList();
}

void CrowdManager::LevelInit()
{
    const WalkSurface* ground = Host::Current().Scenes().First<WalkSurface>();
    NavMeshQueryManager::Reset(ground ? ground->Mesh.Get() : nullptr);
    LevelInit_CrowdFlow();
    LevelInit_CrowdSpawner();
}

void CrowdManager::LevelInit_CrowdFlow()
{
    for (const CrowdRoute* route : Host::Current().Scenes().All<CrowdRoute>())
        _crowdRoutes[route->CrowdRouteGroupId()].emplace_back(route);

    _graph = *SimManager::Instance().TargetLevelConfig().CrowdFlowGraph;
    for (CrowdFlowNode* node : _graph->All()) {
        node->Init();
        if (node->IsTick())
            _crowdFlowNodeTickList.emplace_back(node);
    }
}

void CrowdManager::LevelInit_CrowdSpawner()
{
    const std::vector<CrowdSpawner*> spawners = Host::Current().Scenes().All<CrowdSpawner>();
    _crowdSpawnerList.assign(spawners.begin(), spawners.end());
    for (CrowdSpawner* spawner : spawners)
        spawner->Init();
}

Task<> CrowdManager::WaitFastSkinAssetInit()
{
    return CrowdActorModels::WaitFastSkinAssetInit();
}

void CrowdManager::InitSpawnActor()
{
    Populate(_graph->DevZoneNodeMap_Cached);
    Populate(_graph->FacilityNodeMap_Cached);
    Populate(_graph->FacilityGroupNodeMap_Cached);
    Populate(_graph->CrowdGatherDevZoneNodeMap_Cached);
    Populate(_graph->CrowdGatherFacilityGroupNodeMap_Cached);
}

void CrowdManager::LevelInit_SimArea()
{
    _simArea = Host::Current().Scenes().First<AppLogic::SimArea>();
    if (_simArea)
        _simArea->Init();
}

void CrowdManager::Tick()
{
    const SimManager& sim = SimManager::Instance();
    for (const Ref<CrowdSpawner>& spawner : _crowdSpawnerList)
        spawner->Tick(sim.SimTimeToRealTime(sim.DeltaSimTime()));
    for (const Ref<CrowdFlowNode>& node : _crowdFlowNodeTickList)
        node->Tick();

    CrowdActor::TickAllAi(FrameTime().Unscaled);
    for (AircraftBoardingAiFlow& flow : _boardingAiFlowList)
        flow.Tick(sim.DeltaSimTime());
    CrowdActor::TickAllMoves(FrameTime().Scaled);
    CrowdActor::TickAllAnims(FrameTime().Scaled);
    if (Host::Current().Options().Kind != HostKind::Headless)
        _elbowRoom.Make(CrowdActor::AllActorList(), FrameTime().Scaled);
    ShowShadows();
    CrowdActor::PlaceAll();
}

void CrowdManager::LeaveLevelPre()
{
    for (const Ref<CrowdSpawner>& spawner : std::exchange(_crowdSpawnerList, {}))
        spawner->UnInit();
    _crowdFlowNodeTickList.clear();
    Vehicle::DespawnAll();
    _boardingAiFlowList.clear();
    CrowdActor::DespawnAll();
    NavMeshQueryManager::Reset();
    LuggageManager::OnExitSimLevel();
    _crowdRoutes.clear();
    _simArea.Reset();
}

void CrowdManager::ClearCrowd(DevZone& zone)
{
    for (CrowdFlowNode_DevZone* node : _graph->All<CrowdFlowNode_DevZone>())
        node->ClearCrowd(zone);
    for (FacilitiesNode* node : _graph->All<FacilitiesNode>())
        for (const Facility* facility : zone.FacilitieList())
            node->ClearCrowd(*facility);
}

void CrowdManager::SpawnActorToDevZone(DevZoneType devZoneType, int actorCount)
{
    StandingCrowd(devZoneType).InitSpawnActor(actorCount);
}

WaitingNode& CrowdManager::StandingCrowd(DevZoneType devZoneType) const
{
    auto* standingCrowd = _graph->CrowdGatherDevZoneNodeMap_Cached.Find(devZoneType);
    if (!standingCrowd)
        throw std::runtime_error("在人群动线图上没有找到对应的区域流程节点：" + ToString(devZoneType));
    return *standingCrowd;
}

int CrowdManager::RandomCrowdActorId(bool isVip)
{
    const SimLevelInfo& map = TableManager::Tables().TbSimLevel.Get(SimManager::Instance().TargetLevelId());
    auto kinds = map.ContainedCrowdActors_Ref
        | std::views::filter([&](const CrowdActorInfo* kind) { return kind->IsVip == isVip; });
    if (kinds.empty())
        throw std::runtime_error("Map " + std::to_string(map.Id) + " has no such kind of passenger");

    float totalWeight = 0;
    for (const CrowdActorInfo* kind : kinds)
        totalWeight += kind->Weight;
    float left = RandomIn({0, totalWeight});
    for (const CrowdActorInfo* kind : kinds)
        if ((left -= kind->Weight) < 0)
            return kind->Id;
    return kinds.back()->Id;
}

const CrowdRoute* CrowdManager::GetRandomCrowdRoute(std::string_view crowdRouteGroupId, const CrowdActor& actor) const
{
    const RouteGroup* group = _crowdRoutes.Find(crowdRouteGroupId);
    if (!group)
        group = NearestRouteGroup(actor.ShowPosition());
    return group ? RandomElement(*group).Get() : nullptr;
}

const CrowdManager::RouteGroup* CrowdManager::NearestRouteGroup(const Vec3& position) const
{
    const RouteGroup* nearest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (const auto& [id, group] : _crowdRoutes) {
        for (const Ref<const CrowdRoute>& route : group) {
            if (!route->IsWorking() || route->PosList().empty())
                continue;
            if (const float distance = glm::distance(route->PosList().front(), position); distance < shortest) {
                shortest = distance;
                nearest = &group;
            }
        }
    }
    return nearest;
}

} // namespace AppLogic
