#pragma once

#include "platform/core/Text.h"

#include <stdexcept>

namespace cfg {

/// A table file is damaged.
struct TableFormatError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Decodes one table file, front to back. A value that doesn't fit throws TableFormatError and isn't consumed.
///
/// Whole numbers are compact: the leading ones of the first byte count the bytes that follow, most significant first.
class TableByteReader {
public:
    explicit TableByteReader(Platform::Bytes bytes) : _bytes(std::move(bytes)) { }

    bool ReadBool();
    int ReadInt();
    int ReadSize() { return ReadInt(); }
    std::int64_t ReadLong();
    float ReadFloat();
    std::string ReadString();

    int Position() const { return static_cast<int>(_position); }
    int Remaining() const { return static_cast<int>(_bytes.size() - _position); }

private:
    Platform::ByteView Peek(std::size_t count) const;
    Platform::ByteView Take(std::size_t count);
    std::uint64_t ReadCompact(int widestTail);

    Platform::Bytes _bytes;
    std::size_t _position = 0;
};

} // namespace cfg
