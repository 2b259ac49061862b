#include "crowd/CrowdManager.h"

#include "crowd/Chance.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/ai/CrowdActorAi_Exit.h"
#include "crowd/graph/CrowdFlowGraph.h"
#include "crowd/graph/WaitingNodes.h"
#include "fleet/flights/AircraftAction.h"
#include "fleet/flights/FlightEvents.h"
#include "framework/console/GameConsole.h"
#include "framework/utility/ListExtensions.h"
#include "platform/core/Text.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"

namespace AppLogic {
namespace {

/// The first aircraft from `start` on that has a free seat; `start` itself when all are full.
size_t NextWithRoom(AircraftActions actions, size_t start)
{
    for (size_t step = 0; step < actions.size(); ++step) {
        const size_t index = (start + step) % actions.size();
        if (actions[index]->BoardingPassengerNumber < actions[index]->AircraftMaxCapacity())
            return index;
    }
    return start;
}

} // namespace

void CrowdManager::OnBoardingPrepare(const BoardingPrepareEventData& evtData)
{
    WaitingNode& hall = StandingCrowd(DevZoneType::Waiting);
    std::vector<WaitingNode*> seated;
    int waiting = hall.WaitingCount();
    for (WaitingNode* node : _graph->CrowdGatherFacilityGroupNodeMap_Cached.Nodes()) {
        waiting += node->WaitingCount();
        seated.push_back(node);
    }
    const AircraftActions actions = evtData.RunningActions;
    if (waiting == 0 || actions.empty())
        return;

    const size_t firstFlow = _boardingAiFlowList.size();
    int seats = 0;
    for (const auto& action : actions) {
        seats += action->AircraftMaxCapacity();
        action->BoardingPassengerNumber = 0;
        _boardingAiFlowList.emplace_back(action->BelongedTerminalZone());
    }
    const FlightScheduleConfig& config = SimConfig::Instance().FlightScheduleConfig;
    const auto aircraftCount = static_cast<int>(actions.size());
    const int count = BoardingCount(waiting, seats, aircraftCount, SimManager::Instance().TargetLevelId() == 1, config);
    MLog::Log(Fill("飞机开始拉人，等待大厅人数：{0}，拥挤系数：{1}，拉人飞机数量：{2}，所有飞机总容纳人数：{3}"
                   "，实际可登机人数：{4}",
        waiting, 1 + 0.01 * seats / aircraftCount / waiting, aircraftCount, seats, count));

    size_t next = 0;
    for (int dealt = 0; dealt < count; ++dealt) {
        std::erase_if(seated, [](const WaitingNode* node) { return node->WaitingCount() == 0; });
        const bool stands = hall.WaitingCount() > 0;
        CrowdActor* passenger = (stands ? hall : *RandomElement(seated)).RandomTakeWaitActor();
        if (!passenger)
            throw std::logic_error("不应该走到这");
        const size_t index = NextWithRoom(actions, next);
        _boardingAiFlowList[firstFlow + index].ToQueue(
            *passenger, RandomIn(stands ? config.StandWaitDelay : config.SitWaitDelay));
        ++*actions[index]->BoardingPassengerNumber; // the fare is for those who were called, aboard or not yet
        next = (index + 1) % actions.size();
    }
}

void CrowdManager::OnBoardingStart()
{
    for (AircraftBoardingAiFlow& flow : std::exchange(_boardingAiFlowList, {}))
        flow.OnStartBoarding();
}

/// A frame takes a walker at most to the next point of its route, so over long frames guests fall behind the clock.
void CrowdManager::OnBoardingEnd()
{
    const std::vector<CrowdActor*>& actors = CrowdActor::AllActorList();
    for (size_t i = actors.size(); i-- > 0;)
        if (dynamic_cast<CrowdActorAi_BoardingExit*>(actors[i]->Ai()))
            actors[i]->Despawn();
}

} // namespace AppLogic
