/*
 * Checks that guests can be shown, can walk and can always get on, by setting tables, models,
 * scenes and flow graphs side by side. The first functions deal with what holds for all maps:
 * animation groups, models and vertex-animation textures. CheckCrowd then makes a WaysCheck for
 * each configured map, which compares one scene with its graph in both directions: spawners must
 * find their node, and nodes must find their routes, zones and facilities. Walks are tried out on
 * the real walk mesh from every place where a guest may begin. Nothing here changes content; every
 * breach becomes a refusal in the build.
 */
#include "content/checks/CrowdChecks.h"

#include "config/TableManager.h"
#include "config/rows/Crowd.h"
#include "config/rows/Facilities.h"
#include "config/rows/Maps.h"
#include "config/rows/Zones.h"
#include "content/ContentBuild.h"
#include "content/checks/RoadChecks.h"
#include "crowd/actor/Luggage.h"
#include "crowd/graph/CrowdFlowGraph.h"
#include "crowd/graph/CrowdFlowNode_DevZone.h"
#include "crowd/graph/CrowdFlowNode_EntranceRange.h"
#include "crowd/graph/FacilityNodes.h"
#include "crowd/graph/JunctionNodes.h"
#include "crowd/graph/WaitingNodes.h"
#include "crowd/luggage/CheckInCounterFacility.h"
#include "crowd/luggage/LuggageClaimArea.h"
#include "crowd/places/CrowdRoute.h"
#include "crowd/places/EntranceRange.h"
#include "crowd/places/InteractionPoint.h"
#include "crowd/places/SimArea.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "platform/walking/WalkMesh.h"
#include "rendering/skinned/FastSkinMesh.h"
#include "rendering/skinned/SkeletonAsset.h"
#include "sim/SimConfig.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/Facility.h"

#include <fmt/format.h>

#include <algorithm>
#include <functional>
#include <limits>
#include <set>

