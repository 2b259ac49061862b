#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

namespace AppLogic {

class CrowdActor;

/// A passenger's bag.
class Luggage final : public Component {
public:
    Link<SceneObject> Root; // what is seen of it
    Quat LocalRotInSlot{1, 0, 0, 0};
    Vec3 LocalPosInPath{0};
    Quat LocalRotInPath{1, 0, 0, 0};

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Root);
        f("localRotInSlot", LocalRotInSlot);
        f("localPosInPath", LocalPosInPath);
        f("localRotInPath", LocalRotInPath);
    }

    /// Hangs it into a socket.
    void Init(SceneObject& parent);
    void ApplyInSlotConfig();
    void ApplyInPathConfig();

    CrowdActor* OwnerActor() const; // who waits for it at a carousel
    void MarkOwner(CrowdActor& actor);

private:
    Ref<CrowdActor> _ownerActor;
};

} // namespace AppLogic
