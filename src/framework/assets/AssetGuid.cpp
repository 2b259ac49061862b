#include "framework/assets/AssetGuid.h"

#include <fmt/format.h>

#include <algorithm>

namespace Vornet {

AssetGuid AssetGuid::OfAddress(std::string_view address)
{
    AssetGuid guid;
    if (address.empty())
        return guid;

    // FNV-1a, carried on through the text once for each word
    uint64_t hash = 0xcbf29ce484222325;
    for (uint32_t& word : guid.Words) {
        for (const char letter : address)
            hash = (hash ^ static_cast<uint8_t>(letter)) * 0x100000001b3;
        word = std::max(static_cast<uint32_t>(hash ^ hash >> 32), 1u);
    }
    return guid;
}

bool AssetGuid::HasZeroWord() const
{
    return std::ranges::find(Words, 0u) != Words.end();
}

std::string AssetGuid::ToString() const
{
    // The first three groups are little-endian numbers; the rest are the last eight bytes in their order.
    const uint32_t third = __builtin_bswap32(Words[2]);
    return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:04x}{:08x}", Words[0], Words[1] & 0xffff, Words[1] >> 16,
        third >> 16, third & 0xffff, __builtin_bswap32(Words[3]));
}

} // namespace Vornet
