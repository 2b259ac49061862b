#pragma once

#include "platform/core/Math.h"

namespace Platform {

class SceneObject;

/// A finger for scripts and tests. It goes down and up within the call, by the rules of any other finger.
class Finger {
public:
    /// False, and nothing is touched, when the control is hidden, covered everywhere or takes no input.
    static bool Press(SceneObject& control);

    /// On whatever lies there, the map included.
    static void TapAt(Vec2 pixel);
};

} // namespace Platform
