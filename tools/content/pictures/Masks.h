#pragma once

namespace Content {

class ContentBuild;

/// Turns each SVG beside the scenes into a square texture of one channel, such as a map's lamplight.
void BuildMasks(ContentBuild& build);

/// Draws each SVG of content/textures/ as a square colour texture, such as for a material of the map.
void BuildTextures(ContentBuild& build);

} // namespace Content
