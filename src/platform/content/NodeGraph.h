#pragma once

#include "platform/content/Asset.h"
#include "platform/core/Fields.h"

#include <memory>
#include <string>
#include <vector>

namespace Platform {

class ContentValue;

/// Base of a graph's nodes. A node lists its own fields, its ports among them; name and class are the graph's to read.
class GraphNode : public Referable {
public:
    const std::string& Name() const { return _name; }

private:
    friend struct GraphNodes;

    std::string _name;
};

/// A field that leads to another node of the same graph. In content it is that node's name.
struct NodePort {
    GraphNode* Target = nullptr;

    template <class T> T* As() const { return dynamic_cast<T*>(Target); }
    explicit operator bool() const { return Target != nullptr; }
    void Read(const ContentValue& value);
};

/// In content: `[{ "Kind": "CrowdFlowNode_Transit", "Name": "Entry", ... }, ...]`.
struct GraphNodes : std::vector<std::unique_ptr<GraphNode>> {
    void Read(const ContentValue& value);
};

/// Base of the assets that hold nodes in order. A graph checks itself once, in `AfterLoad`.
class NodeGraph : public Asset {
public:
    GraphNodes Nodes;

    template <class F> void Fields(F& f) { FIELDS(f, Nodes); }
};

} // namespace Platform
