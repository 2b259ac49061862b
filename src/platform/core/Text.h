#pragma once

#include "platform/core/Enums.h"

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Platform {

using Bytes = std::vector<std::uint8_t>;
using ByteView = std::span<const std::uint8_t>;

inline ByteView AsBytes(std::string_view text)
{
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

inline std::string_view AsText(ByteView bytes)
{
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

/// What `Fill` puts in a gap: a text, a number, a truth value or an enumerator.
class FillArgument {
public:
    FillArgument(std::convertible_to<std::string_view> auto const& text) : _text(std::string_view(text)) { }
    FillArgument(NamedEnum auto value) : _text(ToString(value)) { }
    FillArgument(std::same_as<bool> auto value) : _text(value ? "True" : "False") { }
    template <std::integral Whole>
        requires(!std::same_as<Whole, bool>)
    FillArgument(Whole value) : _kind(Kind::Whole), _whole(static_cast<std::int64_t>(value))
    {
    }
    FillArgument(float value) : _kind(Kind::Float), _real(value) { }
    FillArgument(double value) : _kind(Kind::Double), _real(value) { }

    std::string Format(std::string_view numberFormat) const;

private:
    enum class Kind { Text, Whole, Float, Double };

    Kind _kind = Kind::Text;
    std::string _text;
    std::int64_t _whole = 0;
    double _real = 0;
};

std::string FillFrom(std::string_view pattern, std::span<const FillArgument> arguments);

/// Fill("{0} of {1:N0}", "12", 5000) gives "12 of 5,000"; the formats are those of `FormatNumber`. One pass; "{{" and
/// "}}" are single braces; a gap without an argument stays as it stands. Never throws, as patterns are translated
/// texts.
template <class... Arguments> std::string Fill(std::string_view pattern, const Arguments&... arguments)
{
    const std::initializer_list<FillArgument> list{FillArgument(arguments)...};
    return FillFrom(pattern, list);
}

/// Takes the first character off a text that isn't empty. Malformed bytes read as U+FFFD, here and below.
char32_t TakeCodePoint(std::string_view& utf8);
void AppendCodePoint(std::string& utf8, char32_t codePoint);
std::string RepairUtf8(std::string_view bytes);
std::string FromUtf16(std::u16string_view units);
int Utf16Length(std::string_view utf8);

/// Standard Base64: with padding, without line breaks.
std::string ToBase64(ByteView bytes);
/// None for anything that `ToBase64` wouldn't have written.
std::optional<Bytes> FromBase64(std::string_view text);

} // namespace Platform
