#pragma once

#include "crowd/SimActorLines.h"
#include "crowd/actor/ElbowRoom.h"
#include "crowd/boarding/AircraftBoardingAiFlow.h"
#include "platform/tasks/Task.h"

#include <string>
#include <vector>

namespace cfg {
enum class DevZoneType : int;
}

namespace AppLogic {

class CrowdActor;
class CrowdFlowGraph;
class CrowdFlowNode;
class CrowdRoute;
class CrowdSpawner;
class DevZone;
class SimArea;
class WaitingNode;
struct BoardingPrepareEventData;

/// The crowd of the running map: its spawners, its graph, its ways out, and the order of its frame.
class CrowdManager {
public:
    static CrowdManager& Instance(); // the simulation's

    void Init(); // once a run

    // Entering a map, in this order
    void OnEntryLevelPre();
    void LevelInit(); // once zones and facilities are set up
    Task<> WaitFastSkinAssetInit();
    void InitSpawnActor(); // fills a map that has been played before
    void LevelInit_SimArea();

    void Tick();
    void LeaveLevelPre();

    /// Sends away everybody who is at the zone or its facilities, or on the way there.
    void ClearCrowd(DevZone& zone);
    /// Puts passengers into the standing crowd of that kind of zone. Throws when the graph has none.
    void SpawnActorToDevZone(DevZoneType devZoneType, int actorCount);

    /// Deals those who wait out to the aircraft of a shift, and calls them to the terminals.
    void OnBoardingPrepare(const BoardingPrepareEventData& evtData);
    /// Sends everybody who has been called aboard.
    void OnBoardingStart();
    /// The doors shut. Whoever is still on the way has a ticket, and is aboard at once.
    static void OnBoardingEnd();

    /// One of the map's kinds of passenger, by weight.
    static int RandomCrowdActorId(bool isVip);
    /// A route of that group, or else of the group that starts nearest; none when the map has no way out.
    const CrowdRoute* GetRandomCrowdRoute(std::string_view crowdRouteGroupId, const CrowdActor& actor) const;

    CrowdFlowGraph& CurrentCrowdFlowGraph() const { return *_graph; }
    const std::vector<Ref<CrowdSpawner>>& CrowdSpawnerList() const { return _crowdSpawnerList; }
    const AppLogic::SimArea* SimArea() const { return _simArea.Get(); }
    SimActorLines& Lines() { return _lines; }

private:
    using RouteGroup = std::vector<Ref<const CrowdRoute>>;

    void LevelInit_CrowdFlow();
    void LevelInit_CrowdSpawner();
    WaitingNode& StandingCrowd(DevZoneType devZoneType) const; // throws when the graph has none
    const RouteGroup* NearestRouteGroup(const Vec3& position) const;

    Ref<CrowdFlowGraph> _graph;
    OrderedMap<std::string, RouteGroup> _crowdRoutes;
    std::vector<Ref<CrowdFlowNode>> _crowdFlowNodeTickList;
    std::vector<Ref<CrowdSpawner>> _crowdSpawnerList;
    std::vector<AircraftBoardingAiFlow> _boardingAiFlowList;
    Ref<AppLogic::SimArea> _simArea;
    SimActorLines _lines;
    ElbowRoom _elbowRoom;
};

} // namespace AppLogic
