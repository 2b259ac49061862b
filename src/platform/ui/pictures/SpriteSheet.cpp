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

struct SheetHead {
    uint16_t Width = 0, Height = 0;
};

struct SheetsInUse {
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

    const std::string packed = Host::Current().Assets().ResourceBytes(_path).value_or("");
    SheetHead head;
    if (packed.size() < sizeof head)
        throw std::runtime_error("No sprite sheet " + _path);
    std::memcpy(&head, packed.data(), sizeof head);

    auto texture = std::make_unique<Texture>(head.Width, head.Height, TextureFormat::Rgba8, TextureFilter::Mipmaps);
    const ByteView stream = AsBytes(packed).subspan(sizeof head);
    uLongf size = texture->Pixels().size();
    if (uncompress(texture->Pixels().data(), &size, stream.data(), stream.size()) != Z_OK)
        throw std::runtime_error("The sprite sheet " + _path + " is damaged");
    texture->Upload();
    texture->DropPixels();
    _texture = std::move(texture);
    return *_texture;
}

} // namespace Platform
