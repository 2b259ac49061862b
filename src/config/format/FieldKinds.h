#pragma once

#include "config/ConfigBean.h"
#include "platform/core/Fields.h"
#include "platform/core/OrderedMap.h"

#include <optional>
#include <string>

/// The kinds of field that rows are made of. A field that names rows of another table is listed together with the
/// companion that points at them: `f("LuggageId", LuggageId, LuggageId_Ref)`.
namespace cfg {

template <class T, template <class...> class Template> inline constexpr bool IsInstance = false;
template <template <class...> class Template, class... Arguments>
inline constexpr bool IsInstance<Template<Arguments...>, Template> = true;

template <class T>
concept ListField = IsInstance<T, std::vector>;
template <class T>
concept MapField = IsInstance<T, Platform::OrderedMap>;
template <class T>
concept OptionalField = IsInstance<T, std::optional>;
template <class T>
concept FamilyField = IsInstance<T, std::shared_ptr>;
template <class T>
concept OptionalFamilyField = IsInstance<T, NoneOrOneOf>;

/// Calls `use` with the record that a table stores as one row.
template <class Stored, class Use> void WithRow(const Stored& stored, Use&& use)
{
    if constexpr (FamilyField<Stored>)
        WithMember(*stored, use);
    else
        use(stored);
}

/// Calls `use(name, value, companion...)` for each field of a record.
template <class Record, class Use> void ForEachField(const Record& record, Use&& use)
{
    Platform::ReadFields(record, use);
}

/// One step down into a value: the fields of a record go to `useField`, whatever else it holds to `usePart`.
template <class T, class UseField, class UsePart>
void ForEachPart(const T& value, UseField& useField, UsePart&& usePart)
{
    if constexpr (OptionalField<T> || OptionalFamilyField<T> || FamilyField<T>) {
        if (value)
            usePart(*value);
    } else if constexpr (ListField<T>) {
        for (const auto& element : value)
            usePart(element);
    } else if constexpr (MapField<T>) {
        for (const auto& [key, element] : value)
            usePart(element);
    } else if constexpr (std::is_abstract_v<T>) {
        WithMember(value, usePart);
    } else if constexpr (Platform::HasFields<T>) {
        ForEachField(value, useField);
    }
}

} // namespace cfg
