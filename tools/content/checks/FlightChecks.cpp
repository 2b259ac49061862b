/*
 * Checks that flights can run from landing to take-off on the configured maps. CheckFlights tests
 * the shared timetable once, then its fit with the length of an hour on each map, and then walks
 * the map's scene. There the IDs of the arrivals areas are gathered first, because each terminal
 * must name one of them. Terminals are matched from the zone table to the scene, so a zone without
 * its component is refused too. Last, each aircraft row must lead to a model with an AircraftActor
 * on its root.
 */
#include "content/checks/FlightChecks.h"

#include "config/TableManager.h"
#include "config/rows/AllRows.h"
#include "content/ContentBuild.h"
#include "crowd/graph/CrowdFlowGraph.h"
#include "crowd/graph/WaitingNodes.h"
#include "crowd/luggage/LuggagePathController.h"
#include "crowd/places/InteractionPoint.h"
#include "fleet/flights/AircraftActor.h"
#include "fleet/flights/AirportTerminalPathGroup.h"
#include "fleet/flights/ArrivalsAreaCinematicController.h"
#include "fleet/flights/BoardingLadderActor.h"
#include "platform/core/Text.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimConfig.h"
#include "sim/zones/AirportTerminalZone.h"

#include <algorithm>
#include <set>

using namespace AppLogic;

