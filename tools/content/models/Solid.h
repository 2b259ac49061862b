#pragma once

#include "platform/core/Math.h"

#include <string>
#include <vector>

namespace Content {

enum class Shape { Box, Cone, Ball, Wedge, Loft };

/// A cut through a loft: an oval across the axis whose radius is 0.
struct Section {
    Platform::Vec3 Middle{0};
    Platform::Vec3 Radii{0};
};

/// One piece of a model, placed in the model's space.
struct Solid {
    Shape Form = Shape::Box;
    /// Box, wedge: width, height, depth. Cone: foot radius, height, top radius. Ball: three radii.
    /// Without height, a box or cone is just its top: a rim of less than a pixel would show as dots.
    Platform::Vec3 Size{1};
    std::vector<Section> Sections; // of a loft, from one end to the other
    float Round = 0; // radius of a box's edges
    Platform::Vec3 At{0}; // its middle
    Platform::Quat Turn{1, 0, 0, 0};
    std::string Colour; // a name in the palette
    std::string Bone; // of a character
};

} // namespace Content
