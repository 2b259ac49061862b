#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace Vornet {

/// A stream of bits in 32-bit chunks, lowest bit first.
class BitBuffer {
public:
    /// The value must fit in `numBits`.
    BitBuffer& Add(int numBits, uint32_t value);
    uint32_t Read(int numBits);
    uint32_t Peek(int numBits) const;

    /// Seven bits a byte, the eighth saying that another follows.
    BitBuffer& AddUInt(uint32_t value);
    uint32_t ReadUInt();

    /// The highest set bit of the last byte counts as the stream's end marker.
    void FromArray(std::span<const uint8_t> bytes);
    std::vector<uint8_t> ToArray() const;
    std::string ToString() const;

    int ReadPosition() const { return _readPosition; }
    int NextPosition() const { return _nextPosition; }

    static int FindHighestBitPosition(uint8_t byte);

private:
    uint64_t ChunkAt(size_t index) const { return index < _chunks.size() ? _chunks[index] : 0; }

    int _readPosition = 0;
    int _nextPosition = 0;
    std::vector<uint32_t> _chunks;
};

} // namespace Vornet
