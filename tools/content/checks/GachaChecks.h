#pragma once

namespace Content {

class ContentBuild;

/// No pool of either version can fail in the middle of a draw, or roll other odds than it shows; the scenes and pages
/// have room for what the tables hold.
void CheckGacha(ContentBuild& build);

} // namespace Content
