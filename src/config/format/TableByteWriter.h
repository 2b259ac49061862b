/*
 * Collects encoded values in one growing buffer, which Bytes then exposes by reference, valid
 * while the writer lives.
 */
#pragma once

#include "platform/core/Text.h"

namespace cfg {

/// Encodes what TableByteReader decodes, each number in its shortest form.
class TableByteWriter {
public:
    void WriteBool(bool value) { _bytes.push_back(value); }
    // Going through 32 unsigned bits stops a negative number from widening to 64: -1 becomes 0xF0
    // and four 0xFF bytes.
    void WriteInt(int value) { WriteCompact(static_cast<std::uint32_t>(value), sizeof value); }
    void WriteSize(std::size_t size) { WriteInt(static_cast<int>(size)); }
    void WriteLong(std::int64_t value) { WriteCompact(static_cast<std::uint64_t>(value), sizeof value); }
    void WriteFloat(float value);
    void WriteString(std::string_view text);

    const Platform::Bytes& Bytes() const { return _bytes; }

private:
    void WriteCompact(std::uint64_t value, int widestTail);

    Platform::Bytes _bytes;
};

} // namespace cfg