namespace Content {
namespace {

using namespace AppLogic;

// Compared with the straight distance between neighbouring queue points of one facility; exactly
// this much still passes.
constexpr float WidestGapInALine = 1.5f; // metres
constexpr std::string_view RouteThatIsOnlyWalkedAlong = "LeaveTerminalRoute"; // it begins in an aircraft

// Every kind of guest must find a clip in the group, so each AnimTag in TbCrowdActor is tried. The
// first tag without one ends the check, which keeps a bad group to one refusal per place that
// names it.
void CheckAnimGroup(ContentBuild& build, const std::string& where, const std::string& name, bool isWalk = false)
{
    const ActorAnimGroup* group = CrowdConfig::Current().FindActorAnimGroup(name);
    if (!group)
        return build.Refuse(where, fmt::format("there is no animation group \"{}\"", name));

    const auto& entries = group->AnimConfigList;
    for (const CrowdActorInfo& kind : TableManager::Tables().TbCrowdActor.DataList())
        if (std::ranges::none_of(
                entries, [&](const auto& entry) { return entry.Suits(kind.AnimTag, /*firstPlay=*/true); }))
            return build.Refuse(where, fmt::format("group \"{}\" has no clip for the tag \"{}\"", name, kind.AnimTag));
    // Entries without an animation are passed over here, since CheckAnimations refuses them by
    // name.
    if (isWalk && std::ranges::any_of(entries, [](const auto& entry) { return entry.Anim && !entry.Anim->IsMoveAnim; }))
        build.Refuse(where, fmt::format("group \"{}\" is walked with, and holds a clip that is no walk", name));
}

void CheckAnimations(ContentBuild& build)
{
    const std::string file = "configs/SimConfig.json: ";
    const CrowdConfig& config = CrowdConfig::Current();
    CheckAnimGroup(build, file + "CrowdActorMoveAnimGroup", config.CrowdActorMoveAnimGroup, /*isWalk=*/true);
    CheckAnimGroup(
        build, file + "LuggageCrowdActorMoveAnimGroup", config.LuggageCrowdActorMoveAnimGroup, /*isWalk=*/true);
    CheckAnimGroup(build, file + "CrowdActorMoveEndAnimGroup", config.CrowdActorMoveEndAnimGroup);
    CheckAnimGroup(build, file + "LuggageCrowdActorMoveEndAnimGroup", config.LuggageCrowdActorMoveEndAnimGroup);
    // Groups are gone through whole, so an entry with a wrong name is found even in a group that
    // nothing above refers to.
    for (const ActorAnimGroup& group : config.ActorAnimGroupList)
        for (const auto& entry : group.AnimConfigList)
            if (!entry.Anim)
                build.Refuse(file + "group " + group.Name, fmt::format("there is no animation \"{}\"", entry.Name));
}

/// That every kind's model can be dressed and play all the animations, and every bag can be carried.
void CheckModels(ContentBuild& build)
{
    const GuestColours& colours = CrowdConfig::Current().GuestColours;
    if (colours.Skin.empty() || colours.Hair.empty() || colours.Shirt.empty())
        build.Refuse("configs/SimConfig.json: GuestColours", "needs a colour of each kind");
    for (const CrowdActorInfo& kind : TableManager::Tables().TbCrowdActor.DataList()) {
        const SceneObject* model = build.Tree(kind.ActorPrefabPath);
        const FastSkinMesh* skin = model ? model->FirstBelow<FastSkinMesh>() : nullptr;
        if (!skin || !skin->Skeleton()) {
            build.Refuse(fmt::format("tables/TbCrowdActor.json: row {}, ActorPrefabPath", kind.Id),
                "its model needs a FastSkinMesh");
            // Without a skeleton there is nothing in which to look for clips, so the next kind is
            // taken.
            continue;
        }
        // Any guest may be asked to play any listed animation, so the skeleton of every kind must
        // have all of them, not just those that one kind uses.
        for (const ActorAnim& anim : CrowdConfig::Current().ActorAnimList)
            if (!skin->Skeleton()->FindAnimClipIndex(anim.Name))
                build.Refuse("configs/SimConfig.json: ActorAnimList",
                    fmt::format("{} has no clip \"{}\"", skin->Skeleton()->Address(), anim.Name));
    }
    // The Luggage is asked of the root itself, whereas the guests' mesh above may lie anywhere
    // below it.
    for (const LuggageInfo& bag : TableManager::Tables().TbLuggage.DataList())
        if (const SceneObject* model = build.Tree(bag.PrefabPath); !model || !model->Get<Luggage>())
            build.Refuse(fmt::format("tables/TbLuggage.json: row {}, PrefabPath", bag.Id), "its model needs a Luggage");
}

/// The game makes vertex-animation textures for what guests wear, and for nothing else.
void CheckVertexAnimations(ContentBuild& build)
{
    // Meshes are compared by the identity of the asset, so a skin elsewhere passes only if it uses
    // the very mesh that some guest wears.
    std::set<const SkeletalMeshAsset*> baked;
    for (const CrowdActorInfo& kind : TableManager::Tables().TbCrowdActor.DataList()) {
        const SceneObject* model = build.Tree(kind.ActorPrefabPath);
        if (const FastSkinMesh* skin = model ? model->FirstBelow<FastSkinMesh>() : nullptr)
            baked.insert(skin->SkeletalMeshAsset());
    }
    for (const std::string& address : build.TreeAddresses()) {
        const SceneObject* tree = build.Tree(address);
        if (!tree)
            continue;
        // Skins in other render modes need no such texture and are left alone.
        for (const FastSkinMesh* skin : tree->AllBelow<FastSkinMesh>())
            if (skin->RenderMode() == FastSkinRenderMode::VertexAnimation && !baked.contains(skin->SkeletalMeshAsset()))
                build.Refuse(address + ": " + skin->Object().Path(),
                    "its model has no vertex-animation texture: no guest wears it");
    }
}

template <class Node> bool Is(const GraphNode* node)
{
    return dynamic_cast<const Node*>(node) != nullptr;
}

using Nodes = std::vector<const GraphNode*>;

/// The nodes that come after this one, along the ways that `waysFrom(node)` gives.
template <class Ways> Nodes NodesAfter(const CrowdFlowNode& start, Ways waysFrom)
{
    // A search that widens step by step, with `reached` as both result and work list. It grows
    // during the loop, hence the index instead of iterators. The start is not put in beforehand,
    // so it appears only if some way leads back to it: with A to B, B to A and B to C, starting at
    // A gives B, A, C. CheckOutputs finds rings by this. The count before each addition is what
    // makes the search end on a ring.
    Nodes reached = std::invoke(waysFrom, start);
    for (size_t i = 0; i < reached.size(); ++i)
        if (const auto* node = dynamic_cast<const CrowdFlowNode*>(reached[i]))
            for (const GraphNode* next : std::invoke(waysFrom, *node))
                if (std::ranges::count(reached, next) == 0)
                    reached.push_back(next);
    return reached;
}

bool IsOfType(const DevZone& zone, DevZoneType type)
{
    // An id without a row gives false, so such a zone simply serves no type.
    const DevZoneInfo* row = TableManager::Tables().TbDevZone.GetOrDefault(zone.DevZoneId);
    return row && row->Type == type;
}

bool IsOfType(const Facility& facility, FacilityType type)
{
    const FacilityInfo* row = TableManager::Tables().TbFacility.GetOrDefault(facility.FacilityId);
    return row && row->Type == type;
}

/// One map's scene, beside its graph.
class WaysCheck {
public:
    // All but the address are kept as references, so the build, row, scene and graph must outlive
    // this object. CheckCrowd makes it as a temporary and runs it at once.
    WaysCheck(ContentBuild& build, std::string address, const SimLevelInfo& map, const SceneObject& scene,
        const CrowdFlowGraph& graph)
        : _build(build), _address(std::move(address)), _map(map), _scene(scene), _graph(graph)
    {
    }

