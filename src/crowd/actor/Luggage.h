#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// A passenger's bag.
class Luggage final : public Component {
public:
    Link<SceneObject> Root; // what is seen of it
    Quat LocalRotInSlot{1, 0, 0, 0};

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Root);
        f("localRotInSlot", LocalRotInSlot);
    }

    /// Hangs it into a socket.
    void Init(SceneObject& parent);
    void ApplyInSlotConfig();
};

} // namespace AppLogic
