/*
 * Packs sprite sheets and loads them when first drawn. A packed sheet is a small head with its
 * size, followed by the texels as a zlib stream. Sprites with the same path share one
 * `SpriteSheet`, which `Sprite::Sheet` finds through `At`; `Pixels` then reads the file and makes
 * the texture from a `SheetReader`.
 */
#include "platform/ui/pictures/SpriteSheet.h"

#include "platform/content/Assets.h"
#include "platform/core/RunState.h"
#include "platform/graphics/Texture.h"
#include "platform/host/Host.h"
#include "platform/ui/pictures/Sprite.h"

#include <zlib.h>

#include <cstring>
#include <map>

namespace Platform {

namespace {

// Copied to and from the file as raw bytes, so its layout and byte order are part of the format.
struct SheetHead {
    uint16_t Width = 0, Height = 0;
};

/// Unpacks a sheet's texels piece by piece. A whole sheet at once would be the peak of the game's memory.
class SheetReader {
public:
    SheetReader(std::string path, std::string packed) : _path(std::move(path)), _packed(std::move(packed))
    {
        // The stream points into `_packed`, so the reader must own these bytes and can't be
        // copied. The caller makes sure that they hold at least a head; otherwise the size below
        // would wrap round.
        _stream.next_in = reinterpret_cast<Bytef*>(_packed.data()) + sizeof(SheetHead);
        _stream.avail_in = static_cast<uInt>(_packed.size() - sizeof(SheetHead));
        inflateInit(&_stream); // after a failure, `inflate` fails too
    }
    SheetReader(const SheetReader&) = delete;
    ~SheetReader() { inflateEnd(&_stream); }

    // Carries on where the last call stopped, so pieces must be asked for from the first to the
    // last. A stream that ends before `texels` is full counts as damaged.
    void Read(std::span<uint8_t> texels)
    {
        _stream.next_out = texels.data();
        _stream.avail_out = static_cast<uInt>(texels.size());
        if (inflate(&_stream, Z_SYNC_FLUSH) < Z_OK || _stream.avail_out != 0)
            throw std::runtime_error("The sprite sheet " + _path + " is damaged");
    }

private:
    std::string _path;
    std::string _packed;
    z_stream _stream{};
};

struct SheetsInUse {
    // Weak, so that a sheet goes when its last owner lets go of it; `At` then makes a new one
    // under the same path.
    std::map<std::string, std::weak_ptr<SpriteSheet>> ByPath;
};

} // namespace

SpriteSheet& Sprite::Sheet() const
{
    if (!_sheet)
        _sheet = SpriteSheet::At(SheetPath);
    return *_sheet;
}

std::shared_ptr<SpriteSheet> SpriteSheet::At(const std::string& path)
{
    std::weak_ptr<SpriteSheet>& known = RunState<SheetsInUse>().ByPath[path];
    std::shared_ptr<SpriteSheet> sheet = known.lock();
    if (!sheet)
        known = sheet = std::make_shared<SpriteSheet>(path);
    return sheet;
}

std::string SpriteSheet::Pack(int width, int height, ByteView texels)
{
    const SheetHead head{static_cast<uint16_t>(width), static_cast<uint16_t>(height)};
    // The bound is the worst case. `compress2` replaces it with the true length, to which the
    // string is cut.
    uLongf size = compressBound(texels.size());
    std::string packed(sizeof head + size, '\0');
    std::memcpy(packed.data(), &head, sizeof head);
    if (compress2(reinterpret_cast<Bytef*>(&packed[sizeof head]), &size, texels.data(), texels.size(), 3) != Z_OK)
        throw std::runtime_error("A sprite sheet can't be packed");
    packed.resize(sizeof head + size);
    return packed;
}

SpriteSheet::SpriteSheet(std::string path) : _path(std::move(path))
{
}

SpriteSheet::~SpriteSheet() = default;

Texture& SpriteSheet::Pixels()
{
    if (_texture)
        return *_texture;

    // A missing file becomes an empty string, which the size check turns into an error. `_texture`
    // then stays empty, and the next call tries again.
    std::string packed = Host::Current().Assets().ResourceBytes(_path).value_or("");
    SheetHead head;
    if (packed.size() < sizeof head)
        throw std::runtime_error("No sprite sheet " + _path);
    std::memcpy(&head, packed.data(), sizeof head);

    // Shared, so that copies of the callback advance the same stream. The head was read before, as
    // `packed` is moved away here.
    const auto reader = std::make_shared<SheetReader>(_path, std::move(packed));
    _texture = std::make_unique<Texture>(PixelSize(head.Width, head.Height), TextureFormat::Rgba8,
        TextureFilter::Mipmaps, [reader](std::span<uint8_t> rows) { reader->Read(rows); });
    return *_texture;
}

} // namespace Platform
