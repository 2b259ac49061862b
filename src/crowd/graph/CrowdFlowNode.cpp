/*
 * Puts a node's outputs in an order of trying and offers the passenger to them one by one.
 * Neighbouring outputs of one type form a run that is ordered by itself, so the runs keep their
 * written order.
 */
#include "crowd/graph/CrowdFlowNode.h"

#include "crowd/Chance.h"
#include "framework/utility/ListExtensions.h"
#include "platform/content/ReadContent.h"

namespace AppLogic {
namespace {

/// A draw without replacement. Outputs that have no weight keep their order.
void OrderByWeight(std::span<const ExecutePort*> run)
{
    // Each pass moves one drawn port to the front and goes on with the rest. With weights 1 and 3,
    // a draw of 2.5 passes the sum 1 and stops at 4, the second port.
    for (; run.size() > 1; run = run.subspan(1)) {
        float total = 0;
        for (const ExecutePort* port : run)
            total += port->Weight;
        const float draw = RandomIn({0, total});

        float sum = 0;
        // The last port isn't tested but is the result when no other fits, so rounding can't lead
        // past the end.
        const auto drawn = std::find_if(
            run.begin(), run.end() - 1, [&](const ExecutePort* port) { return (sum += port->Weight) >= draw; });
        std::rotate(run.begin(), drawn, drawn + 1);
    }
}

} // namespace

void ExecutePort::Read(const ContentValue& value)
{
    if (value.IsText())
        Node.Read(value);
    else
        ReadRecord(value, *this);
    if (!IsDeclared(Type))
        value.Refuse("there is no such type of output");
}

std::vector<const GraphNode*> CrowdFlowNode::Successors() const
{
    std::vector<const GraphNode*> successors;
    for (const ExecutePort& output : Outputs)
        if (output.Node)
            successors.push_back(output.Node.Target);
    return successors;
}

void CrowdFlowNode::GenerateExecutePortList(std::vector<const ExecutePort*>& outList) const
{
    for (auto output = Outputs.begin(); output != Outputs.end();) {
        const ExecutePortType type = output->Type;
        const size_t runStart = outList.size();
        for (; output != Outputs.end() && output->Type == type; ++output)
            outList.push_back(&*output);

        // Taken only after the run is complete, since push_back may move the elements.
        std::span run = std::span(outList).subspan(runStart);
        if (type == ExecutePortType::Random)
            Shuffle(run);
        else if (type == ExecutePortType::WeightRandom)
            OrderByWeight(run);
    }
}

bool CrowdFlowNode::TryRunExecutePortList(CrowdActor& actor)
{
    const size_t first = _attempts.size();
    GenerateExecutePortList(_attempts);
    bool isTaken = false;
    // Reads by index, because a nested call on this node may append to _attempts and move it. That
    // call cuts off only its own part.
    for (size_t i = 0; i < Outputs.size() && !isTaken; ++i)
        isTaken = TryPort(_attempts[first + i]->Node, actor);
    _attempts.resize(first);
    return isTaken;
}

bool CrowdFlowNode::TryPort(const NodePort& port, CrowdActor& actor)
{
    auto* node = port.As<CrowdFlowNode>();
    return node && node->TryEnter(actor);
}

} // namespace AppLogic
