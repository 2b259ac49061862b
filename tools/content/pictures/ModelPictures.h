#pragma once

namespace Content {

class ContentBuild;

/// Draws models and props as pictures. `pictures/aircraft.json` gives the fields of a `Shot`, and
/// `"Pictures": { "111": "props/aircraft/111" }`, which packs a `Sprite` at `pictures/aircraft/111`.
/// Each such file has sheets of its own, so that they take no memory until one of its pictures is shown.
void BuildModelPictures(ContentBuild& build);

} // namespace Content
