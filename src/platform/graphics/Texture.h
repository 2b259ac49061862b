#pragma once

#include "platform/content/Asset.h"
#include "platform/graphics/Geometry.h"
#include "platform/graphics/gl/GlName.h"

#include <cstdint>
#include <functional>
#include <span>
#include <vector>

namespace Platform {

enum class TextureFormat { R8, Rgba8, RgbaHalf, RgbaFloat };
enum class TextureFilter { Nearest, Linear, Mipmaps };

/// A grid of texels. Texel i is (i mod width, i div width), and the first row lies at v = 0. It is clamped.
/// The pixels are written on the CPU and reach the device when the texture is next drawn with.
class Texture : public Asset {
public:
    /// All bytes start as 0.
    Texture(int width, int height, TextureFormat format, TextureFilter filter = TextureFilter::Linear);

    /// Fills `rows`, some whole ones, with those that follow the ones it gave before.
    using RowSource = std::function<void(std::span<uint8_t> rows)>;
    /// A picture without a CPU copy: when it is first drawn with, it goes to the device a few rows at a time.
    Texture(PixelSize size, TextureFormat format, TextureFilter filter, RowSource source);

    static Texture& White();

    int Width() const { return _size.x; }
    int Height() const { return _size.y; }
    TextureFormat Format() const { return _format; }
    size_t BytesPerTexel() const;

    /// Workers may write disjoint parts. Empty once the CPU copy has been dropped.
    std::span<uint8_t> Pixels() { return _pixels; }
    std::span<const uint8_t> Pixels() const { return _pixels; }
    bool HasPixels() const { return !_pixels.empty(); }

    /// Says that pixels have been written.
    void Upload() { _isOutdated = true; }

    /// Frees the CPU copy as soon as the device has the pixels. Headless it stays.
    void DropPixels() { _dropsPixels = true; }

    /// For drawing code: brings the device's copy up to date and binds it.
    void Bind(int unit);
    void DrawInto(); // makes it the colours of the bound frame buffer
    void SendPart(PixelSize corner, PixelSize size, std::span<const uint8_t> texels) const; // once it is bound

private:
    void CreateOnDevice();
    void SendAllOf(const RowSource& source) const;
    size_t BytesPerRow() const { return BytesPerTexel() * Width(); }

    PixelSize _size;
    TextureFormat _format;
    TextureFilter _filter;
    RowSource _source;
    bool _dropsPixels = false;
    std::vector<uint8_t> _pixels;
    bool _isOutdated = false; // the copy on the device
    GlName _name{GlName::Kind::Texture};
};

} // namespace Platform
