/*
 * Decodes values from the front of a byte buffer, each read moving a shared position forward.
 * Everything goes through Take, which checks the length in Peek before it moves.
 */
#include "config/format/TableByteReader.h"

#include <algorithm>
#include <bit>

namespace cfg {

bool TableByteReader::ReadBool()
{
    return Take(1)[0] != 0;
}

int TableByteReader::ReadInt()
{
    // In the widest form, the bits that the first byte has left fall off the top.
    return static_cast<int>(ReadCompact(sizeof(std::int32_t)));
}

std::int64_t TableByteReader::ReadLong()
{
    return static_cast<std::int64_t>(ReadCompact(sizeof(std::int64_t)));
}

float TableByteReader::ReadFloat()
{
    const Platform::ByteView bytes = Take(4);
    // The low byte comes first, unlike in whole numbers. The unsigned last byte makes the whole
    // expression 32 unsigned bits.
    return std::bit_cast<float>(bytes[0] | bytes[1] << 8 | bytes[2] << 16 | std::uint32_t{bytes[3]} << 24);
}

std::string TableByteReader::ReadString()
{
    const int length = ReadSize();
    // A zero or negative length gives an empty string.
    return length < 1 ? std::string() : Platform::RepairUtf8(Platform::AsText(Take(length)));
}

Platform::ByteView TableByteReader::Peek(std::size_t count) const
{
    if (count > _bytes.size() - _position)
        throw TableFormatError("the data ends early");
    return Platform::ByteView(_bytes).subspan(_position, count);
}

Platform::ByteView TableByteReader::Take(std::size_t count)
{
    const Platform::ByteView bytes = Peek(count);
    _position += count;
    return bytes;
}

std::uint64_t TableByteReader::ReadCompact(int widestTail)
{
    // Peek leaves the position alone, so a number with a cut-off tail throws while still unread.
    // Bytes 0x81 0x2C: one leading one, head 1, then 1 << 8 | 0x2C = 300.
    const int tail = std::min(std::countl_one(Peek(1)[0]), widestTail);
    const Platform::ByteView bytes = Take(1 + tail);
    std::uint64_t value = bytes[0] & (0x7F >> tail);
    for (const std::uint8_t byte : bytes.subspan(1))
        value = value << 8 | byte;
    return value;
}

} // namespace cfg
