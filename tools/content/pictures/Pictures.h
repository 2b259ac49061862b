#pragma once

namespace Content {

class ContentBuild;

/// Draws every SVG below content/pictures onto sprite sheets, and packs a `Sprite` at its address.
void BuildPictures(ContentBuild& build);

} // namespace Content
