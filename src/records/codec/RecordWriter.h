/*
 * Turns a record into bytes through overloads of `Write` that call each other down to scalars and
 * text bytes. Neither names nor types are stored, so each overload must match its counterpart in
 * `RecordReader`.
 */
#pragma once

#include "platform/core/Text.h"
#include "records/codec/WireLayout.h"

namespace Vornet {

/// Encodes records from their lists of fields.
class RecordWriter {
public:
    template <class T> static Platform::Bytes Encode(const T& value)
    {
        RecordWriter writer;
        writer.Write(value);
        return std::move(writer._bytes);
    }

private:
    void Append(Platform::ByteView bytes) { _bytes.insert(_bytes.end(), bytes.begin(), bytes.end()); }

    // The argument's type sets the width on the wire, hence the explicit `std::int32_t` for
    // lengths.
    template <Wire::Scalar T> void Write(T value)
    {
        Append({reinterpret_cast<const std::uint8_t*>(&value), sizeof value});
    }

    // Taken by value because `WalkImage` calls `Fields`, which needs a record that isn't const.
    // Gaps are filled with zeros: a bool before an int is followed by three.
    template <Wire::RawRecord T> void Write(T record)
    {
        Wire::WalkImage(
            record, [&](const auto& member) { Write(member); },
            [&](size_t padding) { _bytes.resize(_bytes.size() + padding); });
    }

    template <Wire::CountedRecord T> void Write(const T& record)
    {
        Write(Wire::MemberCount(record));
        auto write = [&](const char*, const auto& member) { Write(member); };
        Platform::ReadFields(record, write);
    }

    template <class Collection> void Write(const Nullable<Collection>& values)
    {
        // Null is stored as -1 and an empty collection as 0, so the two stay distinct.
        if (values.IsNull())
            Write(Wire::NullLength);
        else
            WriteAll(static_cast<const Collection&>(values));
    }

    void Write(const std::string& text) { WriteAll(text); }

    template <class K, class V> void Write(const std::pair<const K, V>& entry)
    {
        // The reader's `NextEntry` makes the same choice. As an image, a one-byte key with a
        // four-byte value takes 8 bytes, not 5.
        if constexpr (Wire::FixedSize<V>) {
            Write(Wire::RawEntry<K, V>{entry.first, entry.second});
        } else {
            Write(entry.first);
            Write(entry.second);
        }
    }

    template <class Collection> void WriteAll(const Collection& values)
    {
        Write(static_cast<std::int32_t>(values.size()));
        for (const auto& value : values)
            Write(value);
    }

    void WriteAll(const std::string& text)
    {
        // Empty text needs its own case: the complement of 0 is -1, which means null.
        if (text.empty())
            return Write(std::int32_t{0});
        Write(~static_cast<std::int32_t>(text.size()));
        Write(std::int32_t{Platform::Utf16Length(text)});
        Append(Platform::AsBytes(text));
    }

    Platform::Bytes _bytes;
};

} // namespace Vornet
