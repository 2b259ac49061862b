#pragma once

#include "crowd/SimActorLines.h"
#include "crowd/graph/CrowdFlowNode.h"

namespace AppLogic {

class CrowdActorAi_EntranceRange;
class EntranceRange;

/// Lets passengers pause in one of its volumes before they go on. With all of them switched off it is a junction.
class CrowdFlowNode_EntranceRange final : public CrowdFlowNode {
public:
    std::string EntranceRangeId;
    bool IsEnterRangeEnd = false;
    Vec2 WaitTimeRange{0.5f, 5}; // seconds
    std::vector<ActorLinesTask> TaskList; // said when the wait is over
    NodePort FailOutput; // for those whom no output takes
    float FailedRetrySeconds = 0;

    template <class F> void Fields(F& f)
    {
        CrowdFlowNode::Fields(f);
        FIELDS(f, EntranceRangeId, IsEnterRangeEnd, WaitTimeRange, TaskList, FailOutput, FailedRetrySeconds);
    }

    bool Owns(const EntranceRange& volume) const;

    void Connect(const CrowdFlowGraph& graph) override;
    std::vector<const GraphNode*> Successors() const override;
    void Init() override;
    bool IsTick() const override { return true; }
    void Tick() override;
    bool TryEnter(CrowdActor& actor) override;

private:
    void FinishWait(CrowdActorAi_EntranceRange& step);
    void Retry(CrowdActorAi_EntranceRange& step);
    void HandOn(const CrowdActorAi_EntranceRange& step);

    std::vector<Ref<EntranceRange>> _entranceRangeList;
    std::vector<Ref<CrowdActorAi_EntranceRange>> _entranceRangeAiList;
};

} // namespace AppLogic
