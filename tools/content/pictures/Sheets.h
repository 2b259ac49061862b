#pragma once

#include "platform/core/Math.h"

#include <functional>
#include <string>
#include <vector>

namespace Content {

class ContentBuild;

using Texels = glm::ivec2;

/// A picture on its way to a sprite sheet.
struct SheetPicture {
    std::string Address;
    Platform::Vec2 Size{0}; // canvas units
    Platform::Vec2 LowBorder{0}, HighBorder{0}; // drawn at a texel for each unit
    Texels Drawn{0};
    std::string Inputs; // all that its texels depend on
    std::function<std::string()> Draw; // gives RGBA, top row first; runs on a worker, when its sheet is outdated
};

/// Packs a `Sprite` for each, and writes the sheets as resources.
void PackOntoSheets(ContentBuild& build, const std::vector<SheetPicture>& pictures);

} // namespace Content
