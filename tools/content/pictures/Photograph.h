#pragma once

#include "content/pictures/Sheets.h"
#include "platform/core/Fields.h"
#include "platform/graphics/Mesh.h"

#include <optional>

namespace Content {

/// How a model is looked at, without perspective.
struct Shot {
    Platform::Vec2 Size{256}; // canvas units, and texels
    Platform::Quat Turn{1, 0, 0, 0}; // of the camera: `[15, 180, 0]` looks a little down on the model's front
    std::optional<Platform::Vec3> LookAt; // none: the whole model fills the picture
    float Height = 1; // metres in view around `LookAt`
    float Contour = 4; // its width, in texels

    template <class F> void Fields(F& f) { FIELDS(f, Size, Turn, LookAt, Height, Contour); }
};

/// Draws a mesh on clear ground, lit like the map and with a contour like the icons. Needs no graphics device.
/// Gives RGBA, top row first.
std::string Photograph(const Platform::MeshData& mesh, const Shot& shot);

} // namespace Content