    // Meant for one call per object: the starts are added to `_starts` and never cleared, so a
    // second run would try every walk twice.
    void Run()
    {
        CheckPoints();
        CheckBelts();
        CheckSpawners();
        CheckRoads(_build, _map.Id, _scene);
        CheckWays();
        for (const CrowdFlowNode* node : _graph.All()) {
            CheckOutputs(*node);
            CheckPlacesOf(*node);
        }
    }

private:
    // The object is what a refusal names, and the position is where the walk begins. They differ
    // for vehicles, whose doors are no part of the scene and are told by their spawner.
    struct Start {
        const SceneObject* Object;
        Vec3 Position;
    };

    std::string Where(const SceneObject& object) const { return _address + ".json: " + object.Path(); }
    std::string Where(const Component& component) const { return Where(component.Object()); }
    void Refuse(const Component& component, std::string_view why) { _build.Refuse(Where(component), why); }
    // A node is told under the file of its graph, not that of the scene, since that is where it is
    // mended.
    void Refuse(const GraphNode& node, std::string_view why)
    {
        _build.Refuse(_graph.Address() + ".json: " + node.Name(), why);
    }

    void CheckPoints()
    {
        for (const InteractionPoint* point : _scene.AllBelow<InteractionPoint>())
            for (const std::string& group : point->AnimGroupList)
                CheckAnimGroup(_build, Where(*point), group);

        for (const Facility* facility : _scene.AllBelow<Facility>()) {
            std::vector<InteractionPoint*> line = facility->Object().AllBelow<InteractionPoint>();
            // This has to be asked before the line is cut down to its Queue points, because a
            // service point may be of another type and would be gone afterwards.
            const bool hasServicePoint = std::ranges::any_of(line, &InteractionPoint::IsFixed);
            std::erase_if(
                line, [](const InteractionPoint* point) { return point->Type != InteractionPointType::Queue; });
            if (!line.empty() && !hasServicePoint)
                Refuse(*facility, "its line leads to no service point");
            // The order in the tree is taken as the order of the line. Slots are counted from 1 in
            // the message, so i = 1 is told as slot 2; a line of one point has no gap to measure.
            for (size_t i = 1; i < line.size(); ++i)
                if (glm::distance(line[i - 1]->Object().Position(), line[i]->Object().Position()) > WidestGapInALine)
                    Refuse(*line[i],
                        fmt::format("slot {} is more than {} m behind the one before", i + 1, WidestGapInALine));
        }
    }

