#pragma once

#include "platform/core/TypeName.h"
#include "records/codec/RecordCodec.h"
#include "records/codec/WireLayout.h"

#include <cstring>

namespace Vornet {

/// Decodes records from their lists of fields. The bytes are foreign: nothing is read unchecked, and nothing is
/// allocated for a count that the bytes left can't honour. Throws `RecordFormatError`.
class RecordReader {
public:
    explicit RecordReader(Platform::ByteView bytes) : _rest(bytes) { }

    template <class T> T Next()
    {
        T value{};
        Read(value);
        return value;
    }

    bool IsAtEnd() const { return _rest.empty(); }

private:
    void Require(std::uint64_t size) const;
    Platform::ByteView Take(std::uint64_t size);
    /// None for a null collection.
    std::optional<int> ReadCount(size_t leastElementSize);
    std::optional<std::string> ReadText();

    template <class T> static size_t LeastSizeOf()
    {
        if constexpr (Wire::FixedSize<T>)
            return Wire::ExtentOf<T>().Size;
        return 1;
    }

    template <class K, class V> static size_t LeastEntrySizeOf()
    {
        if constexpr (Wire::FixedSize<V>)
            return LeastSizeOf<Wire::RawEntry<K, V>>();
        return sizeof(K) + LeastSizeOf<V>();
    }

    void Read(bool& value) { value = Take(1)[0] != 0; }
    void Read(std::string& text) { text = ReadText().value_or(""); }
    void Read(RecordText& text);

    // Any number is a sound value of an enumeration with a fixed underlying type; its owner decides what it means.
    template <Wire::Scalar T> void Read(T& value) { std::memcpy(&value, Take(sizeof value).data(), sizeof value); }

    template <Wire::RawRecord T> void Read(T& record)
    {
        Wire::WalkImage(record, [&](auto& member) { Read(member); }, [&](size_t padding) { Take(padding); });
    }

    template <Wire::CountedRecord T> void Read(T& record)
    {
        int left = Next<std::uint8_t>();
        if (left == Wire::AbsentRecord)
            return;
        if (left == 0) // no writer leaves all members out, but a file system fills what it has lost with zeros
            throw RecordFormatError(Platform::Fill("{0} has no members", Platform::TypeName<T>()));
        if (const int known = Wire::MemberCount(record); left > known)
            throw RecordFormatError(
                Platform::Fill("{0} has {1} members, found {2}", Platform::TypeName<T>(), known, left));

        auto read = [&](const char*, auto& member) {
            if (left-- > 0)
                Read(member);
        };
        record.Fields(read);
    }

    template <class Collection> void Read(Nullable<Collection>& values)
    {
        using Element = Collection::value_type;
        const auto count = ReadCount(LeastSizeOf<Element>());
        if (!count)
            return;
        values = Collection();
        for (int index = 0; index < *count; ++index)
            values.insert(values.end(), Next<Element>());
    }

    template <class V, class K> void Read(RecordMap<V, K>& values)
    {
        const auto count = ReadCount(LeastEntrySizeOf<K, V>());
        if (!count)
            return;
        values = std::map<K, V>();
        for (int index = 0; index < *count; ++index) {
            if (!values.insert(NextEntry<K, V>()).second)
                throw RecordFormatError("A key of a map repeats");
        }
    }

    template <class K, class V> std::pair<K, V> NextEntry()
    {
        if constexpr (Wire::FixedSize<V>) {
            const auto entry = Next<Wire::RawEntry<K, V>>();
            return {entry.Key, entry.Value};
        } else {
            return {Next<K>(), Next<V>()};
        }
    }

    Platform::ByteView _rest;
};

} // namespace Vornet
