/*
 * Stores a four-part value in one texel, as floats or packed into halves.
 */
#include "rendering/skinned/AnimTexture.h"

#include "platform/graphics/Texture.h"

#include <glm/gtc/packing.hpp>

#include <cstring>
#include <stdexcept>

namespace Vornet {

using namespace Platform;

void WriteAnimTexel(Texture& texture, int index, const Vec4& value)
{
    const size_t size = texture.BytesPerTexel();
    // Tests the texel's end: with 8-byte texels in 64 bytes, index 7 fits and 8 throws. Negatives
    // are caught before the cast makes them huge.
    if (index < 0 || (static_cast<size_t>(index) + 1) * size > texture.Pixels().size())
        throw std::out_of_range("A clip reaches beyond its animation texture");

    uint8_t* texel = texture.Pixels().data() + index * size;
    if (texture.Format() == TextureFormat::RgbaFloat) {
        std::memcpy(texel, &value, size);
    } else {
        const uint64_t halves = glm::packHalf4x16(value);
        std::memcpy(texel, &halves, size);
    }
}

} // namespace Vornet
