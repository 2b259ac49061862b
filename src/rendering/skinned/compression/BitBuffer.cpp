/*
 * Writes and reads numbers of any width up to 32 bits in one run of bits. Writing moves
 * `_nextPosition` and reading moves `_readPosition`, independently of each other.
 */
#include "rendering/skinned/compression/BitBuffer.h"

#include <algorithm>
#include <bit>

namespace Vornet {

namespace {

constexpr uint32_t GroupBits = 0x7F;
constexpr uint32_t MoreFollows = 0x80;

constexpr uint64_t LowBits(int count)
{
    return (uint64_t{1} << count) - 1;
}

} // namespace

BitBuffer& BitBuffer::Add(int numBits, uint32_t value)
{
    const size_t index = _nextPosition / 32;
    const int used = _nextPosition % 32;
    _chunks.resize(std::max(_chunks.size(), index + 2));

    // Two chunks are handled as one 64-bit value, since a number may cross the border. Adding 8
    // bits of 0xAB at position 28 puts B into the top of chunk 0 and A into the bottom of chunk 1.
    const uint64_t pair = (_chunks[index] & LowBits(used)) | (uint64_t{value} << used);
    _chunks[index] = static_cast<uint32_t>(pair);
    _chunks[index + 1] = static_cast<uint32_t>(pair >> 32);
    _nextPosition += numBits;
    return *this;
}

uint32_t BitBuffer::Read(int numBits)
{
    const uint32_t value = Peek(numBits);
    _readPosition += numBits;
    return value;
}

uint32_t BitBuffer::Peek(int numBits) const
{
    const size_t index = _readPosition / 32;
    const uint64_t pair = ChunkAt(index) | (ChunkAt(index + 1) << 32);
    return static_cast<uint32_t>((pair >> (_readPosition % 32)) & LowBits(numBits));
}

BitBuffer& BitBuffer::AddUInt(uint32_t value)
{
    // 300 becomes the bytes 0xAC, 0x02. Testing at the end lets 0 still take one byte.
    do {
        const uint32_t group = value & GroupBits;
        value >>= 7;
        Add(8, value != 0 ? group | MoreFollows : group);
    } while (value != 0);
    return *this;
}

uint32_t BitBuffer::ReadUInt()
{
    uint32_t result = 0;
    // Past the end, reads give zeros, which have no follow bit, so the loop ends even on truncated
    // data.
    for (int shift = 0;; shift = (shift + 7) % 32) {
        const uint32_t byte = Read(8);
        result |= (byte & GroupBits) << shift;
        if (!(byte & MoreFollows))
            return result;
    }
}

void BitBuffer::FromArray(std::span<const uint8_t> bytes)
{
    _chunks.assign(bytes.size() / 4 + 1, 0);
    for (size_t i = 0; i < bytes.size(); ++i)
        _chunks[i / 4] |= uint32_t{bytes[i]} << (i % 4 * 8);

    const int lastByte = static_cast<int>(bytes.size()) - 1;
    // Two bytes ending in 0x05 give 8 + 3 - 1 = 10, the marker's own position, where the next
    // `Add` writes.
    _nextPosition = bytes.empty() ? 0 : std::max(0, lastByte * 8 + FindHighestBitPosition(bytes.back()) - 1);
    _readPosition = 0;
}

std::vector<uint8_t> BitBuffer::ToArray() const
{
    std::vector<uint8_t> bytes((_nextPosition + 7) / 8);
    for (size_t i = 0; i < bytes.size(); ++i)
        bytes[i] = static_cast<uint8_t>(_chunks[i / 4] >> (i % 4 * 8));
    return bytes;
}

std::string BitBuffer::ToString() const
{
    std::string text;
    for (size_t bit = _chunks.size() * 32; bit-- > 0;) {
        text += (_chunks[bit / 32] >> (bit % 32)) & 1 ? '1' : '0';
        if (bit % 8 == 0)
            text += ' ';
    }
    return text;
}

// Counts from 1, so 0x05 gives 3; a zero byte gives 0.
int BitBuffer::FindHighestBitPosition(uint8_t byte)
{
    return std::bit_width(byte);
}

} // namespace Vornet
