/*
 * Supplies the checked steps under the reader's templates. Bytes leave `_rest` only through
 * `Take`, which tests the size first, so input that ends early throws instead of being read past
 * its end.
 */
#include "records/codec/RecordReader.h"

namespace Vornet {

void RecordReader::Require(std::uint64_t size) const
{
    if (size > _rest.size())
        throw RecordFormatError(
            Platform::Fill("The data ends too early: {0} bytes needed, {1} left", size, _rest.size()));
}

Platform::ByteView RecordReader::Take(std::uint64_t size)
{
    Require(size);
    const Platform::ByteView taken = _rest.first(size);
    _rest = _rest.subspan(size);
    return taken;
}

std::optional<int> RecordReader::ReadCount(size_t leastElementSize)
{
    const auto count = Next<std::int32_t>();
    if (count == Wire::NullLength)
        return std::nullopt;
    if (count < 0)
        throw RecordFormatError(Platform::Fill("A collection of {0} elements", count));
    // Multiplied in 64 bits, so a huge count can't wrap around to a small size.
    Require(static_cast<std::uint64_t>(count) * leastElementSize);
    return count;
}

std::optional<std::string> RecordReader::ReadText()
{
    const auto length = Next<std::int32_t>();
    if (length == Wire::NullLength)
        return std::nullopt;

    // A negative length is the complement of a UTF-8 byte count: -6 stands for 5 bytes.
    if (length < 0) {
        Next<std::int32_t>(); // the length in UTF-16 units, of no use to a reader that keeps UTF-8
        return Platform::RepairUtf8(Platform::AsText(Take(~length)));
    }

    // A positive length counts UTF-16 units: 3 units take 6 bytes. Taking them first keeps a false
    // length from allocating the string.
    const Platform::ByteView bytes = Take(static_cast<std::uint64_t>(length) * sizeof(char16_t));
    std::u16string units(length, u'\0');
    std::ranges::copy(bytes, reinterpret_cast<std::uint8_t*>(units.data()));
    return Platform::FromUtf16(units);
}

void RecordReader::Read(RecordText& text)
{
    if (auto read = ReadText())
        text = std::move(*read);
}

} // namespace Vornet
