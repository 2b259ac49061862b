/*
 * Tests whether the vehicles that bring crowds can drive their way and unload in time. CheckRoads
 * takes one scene, first places its waypoints on the road network and then tests the way, the
 * models and the timetable of each spawner that sends vehicles. Refusals go through Require, which
 * names the component's path in the scene. Places are compared by distance, with the tolerance
 * that the road network itself defines.
 */
#include "content/checks/RoadChecks.h"

#include "config/TableManager.h"
#include "config/rows/Buffs.h"
#include "config/rows/Facilities.h"
#include "content/ContentBuild.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimConfig.h"
#include "sim/zones/Facility.h"

#include <fmt/format.h>

#include <algorithm>

namespace Content {
namespace {

using namespace AppLogic;
using Wave = CrowdSpawnerEffect_Vehicle;

// A wave must be unloaded within this share of the time between departures, which leaves a fifth
// of it as a margin.
constexpr float ShortestShareOfAnInterval = 0.8f;

void Require(ContentBuild& build, bool holds, const Component& component, std::string_view why)
{
    if (!holds)
        build.Refuse("scenes/" + component.Object().Path(), why);
}

bool IsAmong(const std::vector<Vec3>& places, const Vec3& place)
{
    return std::ranges::any_of(
        places, [&](const Vec3& other) { return glm::distance(other, place) < RoadNetwork::SamePlace; });
}

// A knot here is the start or the end of a road slice. A waypoint somewhere along a slice doesn't
// count, nor does one with no network on its object or above it.
bool LiesOnAKnot(const Waypoint& waypoint)
{
    const auto* network = waypoint.Object().OnSelfOrAbove<RoadNetwork>();
    return network && std::ranges::any_of(network->Slices(), [&](const SplineSlice& road) {
        return IsAmong({RoadNetwork::StartOf(road), RoadNetwork::EndOf(road)}, waypoint.Object().Position());
    });
}

// Both points must belong to the same network and be different waypoints. Roads are followed only
// from start to end, so a chain that exists just in the opposite direction gives false.
bool HasChain(const Waypoint& from, const Waypoint& to)
{
    const auto* network = from.Object().OnSelfOrAbove<RoadNetwork>();
    if (!network || network != to.Object().OnSelfOrAbove<RoadNetwork>() || &from == &to)
        return false;
    const std::vector<SplineSlice> roads = network->Slices();
    std::vector reached{from.Object().Position()};
    // The list grows while it is walked, so it is read by index: an iterator could be invalidated
    // by push_back. A road's end is added only if its place is new, which is what ends the loop on
    // roads that form a circle.
    for (size_t i = 0; i < reached.size(); ++i)
        for (const SplineSlice& road : roads)
            if (IsAmong({reached[i]}, RoadNetwork::StartOf(road)) && !IsAmong(reached, RoadNetwork::EndOf(road)))
                reached.push_back(RoadNetwork::EndOf(road));
    return IsAmong(reached, to.Object().Position());
}

void CheckWay(ContentBuild& build, const CrowdSpawner& spawner)
{
    const Wave::Config& config = spawner.SpawnEffect_Vehicle_Config;
    const Waypoint *start = config.StartPoint.Get(), *stop = config.CustomerDropOffPoint.Get();
    const Waypoint* end = config.EndPoint.Get();
    // The drop-off point is optional. With one, both halves of the way must be connected; without
    // one, the start must lead straight to the end. Start and end are tested first because the
    // chains dereference them.
    Require(build, start && end && (stop ? HasChain(*start, *stop) && HasChain(*stop, *end) : HasChain(*start, *end)),
        spawner, "needs a chain of roads from its start, by its drop-off point, to its end");
}

void CheckModels(ContentBuild& build, const CrowdSpawner& spawner)
{
    const VehicleType type = spawner.SpawnEffect_Vehicle_Config.Type;
    // An empty list needs its own refusal, since the loop below would pass it without a word.
    Require(build, !Wave::ModelsOf(type).empty(), spawner, "SimConfig lists no model of the type " + ToString(type));
    for (const AssetLink<Template>& link : Wave::ModelsOf(type)) {
        const SceneObject* model = build.Tree(link.Address());
        Require(build, model && model->Get<RoadNetworkAgent>(), spawner, link.Address() + " needs a RoadNetworkAgent");
    }
}

// Looks for the highest customer value over all levels, not just the last one. A facility without
// upgrade rows or customer buffs gives 0.
int TopFlowOf(const Facility& facility)
{
    int flow = 0;
    if (const auto* upgrades = TableManager::Tables().TbFacilityUpgrade.GetOrDefault(facility.FacilityId))
        for (const FacilityLevelInfo& level : upgrades->LevelData)
            if (const auto* customers = FirstOf<BuffInfo_Customer>(level.BuffList))
                flow = std::max(flow, customers->Value);
    return flow;
}

void CheckTimetable(ContentBuild& build, const CrowdSpawner& spawner, int mapId)
{
    const Wave::Config& config = spawner.SpawnEffect_Vehicle_Config;
    Require(build, config.DepartureInterval > 0, spawner, "DepartureInterval must be above 0");
    const int* cycle = SimConfig::Instance().CrowdSpawnCycleTimeDic.Find(mapId);
    // An interval that isn't above 0 has been refused by now. Without an owner or a cycle time for
    // the map, the size of a wave can't be worked out, so the test ends.
    if (config.DepartureInterval <= 0 || !spawner.OwnerFacility || !cycle || *cycle <= 0)
        return;

    const int count = config.CustomerCountPerWave(TopFlowOf(*spawner.OwnerFacility), *cycle);
    // The estimate uses the facility's top flow, so it describes the largest wave. If 9 customers
    // have a base interval of 0.5 s, unloading takes 10 * 1.0 = 10 s, and the departures must be
    // more than 12.5 s apart.
    const float seconds = static_cast<float>(count + 1) * (Wave::CrowdSpawnIntervalBase(count) + 0.5f);
    Require(build, seconds < ShortestShareOfAnInterval * config.DepartureInterval, spawner,
        fmt::format("its largest wave takes {:.1f} s to unload, and the next may be due by then", seconds));
}

} // namespace

void CheckRoads(ContentBuild& build, int mapId, const SceneObject& scene)
{
    for (const Waypoint* waypoint : scene.AllBelow<Waypoint>())
        Require(build, LiesOnAKnot(*waypoint), *waypoint, "lies on no knot of its road network");
    for (const CrowdSpawner* spawner : scene.AllBelow<CrowdSpawner>()) {
        // Spawners that send no vehicles have no way or timetable of this kind, so they are passed
        // over.
        if (spawner->SendsVehicles()) {
            CheckWay(build, *spawner);
            CheckModels(build, *spawner);
            CheckTimetable(build, *spawner, mapId);
        }
    }
}

} // namespace Content
