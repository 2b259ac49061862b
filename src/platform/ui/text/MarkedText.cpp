/*
 * Turns a text into characters and, at the same indices, the colour and size that hold for each.
 * Read tries a tag at each position; a known one changes the stacks of open colours and sizes, and
 * each character copies their tops. The two stacks are independent, so colour and size tags may
 * overlap without nesting.
 */
#include "platform/ui/text/MarkedText.h"

#include "platform/core/Text.h"

#include <charconv>

namespace Platform {

namespace {

constexpr float LargestSize = 1000;

template <class Number, class... Base> std::optional<Number> ReadWhole(std::string_view text, Base... base)
{
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, base...);
    // The number must take up the whole text: "12px" is refused, not read as 12.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

std::optional<Colour> ReadHexColour(std::string_view digits)
{
    const auto number = digits.size() == 6 || digits.size() == 8 ? ReadWhole<uint32_t>(digits, 16) : std::nullopt;
    if (!number)
        return std::nullopt;
    // Six digits get a full alpha: FF8000 becomes FF8000FF, so red is 1, green 128 / 255, blue 0
    // and alpha 1.
    const uint32_t rgba = digits.size() == 6 ? *number << 8 | 0xFF : *number;
    const auto channel = [rgba](int shift) { return static_cast<float>(rgba >> shift & 0xFF) / 255; };
    return Colour{channel(24), channel(16), channel(8), channel(0)};
}

template <class T> bool Open(std::vector<std::optional<T>>& open, const std::optional<T>& value)
{
    if (value)
        open.push_back(value);
    return value.has_value();
}

template <class T> bool Close(std::vector<T>& open)
{
    // The lowest entry stands for "no tag" and must stay, as Read takes the last one unchecked. An
    // end tag too many is swallowed without effect.
    if (open.size() > 1)
        open.pop_back();
    return true;
}

} // namespace

void MarkedText::Read(std::string_view text, bool hasTags)
{
    _characters.clear();
    _marks.clear();
    _openColours.assign(1, std::nullopt);
    _openSizes.assign(1, std::nullopt);

    while (!text.empty()) {
        if (hasTags && TakeTag(text))
            continue;
        char32_t character = TakeCodePoint(text);
        // The backslash is already taken here, so only the n is left to remove. With tags off both
        // show.
        if (character == U'\\' && text.starts_with('n') && hasTags) {
            character = U'\n';
            text.remove_prefix(1);
        }
        // Drops tabs and carriage returns among others, so a carriage return with a line feed
        // makes one break.
        if (character < U' ' && character != U'\n')
            continue;
        _characters.push_back(character);
        _marks.push_back({_openColours.back(), _openSizes.back()});
    }
}

bool MarkedText::TakeTag(std::string_view& text)
{
    const size_t end = text.starts_with('<') ? text.find('>') : text.npos;
    // On failure nothing is removed, and Read takes the "<" alone as a character. In "<b<size=20>"
    // the size tag is therefore still found afterwards.
    if (end == text.npos || !Apply(text.substr(1, end - 1)))
        return false;
    text.remove_prefix(end + 1);
    return true;
}

bool MarkedText::Apply(std::string_view tag)
{
    constexpr std::string_view colourTag = "color=#";
    constexpr std::string_view sizeTag = "size=";
    if (tag == "/color")
        return Close(_openColours);
    if (tag == "/size")
        return Close(_openSizes);
    if (tag.starts_with(colourTag))
        return Open(_openColours, ReadHexColour(tag.substr(colourTag.size())));
    const auto size = tag.starts_with(sizeTag) ? ReadWhole<float>(tag.substr(sizeTag.size())) : std::nullopt;
    // An empty optional compares as less than 0 and so fails here, as does a NaN; infinity fails
    // at the upper limit.
    return size > 0.0f && size <= LargestSize && Open(_openSizes, size);
}

} // namespace Platform
