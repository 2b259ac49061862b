#pragma once

#include "platform/content/Asset.h"
#include "platform/graphics/Geometry.h"
#include "platform/graphics/gl/GlName.h"

#include <cstdint>
#include <span>
#include <vector>

namespace Platform {

enum class TextureFormat { R8, Rgba8, RgbaHalf, RgbaFloat };
enum class TextureFilter { Nearest, Linear, Mipmaps };

/// A grid of texels. Texel i is (i mod width, i div width), and the first row lies at v = 0.
/// The pixels are written on the CPU and reach the device when the texture is next drawn with.
class Texture : public Asset {
public:
    /// All bytes start as 0.
    Texture(int width, int height, TextureFormat format, TextureFilter filter = TextureFilter::Linear);

    static Texture& White();

    int Width() const { return _size.x; }
    int Height() const { return _size.y; }
    TextureFormat Format() const { return _format; }
    size_t BytesPerTexel() const;
    void SetRepeats(bool repeats) { _repeats = repeats; } // before its first drawing; otherwise it is clamped

    /// Workers may write disjoint parts. Empty once the CPU copy has been dropped.
    std::span<uint8_t> Pixels() { return _pixels; }
    std::span<const uint8_t> Pixels() const { return _pixels; }
    bool HasPixels() const { return !_pixels.empty(); }

    /// Says that pixels have been written.
    void Upload() { UploadRows(0, Height()); }
    void UploadRows(int first, int count);

    /// Frees the CPU copy as soon as the device has the pixels. Headless it stays.
    void DropPixels() { _dropsPixels = true; }

    /// For drawing code: brings the device's copy up to date and binds it.
    void Bind(int unit);

private:
    void CreateOnDevice();

    PixelSize _size;
    TextureFormat _format;
    TextureFilter _filter;
    bool _repeats = false;
    bool _dropsPixels = false;
    std::vector<uint8_t> _pixels;
    int _firstChangedRow = 0;
    int _endChangedRow = 0;
    GlName _name{GlName::Kind::Texture};
};

} // namespace Platform
