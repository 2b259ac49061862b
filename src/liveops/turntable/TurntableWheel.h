#pragma once

#include "app/Prelude.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {

/// The wheel that stands on a map while a group runs.
class TurntableWheel final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _bubbleRoot); }

    SceneObject& GetBubbleRoot() const { return *_bubbleRoot; }

private:
    Link<SceneObject> _bubbleRoot;
};

} // namespace AppLogic
