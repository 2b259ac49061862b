/*
 * Renders single glyphs as distance fields with FreeType and turns them into bytes and back. Pack
 * writes a fixed head followed by the field, and UnpackGlyphs reads a row of such pieces into a
 * map by glyph index.
 */
#include "platform/ui/text/GlyphImage.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_MODULE_H

#include <cstring>
#include <memory>

namespace Platform {

namespace {

// Copied byte for byte into the packed form, so a change to its members or their order makes
// glyphs that are already packed unreadable.
struct PackedHead {
    uint32_t Index;
    GlyphImage::Box Bounds;
};

} // namespace

GlyphImage GlyphImage::Draw(ByteView fontFile, uint32_t index)
{
    // A library of its own, which takes the face with it: FreeType's objects can't be shared between threads.
    FT_Library opened = nullptr;
    if (FT_Init_FreeType(&opened) != 0)
        return {};
    // Closes the library on every way out, early returns included.
    const std::unique_ptr<FT_LibraryRec_, decltype(&FT_Done_FreeType)> library(opened, FT_Done_FreeType);
    FT_Property_Set(opened, "sdf", "spread", &Reach);

    FT_Face face = nullptr;
    // Each step needs the one before it, and the first failure ends the chain. A glyph without
    // points, such as a space, leaves here as an empty image too.
    if (FT_New_Memory_Face(opened, fontFile.data(), static_cast<FT_Long>(fontFile.size()), 0, &face) != 0
        || FT_Set_Pixel_Sizes(face, 0, TexelsPerEm) != 0
        || FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 || face->glyph->outline.n_points == 0
        || FT_Render_Glyph(face->glyph, FT_RENDER_MODE_SDF) != 0)
        return {};

    const FT_Bitmap& bitmap = face->glyph->bitmap;
    GlyphImage image{{static_cast<int16_t>(face->glyph->bitmap_left), static_cast<int16_t>(face->glyph->bitmap_top),
        static_cast<uint16_t>(bitmap.width), static_cast<uint16_t>(bitmap.rows)}};
    for (int row = 0; row < image.Bounds.Height; ++row) {
        // Rows lie `pitch` bytes apart, which can be more than the width. Copying them one by one
        // keeps padding out of the field.
        const uint8_t* first = bitmap.buffer + row * bitmap.pitch;
        image.Field.insert(image.Field.end(), first, first + bitmap.width);
    }
    return image;
}

Bytes GlyphImage::Pack(uint32_t index) const
{
    const PackedHead head{index, Bounds};
    Bytes packed(sizeof head);
    std::memcpy(packed.data(), &head, sizeof head);
    packed.insert(packed.end(), Field.begin(), Field.end());
    return packed;
}

GlyphImages UnpackGlyphs(ByteView packed)
{
    GlyphImages glyphs;
    for (PackedHead head; packed.size() >= sizeof head;) {
        // Copied out, because a piece can start at an address that isn't aligned for the head.
        std::memcpy(&head, packed.data(), sizeof head);
        const size_t size = size_t{head.Bounds.Width} * head.Bounds.Height;
        // A piece that is cut short ends the reading, and the whole ones before it are kept. A 10
        // by 12 glyph needs its head and 120 bytes.
        if (packed.size() < sizeof head + size)
            break;
        const ByteView field = packed.subspan(sizeof head, size);
        // When an index occurs twice, the later piece replaces the earlier.
        glyphs[head.Index] = {head.Bounds, Bytes(field.begin(), field.end())};
        packed = packed.subspan(sizeof head + size);
    }
    return glyphs;
}

} // namespace Platform