    void CheckBelts()
    {
        for (const LuggagePathController* belt : _scene.AllBelow<LuggagePathController>()) {
            // The empty list is tested first, because Path(0) needs a path to be there.
            if (belt->PathContainer->List.empty() || belt->PathContainer->Path(0).Length() <= 0)
                Refuse(*belt, "its spline has no length");
            if (belt->SpeedOnPath <= 0)
                Refuse(*belt, "SpeedOnPath must be above 0");
        }
        for (const InteractionPoint* point : _scene.AllBelow<InteractionPoint>())
            if (point->IsCheckInPoint && !point->Object().OnSelfOrAbove<CheckInCounterFacility>())
                Refuse(*point, "a check-in point must lie in a CheckInCounterFacility");
    }

    void CheckKindsFor(const CrowdSpawner& spawner)
    {
        // The setting is read from whichever effect the spawner uses. The match is exact both
        // ways: a VIP spawner needs a VIP kind on the map, and an ordinary one needs an ordinary
        // kind.
        const bool isVip = spawner.SendsVehicles() ? spawner.SpawnEffect_Vehicle_Config.IsVIP
                                                   : spawner.SpawnEffect_IntervalSpawn_Config.IsVIP;
        if (std::ranges::count(_map.ContainedCrowdActors_Ref, isVip, &CrowdActorInfo::IsVip) == 0)
            Refuse(spawner, fmt::format("the map has no {} kind of guest", isVip ? "VIP" : "ordinary"));
    }

    void CheckSpawners()
    {
        for (const CrowdSpawner* spawner : _scene.AllBelow<CrowdSpawner>()) {
            if (spawner->SpawnMethod == CrowdSpawnMethod::SpawnedByFacility && !spawner->OwnerFacility)
                Refuse(*spawner, "ownerFacility is missing");
            CheckKindsFor(*spawner);
            // The id ties a spawner in the scene to its first node in the graph. From there at
            // least one way must end in an exit; other ways that do not are no breach here.
            const auto* entry = _graph.TransitNodeIdMap_Cached.Find(spawner->TransitStateId);
            if (!entry)
                Refuse(*spawner, fmt::format("the graph has no transit node \"{}\"", spawner->TransitStateId));
            else if (std::ranges::none_of(
                         NodesAfter(*entry, &CrowdFlowNode::Successors), Is<CrowdFlowNode_ExitSimScene>))
                Refuse(*entry, "no way from here ends in an exit");
        }
    }

    void CheckWays()
    {
        const WalkSurface* surface = _scene.FirstBelow<WalkSurface>();
        // All walks below need the mesh, so its absence is told once and the rest of the method is
        // left out.
        if (!surface || !surface->Mesh)
            return _build.Refuse(_address + ".json", "it needs a WalkSurface with its mesh");

        const WalkMesh& mesh = *surface->Mesh;
        // Must come before the first CheckWayTo, which reads `_starts` and, through RegionOf,
        // `_area`.
        FindStarts();
        // Starts are goals too: each must lie near walkable ground and be reachable from every
        // other start of its region.
        for (const Start& start : _starts)
            CheckWayTo(mesh, *start.Object, start.Position);
        for (const InteractionPoint* point : _scene.AllBelow<InteractionPoint>())
            CheckWayTo(mesh, point->Object(), point->Object().Position());
        for (const EntranceRange* volume : _scene.AllBelow<EntranceRange>())
            CheckWayTo(mesh, volume->Object(), volume->Object().Position());
        for (const LuggageClaimPoint* point : _scene.AllBelow<LuggageClaimPoint>())
            CheckWayTo(mesh, point->Object(), point->Position());
        for (const CrowdRoute* route : _scene.AllBelow<CrowdRoute>()) {
            // The empty list must be caught before front() is called. The excepted route still
            // needs points, but no walk to its beginning is tried.
            if (route->PosList().empty())
                Refuse(*route, "it has no length");
            else if (route->CrowdRouteGroupId() != RouteThatIsOnlyWalkedAlong)
                CheckWayTo(mesh, route->Object(), route->PosList().front());
        }
    }

