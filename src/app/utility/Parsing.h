#pragma once

#include <algorithm>
#include <cctype>
#include <charconv>
#include <optional>
#include <string_view>

namespace AppLogic {

/// None unless the whole text is a decimal number that fits the type.
template <class Number> std::optional<Number> ParseNumber(std::string_view text)
{
    Number number{};
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && stop == end ? std::optional(number) : std::nullopt;
}

inline bool EqualsIgnoringCase(std::string_view text, std::string_view lowerCase)
{
    return std::ranges::equal(text, lowerCase, [](unsigned char a, char b) { return std::tolower(a) == b; });
}

/// "True" or "False", in any letter case.
inline std::optional<bool> ParseBool(std::string_view text)
{
    if (EqualsIgnoringCase(text, "true"))
        return true;
    return EqualsIgnoringCase(text, "false") ? std::optional(false) : std::nullopt;
}

} // namespace AppLogic
