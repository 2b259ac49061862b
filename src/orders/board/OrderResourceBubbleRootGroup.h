#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneObject.h"

#include <vector>

namespace AppLogic {

/// Where a terminal's bubbles stand, one place for each order resource that it brings.
class OrderResourceBubbleRootGroup final : public Component {
public:
    std::vector<Link<SceneObject>> OrderResourceRootList;

    template <class F> void Fields(F& f) { FIELDS(f, OrderResourceRootList); }

    SceneObject& GetOrderResourceRoot(size_t index) const { return *OrderResourceRootList.at(index); }
};

} // namespace AppLogic
