#pragma once

#include "app/Prelude.h"
#include "platform/content/NodeGraph.h"

#include <vector>

namespace AppLogic {

class CrowdActor;
class CrowdFlowGraph;

// How an output is ordered among its neighbours of the same type: as written, shuffled, or drawn by weight.
NAMED_ENUM(ExecutePortType, int, Sequence, Random, WeightRandom);

/// One output of a node. Content may give just the name of its target.
struct ExecutePort {
    ExecutePortType Type = ExecutePortType::Sequence;
    float Weight = 1;
    NodePort Node;

    template <class F> void Fields(F& f) { FIELDS(f, Type, Weight, Node); }
    void Read(const ContentValue& value);
};

/// A station or a junction on the passengers' way through a map.
class CrowdFlowNode : public GraphNode {
public:
    std::vector<ExecutePort> Outputs;

    template <class F> void Fields(F& f) { FIELDS(f, Outputs); }

    /// Once, when the graph is loaded. Throws when the node lacks what it will need.
    virtual void Connect(const CrowdFlowGraph& /*graph*/) { }
    /// Every node to which this one may hand a passenger.
    virtual std::vector<const GraphNode*> Successors() const;

    virtual void Init() { } // on entering the map
    virtual bool IsTick() const { return false; }
    virtual void Tick() { }

    /// True: this node, or one after it, has given the passenger its next step. False: the passenger is untouched.
    virtual bool TryEnter(CrowdActor& /*actor*/) { return false; }

    /// Appends the outputs in a newly drawn order of trying.
    void GenerateExecutePortList(std::vector<const ExecutePort*>& outList) const;

protected:
    /// Offers the passenger to the outputs until one takes it.
    bool TryRunExecutePortList(CrowdActor& actor);
    static bool TryPort(const NodePort& port, CrowdActor& actor);

private:
    std::vector<const ExecutePort*> _attempts; // a stack, since a hand-over may come back to this node
};

} // namespace AppLogic
