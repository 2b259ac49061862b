#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

#include <algorithm>
#include <bit>
#include <type_traits>

/// What the writer and the reader agree on; docs/saving.md gives the rules in words.
namespace Vornet::Wire {

static_assert(std::endian::native == std::endian::little, "Numbers are copied as they lie in memory");

constexpr std::uint8_t AbsentRecord = 255;
constexpr std::int32_t NullLength = -1;

template <class T>
concept Scalar = std::is_arithmetic_v<T> || std::is_enum_v<T>;

template <class T>
concept RawRecord = T::IsRaw;

template <class T>
concept CountedRecord = Platform::HasFields<T> && !RawRecord<T>;

template <class T>
concept FixedSize = Scalar<T> || RawRecord<T>;

/// A pair of a map whose key and value are both of fixed size is stored as an image.
template <class K, class V> struct RawEntry {
    static constexpr bool IsRaw = true;

    K Key{};
    V Value{};

    template <class F> void Fields(F& f) { FIELDS(f, Key, Value); }
};

struct Extent {
    size_t Size = 0;
    size_t Alignment = 1;
};

constexpr size_t PaddingAt(size_t offset, size_t alignment)
{
    return (alignment - offset % alignment) % alignment;
}

/// Comes from the list of fields, never from this compiler's own layout.
template <FixedSize T> Extent ExtentOf()
{
    if constexpr (Scalar<T>) {
        return {sizeof(T), sizeof(T)};
    } else {
        static const Extent measured = [] {
            Extent extent;
            auto add = [&]<class Member>(const char*, Member&) {
                const Extent member = ExtentOf<Member>();
                extent.Size += PaddingAt(extent.Size, member.Alignment) + member.Size;
                extent.Alignment = std::max(extent.Alignment, member.Alignment);
            };
            T().Fields(add);
            extent.Size += PaddingAt(extent.Size, extent.Alignment);
            return extent;
        }();
        return measured;
    }
}

/// Walks a raw record's image: `visit(member)` for each member, `pad(byteCount)` for the gaps before and after them.
template <RawRecord T> void WalkImage(T& record, auto visit, auto pad)
{
    size_t offset = 0;
    auto place = [&]<class Member>(const char*, Member& member) {
        const Extent extent = ExtentOf<Member>();
        const size_t padding = PaddingAt(offset, extent.Alignment);
        pad(padding);
        visit(member);
        offset += padding + extent.Size;
    };
    record.Fields(place);
    pad(ExtentOf<T>().Size - offset);
}

template <CountedRecord T> std::uint8_t MemberCount(const T& record)
{
    std::uint8_t count = 0;
    auto add = [&](const char*, const auto&) { ++count; };
    Platform::ReadFields(record, add);
    return count;
}

} // namespace Vornet::Wire
