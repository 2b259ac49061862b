/*
 * Reads a graph in two passes: the first makes and names the nodes, the second reads their fields.
 * The list under construction travels in the ContentSource, where each port looks up its target by
 * name.
 */
#include "platform/content/NodeGraph.h"

#include "platform/content/Types.h"

#include <algorithm>

namespace Platform {
namespace {

GraphNode* NodeNamed(const GraphNodes& nodes, const std::string& name)
{
    const auto found = std::ranges::find(nodes, name, &GraphNode::Name);
    return found == nodes.end() ? nullptr : found->get();
}

} // namespace

void NodePort::Read(const ContentValue& value)
{
    // Null leaves the port as it was.
    if (value.IsNull())
        return;
    // Outside a graph there are no nodes, so any name is refused.
    Target = value.Source().Nodes ? NodeNamed(*value.Source().Nodes, value.AsText()) : nullptr;
    if (!Target)
        value.Refuse("there is no node \"" + value.AsText() + "\"");
}

void GraphNodes::Read(const ContentValue& value)
{
    // All nodes are made before the first is read, so that a port can lead to a later one.
    for (size_t i = 0; i < value.ItemCount(); ++i) {
        const std::string& name = value[i].Member("Name").AsText();
        if (NodeNamed(*this, name))
            value[i].Refuse("another node is named \"" + name + "\" too");
        std::unique_ptr<Referable> made = Reading::KindOf(value[i]).Make();
        if (!dynamic_cast<GraphNode*>(made.get()))
            value[i].Refuse("its class is no graph node");
        emplace_back(static_cast<GraphNode*>(made.release()))->_name = name;
    }

    // A copy, so that the caller's source stays free of these nodes. It must live until the loop
    // ends, as the values point to it.
    ContentSource source = value.Source();
    source.Nodes = this;
    for (size_t i = 0; i < size(); ++i) {
        FieldReader reader(value[i].From(source));
        // Both were used in the first pass; taking them here keeps RefuseUnknown from reporting
        // them.
        reader.Take("Kind");
        reader.Take("Name");
        Reading::KindOf(value[i]).Read(*at(i), reader);
        reader.RefuseUnknown();
    }
}

} // namespace Platform
