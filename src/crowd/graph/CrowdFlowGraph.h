#pragma once

#include "app/Prelude.h"
#include "platform/content/NodeGraph.h"

namespace AppLogic {

class CrowdFlowNode;

/// Where the passengers of a map go next. A passenger belongs to the node that gave it its present step, and moves on
/// when that node hands it to another which accepts it.
class CrowdFlowGraph final : public NodeGraph {
public:
    /// Links the nodes, and refuses a graph that would fail in play.
    void AfterLoad() override;

    /// The nodes of a class, in their authored order.
    template <class Node = CrowdFlowNode> std::vector<Node*> All() const
    {
        std::vector<Node*> all;
        for (const auto& node : Nodes)
            if (auto* wanted = dynamic_cast<Node*>(node.get()))
                all.push_back(wanted);
        return all;
    }

    /// The first node of a class that answers to this key, if any.
    template <class Node, class Key> Node* Find(const Key& key) const
    {
        for (const auto& node : Nodes)
            if (auto* wanted = dynamic_cast<Node*>(node.get()); wanted && wanted->HasKey(key))
                return wanted;
        return nullptr;
    }
};

} // namespace AppLogic
