/*
 * Turns rows in memory into the bytes of a table file, by recursion over the type of each value.
 * WriteRows passes the whole vector to WriteValue as a list, so the file starts with the row
 * count. Records add no names or tags, so the order in which Fields lists the members is the file
 * format.
 */
#pragma once

#include "config/format/FieldKinds.h"
#include "config/format/TableByteWriter.h"

namespace cfg {

/// Writes a value the way RowReader reads it.
template <class T> void WriteValue(TableByteWriter& out, const T& value)
{
    if constexpr (std::is_same_v<T, bool>) {
        out.WriteBool(value);
    } else if constexpr (std::is_same_v<T, int> || std::is_enum_v<T>) {
        out.WriteInt(static_cast<int>(value));
    } else if constexpr (std::is_same_v<T, std::int64_t>) {
        out.WriteLong(value);
    } else if constexpr (std::is_same_v<T, float>) {
        out.WriteFloat(value);
    } else if constexpr (std::is_same_v<T, std::string>) {
        out.WriteString(value);
    } else if constexpr (OptionalField<T> || OptionalFamilyField<T>) {
        out.WriteBool(static_cast<bool>(value));
        if (value)
            WriteValue(out, *value);
    } else if constexpr (ListField<T>) {
        out.WriteSize(value.size());
        for (const auto& element : value)
            WriteValue(out, element);
    } else if constexpr (MapField<T>) {
        out.WriteSize(value.size());
        for (const auto& [key, element] : value) {
            out.WriteInt(key);
            WriteValue(out, element);
        }
    } else if constexpr (FamilyField<T>) {
        // No presence byte here, unlike an optional, so the value must hold a member.
        WriteValue(out, *value);
    } else if constexpr (std::is_abstract_v<T>) {
        out.WriteInt(value.GetTypeId());
        WithMember(value, [&](const auto& member) { WriteValue(out, member); });
    } else {
        // The trailing pack swallows the `_Ref` pointer passed beside an id, so the id alone is
        // written.
        ForEachField(value, [&](const char*, const auto& field, auto&...) { WriteValue(out, field); });
    }
}

/// The file of a table with these rows.
template <class Stored> Platform::Bytes WriteRows(const std::vector<Stored>& rows)
{
    TableByteWriter out;
    WriteValue(out, rows);
    return out.Bytes();
}

} // namespace cfg
