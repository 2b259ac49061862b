/*
 * Appends floats, strings and compact whole numbers to the writer's buffer.
 */
#include "config/format/TableByteWriter.h"

#include <bit>

namespace cfg {

void TableByteWriter::WriteFloat(float value)
{
    const auto bits = std::bit_cast<std::uint32_t>(value);
    for (int shift = 0; shift < 32; shift += 8)
        _bytes.push_back(static_cast<std::uint8_t>(bits >> shift));
}

void TableByteWriter::WriteString(std::string_view text)
{
    WriteSize(text.size());
    _bytes.insert(_bytes.end(), text.begin(), text.end());
}

void TableByteWriter::WriteCompact(std::uint64_t value, int widestTail)
{
    int tail = 0;
    // Each added byte brings 7 more value bits: 300 needs 9, so the tail is 1 and the bytes are
    // 0x81 0x2C.
    while (tail < widestTail && value >> (7 * (tail + 1)) != 0)
        ++tail;

    // In the widest form the tail holds the whole value; for a long, shifting by 64 would be
    // undefined.
    const std::uint64_t headBits = tail < widestTail ? value >> (8 * tail) : 0;
    _bytes.push_back(static_cast<std::uint8_t>(0xFF00 >> tail | headBits));
    while (tail-- > 0)
        _bytes.push_back(static_cast<std::uint8_t>(value >> (8 * tail)));
}

} // namespace cfg
