#pragma once

#include "platform/motion/Tween.h"
#include "sim/zones/Facility.h"

namespace AppLogic {

/// The two folding doors on the art of a boarding gate.
class BoardingGateAnimController final : public Component {
public:
    Link<SceneObject> DoorLeftRoot, DoorRightRoot;

    template <class F> void Fields(F& f) { FIELDS(f, DoorLeftRoot, DoorRightRoot); }

    void SetOpen(bool isOpen);

private:
    TweenSlot _left, _right;
};

/// A terminal's gate, which stands open while passengers line up.
class BoardingGateFacility final : public Facility {
public:
    void OpenGate() { SetOpen(true); }
    void CloseGate() { SetOpen(false); }

private:
    void SetOpen(bool isOpen);
};

} // namespace AppLogic
