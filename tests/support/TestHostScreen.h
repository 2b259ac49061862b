#pragma once

#include "platform/core/Math.h"
#include "support/TestHost.h"

#include <string>

/// An offscreen host whose camera looks straight down on 20 by 20 metres of white floor, north at the top.
/// It knows the meshes "square" (1 by 1, facing south) and "red" (the same in red).
class TestHostScreen : public TestHost {
public:
    TestHostScreen();

    /// Runs a frame, draws it, and reads the colour (0 to 255) at a point of the ground.
    Platform::Vec3 ColourAt(float x, float z);

    /// The text of a red square of 2 by 2 metres that floats level. From 4 m up, its shadow lies 3.5 west and 2 north.
    static std::string RedRoof(const std::string& name, Platform::Vec3 at);

    static constexpr Platform::Vec3 SunlitFloor{255, 253, 248};
    static constexpr Platform::Vec3 ShadedFloor{170, 171, 184};
    static constexpr Platform::Vec3 SunlitRed{255, 0, 0};
};

/// Whether two colours differ by no more than rounding.
bool LooksLike(const Platform::Vec3& seen, const Platform::Vec3& expected);
