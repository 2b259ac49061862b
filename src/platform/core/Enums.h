#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Platform {

/// The names of one enumeration, in order of declaration.
class EnumNames {
public:
    struct Entry {
        std::string Name;
        long long Value;
    };

    /// Takes the enumerators as they were written: "Standard, Few = 3, Plenty".
    explicit EnumNames(std::string_view enumerators);

    const std::vector<Entry>& Entries() const { return _entries; }
    const std::string* NameOf(long long value) const;
    std::optional<long long> ValueOf(std::string_view name) const; // ignores case

private:
    std::vector<Entry> _entries;
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) { NamesOf(value); };

/// The enumerator's name; a value without one prints as its number.
template <NamedEnum E> std::string ToString(E value)
{
    const auto number = static_cast<long long>(value);
    const std::string* name = NamesOf(value).NameOf(number);
    return name ? *name : std::to_string(number);
}

/// False for a number from outside that names no enumerator.
template <NamedEnum E> bool IsDeclared(E value)
{
    return NamesOf(value).NameOf(static_cast<long long>(value)) != nullptr;
}

/// Reads an enumerator's name, whatever its case, or a whole number.
template <NamedEnum E> std::optional<E> ParseEnum(std::string_view text)
{
    const auto value = NamesOf(E{}).ValueOf(text);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

/// Every declared value, in order of declaration.
template <NamedEnum E> std::vector<E> ValuesOf()
{
    std::vector<E> values;
    for (const auto& entry : NamesOf(E{}).Entries())
        values.push_back(static_cast<E>(entry.Value));
    return values;
}

} // namespace Platform

/// Declares an enumeration together with its names: NAMED_ENUM(Quality, int, Normal = 100, Rare = 200);
#define NAMED_ENUM(Type, Underlying, ...)                                                                              \
    enum class Type : Underlying { __VA_ARGS__ };                                                                      \
    inline const ::Platform::EnumNames& NamesOf(Type)                                                                  \
    {                                                                                                                  \
        static const ::Platform::EnumNames names(#__VA_ARGS__);                                                        \
        return names;                                                                                                  \
    }                                                                                                                  \
    static_assert(true)
