#include "platform/ui/text/Typeface.h"

#include "platform/content/Assets.h"
#include "platform/core/RunState.h"
#include "platform/host/Host.h"

#include <hb.h>

#include <map>

namespace Platform {

namespace {

struct OpenTypefaces {
    std::map<std::string, Typeface> ByName;
};

// Without ligatures every character has the one glyph that the content build has drawn for it.
constexpr hb_feature_t NoLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};

} // namespace

Typeface& Typeface::Named(const std::string& name)
{
    auto& open = RunState<OpenTypefaces>().ByName;
    if (const auto found = open.find(name); found != open.end())
        return found->second;
    std::optional<std::string> file = Host::Current().Assets().ResourceBytes(FilePath(name));
    if (!file)
        throw std::runtime_error("No typeface " + name);
    return open.try_emplace(name, name, std::move(*file)).first->second;
}

Typeface::Typeface(std::string name, std::string file)
    : _name(std::move(name)), _file(std::make_shared<const std::string>(std::move(file))), _buffer(hb_buffer_create())
{
    hb_blob_t* blob =
        hb_blob_create(_file->data(), static_cast<unsigned>(_file->size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* face = hb_face_create(blob, 0);
    _font = hb_font_create(face);
    _emsPerUnit = 1.0f / static_cast<float>(hb_face_get_upem(face));
    hb_face_destroy(face);
    hb_blob_destroy(blob);
}

Typeface::~Typeface()
{
    hb_buffer_destroy(_buffer);
    hb_font_destroy(_font);
}

uint32_t Typeface::GlyphOf(char32_t character) const
{
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(_font, character, &glyph) ? glyph : 0;
}

std::span<const Typeface::ShapedGlyph> Typeface::Shape(std::span<const uint32_t> characters)
{
    hb_buffer_clear_contents(_buffer);
    hb_buffer_add_codepoints(_buffer, characters.data(), static_cast<int>(characters.size()), 0, -1);
    hb_buffer_set_direction(_buffer, HB_DIRECTION_LTR);
    hb_buffer_set_language(
        _buffer, hb_language_from_string("en", -1)); // not the machine's: measures are the same everywhere
    hb_buffer_guess_segment_properties(_buffer);
    hb_shape(_font, _buffer, &NoLigatures, 1);

    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(_buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(_buffer, nullptr);
    _shaped.clear();
    for (unsigned i = 0; i < count; ++i)
        _shaped.push_back(
            {glyphs[i].codepoint, glyphs[i].cluster, static_cast<float>(places[i].x_advance) * _emsPerUnit,
                Vec2(places[i].x_offset, places[i].y_offset) * _emsPerUnit});
    return _shaped;
}

} // namespace Platform
