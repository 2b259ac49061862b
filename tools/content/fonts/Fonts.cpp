#include "content/fonts/Fonts.h"

#include "content/ContentBuild.h"
#include "platform/host/Host.h"
#include "platform/host/Workers.h"
#include "platform/ui/text/Font.h"
#include "platform/ui/text/GlyphImage.h"
#include "platform/ui/text/Typeface.h"

#include <fmt/format.h>

#include <set>

namespace Content {

namespace {

using namespace Platform;

constexpr std::string_view TypefaceList = "fonts/typefaces.json";

/// Each character, with the first text that uses it.
using Characters = std::map<char32_t, std::string>;
using GlyphsByTypeface = std::map<std::string, std::set<uint32_t>>;

template <class Visit> void ForEachEntry(const SourceFile& file, Visit visit)
{
    const ContentText text(file.Name, file.Read());
    for (size_t index = 0; index < text.Root().MemberCount(); ++index)
        visit(text.Root().KeyAt(index), text.Root()[index].AsText());
}

Characters CharactersOfTexts(ContentBuild& build)
{
    Characters characters;
    for (char32_t character = U' '; character <= U'~'; ++character)
        characters.emplace(character, "figures and names");

    for (const SourceFile& file : build.Files("texts", ".json")) {
        const auto collect = [&](const std::string& id, std::string_view text) {
            while (!text.empty())
                if (const char32_t character = TakeCodePoint(text);
                    character >= U' ' && !characters.contains(character))
                    characters.emplace(character, file.Name + ", " + id);
        };
        build.Try(file.Name, [&] { ForEachEntry(file, collect); });
    }
    return characters;
}

void ChooseGlyphs(ContentBuild& build, const Font& font, const Characters& characters, GlyphsByTypeface& glyphs)
{
    for (const auto& [character, where] : characters) {
        for (const bool isBold : {false, true}) {
            const Typeface& face = *font.Choose(character, isBold).Face;
            if (face.GlyphOf(character) == 0) {
                build.Refuse(where, fmt::format("{} has no glyph for U+{:04X}", font.Address(), uint32_t{character}));
                break;
            }
            glyphs[face.Name()].insert(face.GlyphOf(character));
        }
    }
}

std::string DrawGlyphs(const ContentBuild& build, const Typeface& face, const std::vector<uint32_t>& indexes)
{
    const std::string inputs =
        fmt::format("glyph 1 {} {}", GlyphImage::TexelsPerEm, std::hash<std::string>()(*face.File()));
    std::vector<std::string> packed(indexes.size());
    const auto draw = [&](int at) {
        packed[at] = build.Cached(fmt::format("glyphs/{}-{}", face.Name(), indexes[at]), inputs, [&] {
            return std::string(AsText(GlyphImage::Draw(AsBytes(*face.File()), indexes[at]).Pack(indexes[at])));
        });
    };
    Workers(Workers::Mode::Threads).ForEach(static_cast<int>(indexes.size()), 8, draw).Wait();
    return fmt::format("{}", fmt::join(packed, ""));
}

} // namespace

void BuildFonts(ContentBuild& build)
{
    ForEachEntry(build.File(TypefaceList), [&](const std::string& name, const std::string& path) {
        build.WriteResource(Typeface::FilePath(name), SourceFile{path, path}.Read());
    });

    const Characters characters = CharactersOfTexts(build);
    GlyphsByTypeface glyphs;
    for (const SourceFile& file : build.Files("fonts", ".json")) {
        if (file.Name == TypefaceList)
            continue;
        build.Pack(file.Address, "json", file.Read());
        build.Try(file.Name,
            [&] { ChooseGlyphs(build, Host::Current().Assets().Get<Font>(file.Address), characters, glyphs); });
    }
    for (const auto& [name, indexes] : glyphs)
        build.WriteResource(
            Typeface::GlyphsPath(name), DrawGlyphs(build, Typeface::Named(name), {indexes.begin(), indexes.end()}));
}

} // namespace Content
