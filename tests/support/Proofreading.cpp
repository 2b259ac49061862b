#include "support/Proofreading.h"

#include "platform/content/Assets.h"
#include "platform/core/Text.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Mask.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/text/GlyphImage.h"
#include "platform/ui/text/Label.h"
#include "platform/ui/text/Typeface.h"

#include <algorithm>
#include <map>

using namespace Platform;

namespace Ui {

namespace {

constexpr float Tolerance = 1; // canvas units

/// An id that the table lacks shows as itself, and a text whose argument is missing keeps its braces.
bool IsTextMissing(const Label& label)
{
    return label.Text().find_first_of("_{") != std::string::npos;
}

/// The content build draws the characters of all texts. Any other would come from the typeface for players' names.
bool IsDrawn(char32_t character)
{
    static std::map<std::string, GlyphImages> drawn;
    const Typeface& face = *Font::Main().Choose(character, /*isBold=*/false).Face;
    const auto [glyphs, isNew] = drawn.try_emplace(face.Name());
    if (isNew)
        glyphs->second =
            UnpackGlyphs(AsBytes(*Host::Current().Assets().ResourceBytes(Typeface::GlyphsPath(face.Name()))));
    return glyphs->second.contains(face.GlyphOf(character));
}

bool IsGlyphMissing(const Label& label)
{
    for (std::string_view rest = label.Text(); !rest.empty();)
        if (const char32_t character = TakeCodePoint(rest); character != U'\n' && !IsDrawn(character))
            return true;
    return false;
}

bool IsTooWide(const Label& label)
{
    const float shrinking = label.SmallestSize > 0 ? std::min(label.SmallestSize / label.Size(), 1.f) : 1;
    return !label.Wrap && label.PreferredWidth() * shrinking > label.OwnRect().Width() + Tolerance;
}

bool IsTooHigh(const Label& label)
{
    return label.LineCount() > 1 && label.PreferredHeight() > label.OwnRect().Height() + Tolerance;
}

/// A label that is as large as its text always fits its own rect, but may outgrow the picture that it stands on.
bool LeavesItsGround(const Label& label)
{
    for (const SceneObject* above = label.Object().Parent(); above; above = above->Parent()) {
        if (above->Get<Mask>())
            return false; // it may be scrolled
        if (const auto* ground = above->Get<UiGraphic>()) {
            const Rect words = label.OwnRect().ScreenRect(), room = ground->OwnRect().ScreenRect();
            return words.Min.x < room.Min.x - Tolerance || words.Max.x > room.Max.x + Tolerance
                || (label.LineCount() > 1
                    && (words.Min.y < room.Min.y - Tolerance || words.Max.y > room.Max.y + Tolerance));
        }
    }
    return false;
}

constexpr std::pair<bool (*)(const Label&), const char*> Slips[] = {{IsTextMissing, "lacks its text"},
    {IsGlyphMissing, "lacks a glyph"}, {IsTooWide, "is too wide"}, {IsTooHigh, "is too high"},
    {LeavesItsGround, "leaves its ground"}};

std::string PathOf(const SceneObject& object)
{
    return (object.Parent() && !object.Parent()->Get<Canvas>() ? PathOf(*object.Parent()) + "/" : "") + object.Name();
}

} // namespace

std::vector<std::string> Proofread()
{
    std::vector<std::string> found;
    for (const Canvas* canvas : UiSystem::Get().Canvases()) {
        for (const Label* label : canvas->Object().AllBelow<Label>(/*activeOnly=*/true)) {
            if (label->Object().OnSelfOrAbove<Canvas>() != canvas || label->Text().empty())
                continue;
            for (const auto& [hasIt, slip] : Slips) {
                if (hasIt(*label))
                    found.push_back(PathOf(label->Object()) + " " + slip + ": " + label->Text());
            }
        }
    }
    return found;
}

} // namespace Ui
