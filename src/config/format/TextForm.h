#pragma once

#include "config/format/FieldKinds.h"
#include "platform/core/Text.h"
#include "platform/core/TypeName.h"

namespace cfg {

/// How a field is labelled in the text form: some records lower the first letter.
std::string LabelOf(std::string_view recordName, std::string_view fieldName);

/// A record or a field as developers read it: "{ SimLevelId:1,TargetScore:500,}".
template <class T> std::string TextOf(const T& value)
{
    std::string text;
    if constexpr (OptionalField<T> || OptionalFamilyField<T> || FamilyField<T>) {
        return value ? TextOf(*value) : text;
    } else if constexpr (ListField<T>) {
        for (std::size_t i = 0; i < value.size(); ++i)
            text += (i > 0 ? "," : "") + TextOf(value[i]);
        return "[" + text + "]";
    } else if constexpr (MapField<T>) {
        for (const auto& [key, element] : value)
            text += TextOf(key) + ":" + TextOf(element) + ",";
        return "{" + text + "}";
    } else if constexpr (std::is_abstract_v<T>) {
        WithMember(value, [&](const auto& member) { text = TextOf(member); });
        return text;
    } else if constexpr (Platform::HasFields<T>) {
        ForEachField(value, [&](const char* name, const auto& field, auto&...) {
            text += LabelOf(Platform::TypeName<T>(), name) + ":" + TextOf(field) + ",";
        });
        return "{ " + text + "}";
    } else {
        return Platform::Fill("{0}", value);
    }
}

} // namespace cfg
