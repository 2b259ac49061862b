#pragma once

namespace Content {

class ContentBuild;

/// Turns each SVG beside the scenes into a square texture of one channel, such as a map's lamplight.
void BuildMasks(ContentBuild& build);

} // namespace Content
