#include "content/fonts/Fonts.h"

#include "content/ContentBuild.h"
#include "platform/content/ReadContent.h"
#include "platform/host/Host.h"
#include "platform/host/Workers.h"
#include "platform/ui/text/Font.h"
#include "platform/ui/text/GlyphImage.h"
#include "platform/ui/text/Typeface.h"

#include <fmt/format.h>
#include <hb-subset.h>

#include <map>

namespace Content {

namespace {

using namespace Platform;

constexpr std::string_view TypefaceList = "fonts/typefaces.json";

struct TypefaceSource {
    std::string File;
    int Face = 0; // of a file that holds several
    bool OnlyCharactersInUse = false;

    template <class F> void Fields(F& f) { FIELDS(f, File, Face, OnlyCharactersInUse); }
};

/// Each character, with the first text that uses it.
using Characters = std::map<char32_t, std::string>;
/// Of each typeface: glyph index to its character.
using GlyphsByTypeface = std::map<std::string, std::map<uint32_t, char32_t>>;

Characters CharactersOfTexts(ContentBuild& build)
{
    Characters characters;
    for (char32_t character = U' '; character <= U'~'; ++character)
        characters.emplace(character, "figures and names");

    const auto collect = [&](const std::string& where, std::string_view text) {
        while (!text.empty())
            if (const char32_t character = TakeCodePoint(text); character >= U' ' && !characters.contains(character))
                characters.emplace(character, where);
    };
    for (const SourceFile& file : build.Files("texts", ".json")) {
        build.Try(file.Name, [&] {
            const ContentText texts(file.Name, file.Read());
            for (size_t i = 0; i < texts.Root().MemberCount(); ++i)
                collect(file.Name + ", " + texts.Root().KeyAt(i), texts.Root()[i].AsText());
        });
    }
    return characters;
}

/// Of a file for all of East Asia, one face with the characters in use: 0.5 MB of 20.
std::string CutDown(const std::string& file, int face, const Characters& characters)
{
    const auto owned = []<class T>(T* object, void (*destroy)(T*)) {
        return std::unique_ptr<T, void (*)(T*)>(object, destroy);
    };
    const auto blob = owned(
        hb_blob_create(file.data(), static_cast<unsigned>(file.size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr),
        hb_blob_destroy);
    const auto whole = owned(hb_face_create(blob.get(), face), hb_face_destroy);
    const auto input = owned(hb_subset_input_create_or_fail(), hb_subset_input_destroy);
    for (const auto& [character, where] : characters)
        hb_set_add(hb_subset_input_unicode_set(input.get()), character);

    const auto part = owned(hb_subset_or_fail(whole.get(), input.get()), hb_face_destroy);
    if (!part)
        throw std::runtime_error(fmt::format("its face {} can't be cut down", face));
    const auto result = owned(hb_face_reference_blob(part.get()), hb_blob_destroy);
    unsigned size = 0;
    const char* bytes = hb_blob_get_data(result.get(), &size);
    return {bytes, size};
}

/// Tells what each was made from.
std::map<std::string, std::string> WriteTypefaces(ContentBuild& build, const Characters& characters)
{
    std::map<std::string, std::string> origins;
    const SourceFile list = build.File(TypefaceList);
    OrderedMap<std::string, TypefaceSource> sources;
    ReadContent(ContentText(list.Name, list.Read()).Root(), sources);
    for (const auto& [name, source] : sources) {
        build.Try(source.File, [&] {
            std::string file = SourceFile{source.File, source.File}.Read();
            origins[name] = fmt::format("{} {}", std::hash<std::string>()(file), source.Face);
            build.WriteResource(Typeface::FilePath(name),
                source.OnlyCharactersInUse ? CutDown(file, source.Face, characters) : std::move(file));
        });
    }
    return origins;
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
            glyphs[face.Name()].try_emplace(face.GlyphOf(character), character);
        }
    }
}

/// They are kept by character, since a new one in a text moves the others within a face that is cut down.
std::string DrawGlyphs(const ContentBuild& build, const Typeface& face, const std::string& origin,
    const std::map<uint32_t, char32_t>& glyphs)
{
    const std::string inputs = fmt::format("glyph 2 {} {}", GlyphImage::TexelsPerEm, origin);
    const std::vector<std::pair<uint32_t, char32_t>> list(glyphs.begin(), glyphs.end());
    std::vector<std::string> packed(list.size());
    const auto draw = [&](int at) {
        const auto [index, character] = list[at];
        const std::string kept = build.Cached(fmt::format("glyphs/{}-{}", face.Name(), uint32_t{character}), inputs,
            [&] { return std::string(AsText(GlyphImage::Draw(AsBytes(*face.File()), index).Pack(0))); });
        packed[at] = AsText(UnpackGlyphs(AsBytes(kept)).at(0).Pack(index));
    };
    Workers(Workers::Mode::Threads).ForEach(static_cast<int>(list.size()), 8, draw).Wait();
    return fmt::format("{}", fmt::join(packed, ""));
}

} // namespace

void BuildFonts(ContentBuild& build)
{
    const Characters characters = CharactersOfTexts(build);
    const std::map<std::string, std::string> origins = WriteTypefaces(build, characters);

    GlyphsByTypeface glyphs;
    for (const SourceFile& file : build.Files("fonts", ".json")) {
        if (file.Name == TypefaceList)
            continue;
        build.Pack(file.Address, "json", file.Read());
        build.Try(file.Name,
            [&] { ChooseGlyphs(build, Host::Current().Assets().Get<Font>(file.Address), characters, glyphs); });
    }
    for (const auto& [name, characterOf] : glyphs)
        build.WriteResource(
            Typeface::GlyphsPath(name), DrawGlyphs(build, Typeface::Named(name), origins.at(name), characterOf));
}

} // namespace Content