    /// The doors of its vehicles, as they stand at the end of a road into the stop.
    void AddDoorsOf(const CrowdSpawner& spawner)
    {
        const CrowdSpawnerEffect_Vehicle::Config& config = spawner.SpawnEffect_Vehicle_Config;
        const Waypoint* stop = config.CustomerDropOffPoint.Get();
        const auto* network = stop ? stop->Object().OnSelfOrAbove<RoadNetwork>() : nullptr;
        if (!network)
            return;
        for (const SplineSlice& road : network->Slices()) {
            // Only roads that end at the stop matter, as only there do guests get out. Each of
            // them may bring the vehicle in at another angle and so put its doors elsewhere.
            if (glm::distance(RoadNetwork::EndOf(road), stop->Object().Position()) >= RoadNetwork::SamePlace)
                continue;
            // The heading is taken at the far end of the road, where the vehicle comes to stand. A
            // door at (1, 0, -2) in the model, after a half turn about the vertical and with the
            // stop at (10, 0, 5), lands at (9, 0, 7).
            const Quat heading = LookAlong(SplinePath(road).Tangent(1));
            for (const AssetLink<Template>& link : CrowdSpawnerEffect_Vehicle::ModelsOf(config.Type))
                if (const SceneObject* model = _build.Tree(link.Address()))
                    for (const VehicleSpawnLocation* door : model->AllBelow<VehicleSpawnLocation>())
                        _starts.push_back(
                            {&spawner.Object(), stop->Object().Position() + heading * door->Object().Position()});
        }
    }

    /// Where walks begin: where the spawners' guests appear, and at the entries of the regions.
    void FindStarts()
    {
        for (const CrowdSpawner* spawner : _scene.AllBelow<CrowdSpawner>()) {
            if (spawner->SendsVehicles())
                AddDoorsOf(*spawner);
            else
                _starts.push_back({&spawner->Object(), spawner->Object().Position()});
        }
        _area = _scene.FirstBelow<SimArea>();
        // A map without a SimArea is lawful; the spawners' starts gathered above are then all
        // there are.
        if (!_area)
            return;
        // The area's regions and entries are asked for only after this call, as no hook has run on
        // the tree.
        _area->Init();
        for (int region = 0; region < _area->RegionCount(); ++region) {
            // Walks are tried only within a region, so where there are several, each needs an
            // entry. A single region may do without, as no guest has to cross into it.
            if (_area->EntriesOf(region).empty() && _area->RegionCount() > 1)
                Refuse(*_area, fmt::format("region {} has no entry", region));
            for (const Ref<SceneObject>& entry : _area->EntriesOf(region))
                _starts.push_back({entry.Get(), entry->Position()});
        }
    }

    // Without an area every position falls into region 0, so every start is tried with every goal.
    int RegionOf(const Vec3& position) const { return _area ? _area->GetRegionId(position) : 0; }

    void CheckWayTo(const WalkMesh& mesh, const SceneObject& goal, const Vec3& position)
    {
        // Goals need not lie on the mesh itself; the nearest place on it stands for them, and none
        // is given when that is too far off.
        const std::optional<WalkLocation> end = mesh.Nearest(position);
        if (!end)
            return _build.Refuse(Where(goal), "it is too far from the walkable ground");

        WalkSearch search(mesh);
        for (const Start& from : _starts) {
            const std::optional<WalkLocation> start = mesh.Nearest(from.Position);
            // A start off the mesh is passed over here because CheckWays takes each start as a
            // goal as well and refuses it there, once instead of for every goal. Places in
            // different regions are not expected to be joined by a walk.
            if (!start || RegionOf(from.Position) != RegionOf(position))
                continue;
            search.Begin(*start, *end);
            // The search can be advanced in portions; the largest int lets it run to its end in
            // one call. The first start without a path ends the check, so a goal that is cut off
            // is told once and not once per start.
            if (search.Advance(std::numeric_limits<int>::max()) != WalkSearchStatus::Success)
                return _build.Refuse(Where(goal),
                    fmt::format("no path leads to ({}, {}) from {}", position.x, position.z, from.Object->Path()));
        }
    }

