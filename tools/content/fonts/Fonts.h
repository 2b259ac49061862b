#pragma once

namespace Content {

class ContentBuild;

/// Takes the typefaces of content/fonts/typefaces.json from this machine, packs the fonts, and draws the glyphs of all
/// texts. Refuses a text with a character that a font hasn't got.
void BuildFonts(ContentBuild& build);

} // namespace Content
