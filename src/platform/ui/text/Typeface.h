#pragma once

#include "platform/core/Math.h"

#include <memory>
#include <span>
#include <string>
#include <vector>

struct hb_buffer_t;
struct hb_font_t;

namespace Platform {

/// One font file. Its measures are unhinted and in ems.
class Typeface {
public:
    struct ShapedGlyph {
        uint32_t Index;
        uint32_t Character; // its place in what was shaped
        float Advance;
        Vec2 Offset;
    };

    /// The built-in face of that name, read on first use. Throws when there is none.
    static Typeface& Named(const std::string& name);

    /// Where the content build leaves a face, and the glyphs that it has drawn for it.
    static std::string FilePath(const std::string& name) { return "typefaces/" + name; }
    static std::string GlyphsPath(const std::string& name) { return "typefaces/" + name + "-glyphs"; }

    Typeface(std::string name, std::string file);
    Typeface(const Typeface&) = delete;
    Typeface& operator=(const Typeface&) = delete;
    ~Typeface();

    const std::string& Name() const { return _name; }
    const std::shared_ptr<const std::string>& File() const { return _file; }

    /// 0: it has none.
    uint32_t GlyphOf(char32_t character) const;

    /// Valid until the next call.
    std::span<const ShapedGlyph> Shape(std::span<const uint32_t> characters);

private:
    std::string _name;
    std::shared_ptr<const std::string> _file;
    hb_font_t* _font = nullptr;
    hb_buffer_t* _buffer = nullptr;
    float _emsPerUnit = 0;
    std::vector<ShapedGlyph> _shaped;
};

} // namespace Platform
