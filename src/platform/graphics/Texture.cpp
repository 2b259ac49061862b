#include "platform/graphics/Texture.h"

#include "platform/core/RunState.h"
#include "platform/graphics/gl/Gl.h"

#include <fmt/format.h>

#include <algorithm>
#include <bit>
#include <stdexcept>
#include <utility>

namespace Platform {
namespace {

struct DeviceFormat {
    GLenum Internal;
    GLenum Channels;
    GLenum Type;
    size_t Bytes;
};

DeviceFormat OnDevice(TextureFormat format)
{
    switch (format) {
    case TextureFormat::R8:
        return {GL_R8, GL_RED, GL_UNSIGNED_BYTE, 1};
    case TextureFormat::Rgba8:
        return {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE, 4};
    case TextureFormat::RgbaHalf:
        return {GL_RGBA16F, GL_RGBA, GL_HALF_FLOAT, 8};
    case TextureFormat::RgbaFloat:
        return {GL_RGBA32F, GL_RGBA, GL_FLOAT, 16};
    }
    throw std::invalid_argument("Unknown texture format");
}

struct WhiteTexture : Texture {
    WhiteTexture() : Texture(1, 1, TextureFormat::Rgba8, TextureFilter::Nearest) { std::ranges::fill(Pixels(), 255); }
};

} // namespace

Texture::Texture(int width, int height, TextureFormat format, TextureFilter filter)
    : Texture({width, height}, format, filter, nullptr)
{
    _pixels.resize(BytesPerRow() * height);
}

Texture::Texture(PixelSize size, TextureFormat format, TextureFilter filter, RowSource source)
    : _size(size), _format(format), _filter(filter), _source(std::move(source))
{
    if (size.x < 1 || size.y < 1)
        throw std::invalid_argument(fmt::format("A texture can't be {} by {} texels", size.x, size.y));
}

Texture& Texture::White()
{
    return RunState<WhiteTexture>();
}

size_t Texture::BytesPerTexel() const
{
    return OnDevice(_format).Bytes;
}

void Texture::CreateOnDevice()
{
    const auto longestSide = static_cast<unsigned>(std::max(Width(), Height()));
    const int levels = _filter == TextureFilter::Mipmaps ? std::bit_width(longestSide) : 1;
    glTexStorage2D(GL_TEXTURE_2D, levels, OnDevice(_format).Internal, Width(), Height());
    const GLint near = _filter == TextureFilter::Nearest ? GL_NEAREST : GL_LINEAR;
    const GLint far = _filter == TextureFilter::Mipmaps ? GL_LINEAR_MIPMAP_LINEAR : near;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, near);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, far);
    for (const GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, axis, GL_CLAMP_TO_EDGE);
    Upload();
}

void Texture::SendPart(PixelSize corner, PixelSize size, std::span<const uint8_t> texels) const
{
    const DeviceFormat format = OnDevice(_format);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, corner.x, corner.y, size.x, size.y, format.Channels, format.Type, texels.data());
}

void Texture::SendAllOf(const RowSource& source) const
{
    constexpr int RowsAtOnce = 32;
    std::vector<uint8_t> rows;
    for (int first = 0; first < Height(); first += RowsAtOnce) {
        const int count = std::min(RowsAtOnce, Height() - first);
        rows.resize(BytesPerRow() * count);
        source(rows);
        SendPart({0, first}, {Width(), count}, rows);
    }
}

void Texture::DrawInto()
{
    Bind(0);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _name.Get(), 0);
}

void Texture::Bind(int unit)
{
    const bool isNew = !_name.Exists();
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, _name.Get());
    if (isNew)
        CreateOnDevice();

    if (std::exchange(_isOutdated, false) && (_source || HasPixels())) {
        if (_source)
            SendAllOf(std::exchange(_source, nullptr));
        else
            SendPart({0, 0}, _size, _pixels);
        if (_filter == TextureFilter::Mipmaps)
            glGenerateMipmap(GL_TEXTURE_2D);
    }
    if (_dropsPixels)
        _pixels = std::vector<uint8_t>();
}

} // namespace Platform