    void CheckOutputs(const CrowdFlowNode& node)
    {
        for (const ExecutePort& output : node.Outputs) {
            if (!output.Node)
                Refuse(node, "an output leads nowhere");
            if (output.Weight <= 0)
                Refuse(node, "the weight of an output must be above 0");
        }
        const auto waysAtOnce = [this](const CrowdFlowNode& from) { return WaysTakenAtOnce(from); };
        // The node is among those after it only if a way leads back to it. Every node on a ring
        // finds itself so, and each is refused by its own name.
        if (std::ranges::count(NodesAfter(node, waysAtOnce), &node) > 0)
            Refuse(node, "it lies on a ring of nodes that only pass on");
    }

    /// Where the node may hand a guest within its `TryEnter`. A ring of such ways would overflow the stack.
    Nodes WaysTakenAtOnce(const CrowdFlowNode& node) const
    {
        // A seated group passes a guest on at once only through the port for finding no seat, so
        // its other ways cannot be part of such a ring.
        if (const auto* seated = dynamic_cast<const CrowdFlowNode_CrowdGatherFaclityGroup*>(&node))
            return {seated->NoSitPort.Target};
        // A node that holds its guests breaks the ring, so it counts as having no ways at all; any
        // other may use every one of its successors.
        return AlwaysKeepsItsGuests(node) ? Nodes() : node.Successors();
    }

    bool AlwaysKeepsItsGuests(const CrowdFlowNode& node) const
    {
        // For a node of neither kind both casts are null, the answer is false, and it is treated
        // as one that may pass guests on.
        const auto* zones = dynamic_cast<const CrowdFlowNode_DevZone*>(&node);
        const auto* facilities = dynamic_cast<const FacilitiesNode*>(&node);
        return std::ranges::any_of(_scene.AllBelow<InteractionPoint>(), [&](const InteractionPoint* point) {
            // A point inside a facility is judged by that facility alone, even if a zone lies
            // further up; the return keeps it from counting for a zone node.
            if (const Facility* facility = point->Object().OnSelfOrAbove<Facility>())
                return facilities && std::ranges::any_of(facilities->FacilityTypes(), [&](FacilityType type) {
                    return IsOfType(*facility, type);
                });
            const DevZone* zone = point->Object().OnSelfOrAbove<DevZone>();
            // Zones of the type Waiting do not count as keeping guests, even when they hold
            // interaction points.
            return zones && zone && zones->Type != DevZoneType::Waiting && IsOfType(*zone, zones->Type);
        });
    }

    void CheckPlacesOf(const CrowdFlowNode& node)
    {
        // The first cast that fits decides which places are looked for. A node of a kind not named
        // here asks nothing of the scene and passes.
        if (const auto* exit = dynamic_cast<const CrowdFlowNode_ExitSimScene*>(&node)) {
            RequireRoute(node, exit->ExitRouteGroupId);
        } else if (const auto* facilities = dynamic_cast<const FacilitiesNode*>(&node)) {
            RequireRoute(node, facilities->ExitRouteGroupId);
            RequireFacilities(node, facilities->FacilityTypes());
            RequireLines(node, facilities->ActorLineTaskOnStartInteraction);
            RequireLines(node, facilities->FacilityLineTaskOnStartInteraction);
        } else if (const auto* zones = dynamic_cast<const CrowdFlowNode_DevZone*>(&node)) {
            RequireRoute(node, zones->ExitRouteGroupId);
            RequireZone(node, zones->Type);
        } else if (const auto* entrance = dynamic_cast<const CrowdFlowNode_EntranceRange*>(&node)) {
            if (std::ranges::none_of(
                    _scene.AllBelow<EntranceRange>(), [&](const auto* volume) { return entrance->Owns(*volume); }))
                Refuse(node, fmt::format("the map has no volume \"{}\"", entrance->EntranceRangeId));
            for (const ActorLinesTask& task : entrance->TaskList)
                RequireLines(node, task);
        } else if (const auto* standing = dynamic_cast<const CrowdFlowNode_CrowdGatherDevZone*>(&node)) {
            RequireZone(node, standing->Type);
        } else if (const auto* seated = dynamic_cast<const CrowdFlowNode_CrowdGatherFaclityGroup*>(&node)) {
            RequireFacilities(node, seated->TypeList);
            RequireLines(node, seated->ActorLineTaskOnStartInteraction);
        }
    }