namespace Content {
namespace {

constexpr float ShortestPhase = 3; // seconds
constexpr std::string_view Settings = "configs/SimConfig.json: FlightScheduleConfig";

// Names the component by its path in the scene, so the refusal points at the object to change.
void Require(ContentBuild& build, bool holds, const Component& component, std::string_view why)
{
    if (!holds)
        build.Refuse("scenes/" + component.Object().Path(), why);
}

void CheckPhases(ContentBuild& build, const FlightScheduleConfig& times)
{
    // The order of this list is the order in which the phases must happen; CheckPhases compares
    // neighbours only.
    const float starts[] = {times.AircraftLandingStartTime, times.PassengerLeaveStartTime,
        times.PassengerToQueueStartTime, times.PassengerBoardingStartTime, times.AircraftToQueueStartTime,
        times.AircraftTakeOffStartTime, times.AircraftTakeOffEndTime};
    // Finds the first pair that is too close, so several short phases still give one refusal.
    // Starts of 0, 3 and 5 fail on the gap of 2, and a phase that starts before its predecessor
    // fails as well, its gap being negative.
    if (std::ranges::adjacent_find(starts, [](float a, float b) { return b - a < ShortestPhase; }) != std::end(starts))
        build.Refuse(Settings, Fill("each phase must start at least {0} s after the one before", ShortestPhase));
    if (times.EarningApplyStartTime >= times.AircraftTakeOffEndTime)
        build.Refuse(Settings, "a shift must be paid before it closes");
}

/// The runners are rotated at each take-off, and there are only three.
void CheckHourIsLongEnough(ContentBuild& build, const FlightScheduleConfig& times, const SimLevelConfig& map)
{
    const auto hour = static_cast<float>(map.SimTimeSpeed);
    // Shifts start one hour apart, so the next but one lands two hours after this one's landing
    // time. With an hour of 60 and landing at 5, a take-off at 124 passes and one at 125 is
    // refused.
    if (times.AircraftTakeOffStartTime >= 2 * hour + times.AircraftLandingStartTime)
        build.Refuse(Settings, Fill("on map {0} a shift takes off after the next but one has landed", map.Id));
    // Here the exact moment is still allowed: with an hour of 60 and guests leaving at 20, a
    // take-off at 80 passes and one at 81 doesn't.
    if (times.AircraftTakeOffStartTime > hour + times.PassengerLeaveStartTime)
        build.Refuse(Settings, Fill("on map {0} a shift takes off after the next one's guests get off", map.Id));
}

std::set<int> CheckArrivalsAreas(ContentBuild& build, const SceneObject& scene)
{
    std::set<int> ids;
    for (const auto* area : scene.AllBelow<ArrivalsAreaCinematicController>()) {
        // insert gives false in second for an ID already in the set, so the first area keeps the
        // ID and each later one is refused.
        Require(build, ids.insert(area->ID).second, *area, "another arrivals area has this ID");
        for (const auto* carousel : area->Object().AllBelow<LuggagePathController>())
            Require(build, carousel->UsageType == LuggagePathUsageType::ArrivalArea, *carousel,
                "a carousel needs the usage ArrivalArea");
    }
    return ids;
}

void CheckTerminal(ContentBuild& build, const AirportTerminalZone& terminal, const std::set<int>& areaIds)
{
    const SceneObject* content = terminal.Object().Child(DevZone::PositionChildName);
    // A terminal without the position child gets an empty list, and so is refused for its missing
    // line instead of a null child being read.
    const auto points = content ? content->AllBelow<InteractionPoint>() : std::vector<InteractionPoint*>();
    Require(build, std::ranges::count(points, InteractionPointType::Queue, &InteractionPoint::Type) > 0, terminal,
        "needs a line");
    Require(build, terminal.LadderActor.Get(), terminal, "needs a ladder");
    Require(build, areaIds.contains(terminal.ArrivalsAreaID), terminal, "its ArrivalsAreaID names no area");
}

void CheckAirside(ContentBuild& build, const SceneObject& scene, const SimLevelConfig& map)
{
    const std::set<int> areaIds = CheckArrivalsAreas(build, scene);
    std::set<int> runwayIds;
    for (const auto* runway : scene.AllBelow<AirportTakeoffRunway>())
        Require(build, runwayIds.insert(runway->RunwayID).second, *runway, "another runway has this RunwayID");

    const Tables& tables = TableManager::Tables();
    const auto terminals = scene.AllBelow<AirportTerminalZone>();
    int place = 0;
    for (const DevZoneInfo& zone : tables.TbDevZone.DataList()) {
        if (zone.Level != map.Id || zone.Type != DevZoneType::Terminal)
            continue;
        // Counts this map's terminals in table order, after other maps and zone types were
        // skipped. The map's third terminal must therefore require specialty 3, and moving rows in
        // the zone table changes which specialty each one needs. The count starts afresh on each
        // map.
        ++place;
        const TerminalScheduleAttribute* row = tables.TbTerminalScheduleConfig.GetOrDefault(zone.Id);
        if (!row || row->SpecialtyIdRequire != place)
            build.Refuse("tables/TbTerminalScheduleConfig.json",
                Fill("terminal {0} needs a row with the specialty {1}", zone.Id, place));
        // The terminals are pointers, hence the double dereference below: once for the iterator,
        // once for the pointer it holds.
        if (const auto found = std::ranges::find(terminals, zone.Id, &DevZone::DevZoneId); found != terminals.end())
            CheckTerminal(build, **found, areaIds);
        else
            build.Refuse("scenes/" + scene.Path(), Fill("zone {0} needs an AirportTerminalZone", zone.Id));
    }
    // Asked only of maps that have a terminal in the zone table and a flow graph.
    if (place > 0 && map.CrowdFlowGraph
        && !map.CrowdFlowGraph->CrowdGatherDevZoneNodeMap_Cached.Find(DevZoneType::Waiting))
        build.Refuse(map.CrowdFlowGraph->Address() + ".json", "flights need a standing crowd in the waiting zone");
}

} // namespace

void CheckFlights(ContentBuild& build)
{
    const SimConfig& config = SimConfig::Instance();
    CheckPhases(build, config.FlightScheduleConfig);
    for (const SimLevelConfig& map : config.SimLevelConfigs) {
        CheckHourIsLongEnough(build, config.FlightScheduleConfig, map);
        if (const SceneObject* scene = build.Tree(Fill("scenes/{0}{1}", config.SimRuntimeLevelPrefix, map.Id)))
            CheckAirside(build, *scene, map);
    }
    for (const auto& row : TableManager::Tables().TbAircraftActor.DataList()) {
        // The model is tested before its component, so a path without a tree is refused here too.
        if (const SceneObject* model = build.Tree(row.SimPrefabPath); !model || !model->Get<AircraftActor>())
            build.Refuse(Fill("tables/TbAircraftActor.json: row {0}, SimPrefabPath", row.Id), "needs an AircraftActor");
    }
}

} // namespace Content
