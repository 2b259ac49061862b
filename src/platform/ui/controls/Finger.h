#pragma once

#include "platform/core/Math.h"

#include <string_view>
#include <vector>

namespace Platform {

class SceneObject;

/// A finger for scripts and tests. It goes down and up within the call, by the rules of any other finger.
class Finger {
public:
    /// All that is shown under a name, or under names that lie below each other at any depth: "ShopPage/BtnClose".
    static std::vector<SceneObject*> FindAll(std::string_view path);

    /// False, and nothing is touched, when the control is hidden, covered everywhere or takes no input.
    static bool Press(SceneObject& control);

    /// On whatever lies there, the map included.
    static void TapAt(Vec2 pixel);
};

} // namespace Platform
