/*
 * Picks the typeface for a character by going through the families in order. Faces are opened on
 * first use and remembered in the family, which is why the list is mutable in a const font.
 */
#include "platform/ui/text/Font.h"

#include "platform/core/RunState.h"
#include "platform/ui/text/Typeface.h"

namespace Platform {

namespace {

struct MainFont {
    AssetLink<Font> Link{std::string(Font::MainAddress)};
};

Font::Choice ChoiceOf(Font::Family& family, bool isBold)
{
    const bool hasOwnFace = isBold && !family.Bold.empty();
    // Bold text in a family without a bold face shares the regular slot and differs only in its
    // thickening.
    Typeface*& face = family.Opened[hasOwnFace];
    if (!face)
        face = &Typeface::Named(hasOwnFace ? family.Bold : family.Regular);
    return {face, isBold && !hasOwnFace ? family.Thickening : 0};
}

} // namespace

const Font& Font::Main()
{
    const Font* font = RunState<MainFont>().Link.Get();
    if (!font)
        throw std::runtime_error("No font " + std::string(MainAddress) + ": has the content been built?");
    return *font;
}

Font::Choice Font::Choose(char32_t character, bool isBold) const
{
    for (Family& family : _families)
        if (const Choice choice = ChoiceOf(family, isBold); choice.Face->GlyphOf(character) != 0)
            return choice;
    // No family has the character. An empty list makes `at` throw.
    return ChoiceOf(_families.at(0), isBold);
}

} // namespace Platform
