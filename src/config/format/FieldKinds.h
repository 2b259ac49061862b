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

} // namespace cfg
