#pragma once

#include "app/Prelude.h"
#include "platform/core/OrderedMap.h"

#include <algorithm>
#include <vector>

namespace AppLogic {

/// The nodes of one class by a key. Of two nodes with the same key, the first stays.
template <class Key, class Node> class NodeMap {
public:
    void Add(const Key& key, Node& node)
    {
        if (_byKey.TryAdd(key, &node) && std::ranges::count(_nodes, &node) == 0)
            _nodes.push_back(&node);
    }

    Node* Find(const Key& key) const
    {
        Node* const* node = _byKey.Find(key);
        return node ? *node : nullptr;
    }

    /// Each once, however many keys it has.
    const std::vector<Node*>& Nodes() const { return _nodes; }

private:
    OrderedMap<Key, Node*> _byKey;
    std::vector<Node*> _nodes;
};

} // namespace AppLogic
