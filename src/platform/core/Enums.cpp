/*
 * Parses the text of an enumeration's declaration into names and values, then translates between
 * the two. The entries are filled once by the constructor and searched in order of declaration.
 */
#include "platform/core/Enums.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <stdexcept>

namespace Platform {
namespace {

std::string_view Trim(std::string_view text)
{
    // Takes unsigned char because `std::isspace` is undefined for negative values.
    const auto isSpace = [](unsigned char c) { return std::isspace(c) != 0; };
    while (!text.empty() && isSpace(text.front()))
        text.remove_prefix(1);
    while (!text.empty() && isSpace(text.back()))
        text.remove_suffix(1);
    return text;
}

std::optional<long long> ParseWhole(std::string_view text)
{
    long long value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be digits, with an optional minus: "12x" gives none rather than 12.
    if (error != std::errc() || end != text.data() + text.size())
        return std::nullopt;
    return value;
}

bool SameIgnoringCase(std::string_view a, std::string_view b)
{
    return std::ranges::equal(
        a, b, {}, [](unsigned char c) { return std::tolower(c); }, [](unsigned char c) { return std::tolower(c); });
}

} // namespace

EnumNames::EnumNames(std::string_view enumerators)
{
    // Counts as the language does: "Standard, Few = 3, Plenty" gives 0, 3 and 4.
    long long next = 0;
    while (!enumerators.empty()) {
        const size_t comma = enumerators.find(',');
        std::string_view item = Trim(enumerators.substr(0, comma));
        enumerators = comma == std::string_view::npos ? std::string_view() : enumerators.substr(comma + 1);
        // A comma after the last enumerator leaves an empty item, which takes no value.
        if (item.empty())
            continue;
        if (const size_t equals = item.find('='); equals != std::string_view::npos) {
            const auto value = ParseWhole(Trim(item.substr(equals + 1)));
            if (!value)
                throw std::logic_error("NAMED_ENUM takes plain decimal values: " + std::string(item));
            next = *value;
            item = Trim(item.substr(0, equals));
        }
        _entries.push_back({std::string(item), next++});
    }
}

const std::string* EnumNames::NameOf(long long value) const
{
    // Where enumerators share a value, the first one declared gives the name.
    const auto found = std::ranges::find(_entries, value, &Entry::Value);
    return found == _entries.end() ? nullptr : &found->Name;
}

std::optional<long long> EnumNames::ValueOf(std::string_view name) const
{
    for (const Entry& entry : _entries)
        if (SameIgnoringCase(entry.Name, name))
            return entry.Value;
    // A number is accepted even if no enumerator has it, so callers that need a declared value
    // must check for that themselves.
    return ParseWhole(name);
}

} // namespace Platform
