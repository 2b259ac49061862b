/*
 * Lets a passenger wait in a randomly chosen working volume and follows its step from tick to
 * tick. Once the wait has succeeded, the lines are said and the step turns to retrying: the
 * outputs are tried at intervals, and after FailedRetrySeconds the fail port as well. Without a
 * working volume the passenger goes to the outputs at once.
 */
#include "crowd/graph/CrowdFlowNode_EntranceRange.h"
#include "crowd/Chance.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/ai/CrowdActorAi_EntranceRange.h"
#include "crowd/graph/CrowdFlowGraph.h"
#include "crowd/places/EntranceRange.h"
#include "platform/content/ContentValue.h"
#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"

namespace AppLogic {
namespace {

constexpr float SecondsBetweenTries = 1;

} // namespace

bool CrowdFlowNode_EntranceRange::Owns(const EntranceRange& volume) const
{
    // Part of the name is enough, so the id "gate1" also matches an object called "gate10".
    return volume.Object().Name().find(EntranceRangeId) != std::string::npos;
}

void CrowdFlowNode_EntranceRange::Connect(const CrowdFlowGraph& graph)
{
    if (!FailOutput)
        throw ContentError(graph.Address() + ", " + Name() + ", FailOutput: [人群动线] 配置错误！ID为："
            + EntranceRangeId + " 的入口范围节点没有配置失败端口，请检查此关卡的动线图配置");
}

std::vector<const GraphNode*> CrowdFlowNode_EntranceRange::Successors() const
{
    std::vector<const GraphNode*> successors = CrowdFlowNode::Successors();
    // Added untested, unlike the outputs, because Connect throws when it is missing.
    successors.push_back(FailOutput.Target);
    return successors;
}

void CrowdFlowNode_EntranceRange::Init()
{
    _entranceRangeAiList.clear();
    _entranceRangeList.clear();
    for (EntranceRange* volume : Host::Current().Scenes().All<EntranceRange>())
        if (volume->Object().IsActive() && Owns(*volume))
            _entranceRangeList.emplace_back(volume);
}

bool CrowdFlowNode_EntranceRange::TryEnter(CrowdActor& actor)
{
    const EntranceRange* volume =
        RandomWhere(_entranceRangeList, [](const EntranceRange& range) { return range.IsWorking(); });
    if (!volume)
        return TryRunExecutePortList(actor);
    auto* step = CrowdActorAi_EntranceRange::New(*volume, IsEnterRangeEnd, RandomIn(WaitTimeRange));
    _entranceRangeAiList.emplace_back(step);
    actor.SetAi(step);
    return true;
}

void CrowdFlowNode_EntranceRange::Tick()
{
    std::erase_if(_entranceRangeAiList, [](const auto& step) { return !step; });
    // Runs backwards by index, since handing on may lead back into TryEnter and lengthen the list.
    // Steps added that way wait for the next tick.
    for (size_t i = _entranceRangeAiList.size(); i-- > 0;) {
        CrowdActorAi_EntranceRange* step = _entranceRangeAiList[i].Get();
        if (step && step->IsRetrying)
            Retry(*step);
        else if (step && step->IsSuccess())
            FinishWait(*step);
    }
}

void CrowdFlowNode_EntranceRange::FinishWait(CrowdActorAi_EntranceRange& step)
{
    for (const ActorLinesTask& task : TaskList)
        task.Run(step.Owner());
    // Set before handing on, so that a refused passenger doesn't say its lines again. With
    // FailedRetrySeconds at 0, the fail port is open in this very call.
    step.IsRetrying = true;
    step.RetryTime = FailedRetrySeconds;
    HandOn(step);
}

void CrowdFlowNode_EntranceRange::Retry(CrowdActorAi_EntranceRange& step)
{
    const bool hadTimeLeft = step.RetryTime > 0;
    step.RetryTime -= FrameTime().Scaled;
    step.RetryTimeCount += FrameTime().Scaled;
    // The second condition adds a try on the tick at which the time runs out. With 2.5 seconds,
    // tries come just after 1 and 2 seconds and then at 2.5, the first to include the fail port.
    if (step.RetryTimeCount > SecondsBetweenTries || (hadTimeLeft && step.RetryTime <= 0)) {
        // Reset first, because HandOn may give the passenger another step.
        step.RetryTimeCount = 0;
        HandOn(step);
    }
}

/// Who is refused at the fail port too keeps its step, and so comes up again.
void CrowdFlowNode_EntranceRange::HandOn(const CrowdActorAi_EntranceRange& step)
{
    if (!TryRunExecutePortList(step.Owner()) && step.RetryTime <= 0)
        TryPort(FailOutput, step.Owner());
}

} // namespace AppLogic