    // An absent task means that nobody speaks, and passes. Container and group are looked up
    // apart, so a task with two wrong ids gives two refusals.
    void RequireLines(const GraphNode& node, const std::optional<SimActorLinesTask>& task)
    {
        const Tables& tables = TableManager::Tables();
        if (task && !tables.TbSimActorLinesContainer.GetOrDefault(task->ContainerId))
            Refuse(node, fmt::format("TbSimActorLinesContainer has no row {}", task->ContainerId));
        if (task && !tables.TbSimActorLinesGroup.GetOrDefault(task->ActorLineGroupId))
            Refuse(node, fmt::format("TbSimActorLinesGroup has no row {}", task->ActorLineGroupId));
    }

    void RequireRoute(const GraphNode& node, const std::string& groupId)
    {
        if (std::ranges::count(_scene.AllBelow<CrowdRoute>(), groupId, &CrowdRoute::CrowdRouteGroupId) == 0)
            Refuse(node, fmt::format("the map has no route \"{}\"", groupId));
    }

    void RequireZone(const GraphNode& node, DevZoneType type)
    {
        const auto isOfType = [&](const DevZone* zone) { return IsOfType(*zone, type); };
        if (std::ranges::none_of(_scene.AllBelow<DevZone>(), isOfType))
            Refuse(node, "the map has no zone of the type " + ToString(type));
    }

    void RequireFacilities(const GraphNode& node, std::span<const FacilityType> types)
    {
        // Each listed type needs a facility of its own on the map; having one of several is not
        // enough.
        for (const FacilityType type : types) {
            const auto isOfType = [&](const Facility* facility) { return IsOfType(*facility, type); };
            if (std::ranges::none_of(_scene.AllBelow<Facility>(), isOfType))
                Refuse(node, "the map has no facility of the type " + ToString(type));
        }
    }

    ContentBuild& _build;
    std::string _address;
    const SimLevelInfo& _map;
    const SceneObject& _scene;
    const CrowdFlowGraph& _graph;
    // Null until FindStarts has run, and afterwards too if the scene has no SimArea.
    SimArea* _area = nullptr;
    std::vector<Start> _starts;
};

} // namespace

void CheckCrowd(ContentBuild& build)
{
    CheckAnimations(build);
    CheckModels(build);
    CheckVertexAnimations(build);
    const SimConfig& config = SimConfig::Instance();
    for (const SimLevelConfig& map : config.SimLevelConfigs) {
        // The scene's address is put together from the prefix and the id: "SimLevel_" and 3 give
        // "scenes/SimLevel_3".
        const std::string address = fmt::format("scenes/{}{}", config.SimRuntimeLevelPrefix, map.Id);
        // The graph is tested before the scene is fetched because WaysCheck takes both by
        // reference. A scene that cannot be read leaves its map unchecked here, while the other
        // maps go on.
        if (!map.CrowdFlowGraph)
            build.Refuse(fmt::format("configs/SimConfig.json: map {}", map.Id), "it needs a CrowdFlowGraph");
        else if (const SceneObject* scene = build.Tree(address))
            WaysCheck(build, address, TableManager::Tables().TbSimLevel.Get(map.Id), *scene, *map.CrowdFlowGraph).Run();
    }
}

} // namespace Content
