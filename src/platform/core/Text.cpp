/*
 * Fills patterns and converts between UTF-8, UTF-16 and Base64. TakeCodePoint and AppendCodePoint
 * are the one decoder and the one encoder that the Unicode functions share. Malformed Unicode
 * becomes a replacement character and the work goes on, whereas malformed Base64 is refused as a
 * whole. A gap that can't be filled stays in the text as it was written.
 */
#include "platform/core/Text.h"

#include "platform/core/Numbers.h"

#include <algorithm>
#include <charconv>

namespace Platform {
namespace {

constexpr char32_t Replacement = 0xFFFD;
constexpr char32_t FirstOfTwoUnits = 0x10000;
constexpr std::string_view Base64Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

bool IsHighSurrogate(char32_t unit)
{
    return unit >= 0xD800 && unit <= 0xDBFF;
}

bool IsLowSurrogate(char32_t unit)
{
    return unit >= 0xDC00 && unit <= 0xDFFF;
}

/// The text for what stands between two braces: "1" or "1:N2".
std::optional<std::string> FillGap(std::string_view gap, std::span<const FillArgument> arguments)
{
    // "1:N2" gives index 1 and the rest ":N2". Whatever else follows the number, a space included,
    // makes the gap invalid.
    size_t index = 0;
    const auto [end, error] = std::from_chars(gap.data(), gap.data() + gap.size(), index);
    const std::string_view rest = gap.substr(end - gap.data());
    if (error != std::errc() || index >= arguments.size() || !(rest.empty() || rest.starts_with(':')))
        return std::nullopt;
    return arguments[index].Format(rest.empty() ? rest : rest.substr(1));
}

} // namespace

std::string FillArgument::Format(std::string_view numberFormat) const
{
    switch (_kind) {
    case Kind::Whole:
        return FormatNumber(_whole, numberFormat);
    case Kind::Float:
        // The cast picks the overload with 7 significant digits, so the digits a float doesn't
        // really have stay hidden.
        return FormatNumber(static_cast<float>(_real), numberFormat);
    case Kind::Double:
        return FormatNumber(_real, numberFormat);
    case Kind::Text:
        break;
    }
    return _text;
}

std::string FillFrom(std::string_view pattern, std::span<const FillArgument> arguments)
{
    std::string text;
    while (!pattern.empty()) {
        // In "{{0}}" the gap reads "{0", which isn't a number, so the escape branch below takes
        // the double brace and the result is "{0}".
        const size_t close = pattern[0] == '{' ? pattern.find('}') : std::string_view::npos;
        const auto filled =
            close != std::string_view::npos ? FillGap(pattern.substr(1, close - 1), arguments) : std::nullopt;
        if (filled) {
            // The filled text isn't scanned again, so braces inside an argument stay as they are.
            text += *filled;
            pattern.remove_prefix(close + 1);
        } else {
            text += pattern[0];
            pattern.remove_prefix(pattern.starts_with("{{") || pattern.starts_with("}}") ? 2 : 1);
        }
    }
    return text;
}

// Takes one character off the front of the text, which must not be empty. At least one byte goes
// each time, so loops over it come to an end.
char32_t TakeCodePoint(std::string_view& utf8)
{
    const auto lead = static_cast<std::uint8_t>(utf8.front());
    utf8.remove_prefix(1);
    if (lead < 0x80)
        return lead;
    // Below 0xC2 are continuation bytes and the leads of overlong pairs; above 0xF4 lies nothing
    // that Unicode defines.
    if (lead < 0xC2 || lead > 0xF4)
        return Replacement;

    // The second byte's range shuts out overlong forms, surrogates and what lies beyond U+10FFFF.
    int lowest = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
    int highest = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;
    int following = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : 1;
    // The more bytes follow, the fewer bits the lead carries: 5, 4 or 3. For E2 82 AC it gives 2,
    // and the loop makes that 0x82 and then 0x20AC.
    char32_t codePoint = lead & (0x3F >> following);
    for (; following > 0; --following) {
        // The end of the text reads as 0, which is below every range and so counts as a bad byte.
        const int next = utf8.empty() ? 0 : static_cast<std::uint8_t>(utf8.front());
        // The bad byte stays in the text, since it may begin the next character: E2 41 gives a
        // replacement and then "A".
        if (next < lowest || next > highest)
            return Replacement;
        codePoint = codePoint << 6 | (next & 0x3F);
        utf8.remove_prefix(1);
        // The narrower range holds for the second byte alone.
        lowest = 0x80;
        highest = 0xBF;
    }
    return codePoint;
}

void AppendCodePoint(std::string& utf8, char32_t codePoint)
{
    // Surrogates and values beyond the last code point have no UTF-8 form.
    if (IsHighSurrogate(codePoint) || IsLowSurrogate(codePoint) || codePoint > 0x10FFFF)
        codePoint = Replacement;

    constexpr char32_t LeadMarks[] = {0x00, 0xC0, 0xE0, 0xF0};
    int following = codePoint >= FirstOfTwoUnits ? 3 : codePoint >= 0x800 ? 2 : codePoint >= 0x80 ? 1 : 0;
    // U+20AC has two bytes following, so the lead is 0xE0 | 2, and the loop adds 82 and AC.
    utf8 += static_cast<char>(LeadMarks[following] | codePoint >> 6 * following);
    while (following-- > 0)
        utf8 += static_cast<char>(0x80 | (codePoint >> 6 * following & 0x3F));
}

std::string RepairUtf8(std::string_view bytes)
{
    std::string utf8;
    // Well-formed text comes back byte for byte, since the decoder accepts nothing that the
    // encoder would write differently.
    while (!bytes.empty())
        AppendCodePoint(utf8, TakeCodePoint(bytes));
    return utf8;
}

std::string FromUtf16(std::u16string_view units)
{
    std::string utf8;
    for (size_t index = 0; index < units.size(); ++index) {
        char32_t codePoint = units[index];
        // D83D DE00 gives 0x3D << 10 | 0x200, plus 0x10000: U+1F600. The increment skips the
        // second unit. A surrogate without its partner goes on as it is, and AppendCodePoint
        // replaces it.
        if (IsHighSurrogate(codePoint) && index + 1 < units.size() && IsLowSurrogate(units[index + 1]))
            codePoint = FirstOfTwoUnits + ((codePoint & 0x3FF) << 10 | (units[++index] & 0x3FF));
        AppendCodePoint(utf8, codePoint);
    }
    return utf8;
}

// Malformed bytes count as the replacement characters that RepairUtf8 would put there, one unit
// each.
int Utf16Length(std::string_view utf8)
{
    int length = 0;
    while (!utf8.empty())
        length += TakeCodePoint(utf8) >= FirstOfTwoUnits ? 2 : 1;
    return length;
}

std::string ToBase64(ByteView bytes)
{
    std::string text;
    // Each group of three bytes, even one begun, takes four characters: 4 bytes need 8.
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t start = 0; start < bytes.size(); start += 3) {
        const size_t count = std::min<size_t>(3, bytes.size() - start);
        std::uint32_t group = 0;
        for (size_t index = 0; index < count; ++index)
            group |= bytes[start + index] << (16 - 8 * index);
        // Count bytes fill count + 1 digits, and the rest is padding: the single byte 4D gives
        // "TQ==".
        for (size_t index = 0; index < 4; ++index)
            text += index <= count ? Base64Digits[group >> (18 - 6 * index) & 0x3F] : '=';
    }
    return text;
}

std::optional<Bytes> FromBase64(std::string_view text)
{
    if (text.size() % 4 != 0)
        return std::nullopt;
    // An equals sign left after this isn't a Base64 digit, so the loop refuses it.
    text.remove_suffix(text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0);

    Bytes bytes;
    std::uint32_t pending = 0;
    int pendingBits = 0;
    for (const char digit : text) {
        const size_t value = Base64Digits.find(digit);
        if (value == std::string_view::npos)
            return std::nullopt;
        pending = pending << 6 | value;
        pendingBits += 6;
        if (pendingBits >= 8) {
            pendingBits -= 8;
            bytes.push_back(pending >> pendingBits);
            // Keeps just the bits that no byte has used yet, so pending can't overflow on long
            // input.
            pending &= (1u << pendingBits) - 1;
        }
    }
    // Leftover bits must be zero, so that each value has one spelling: "TQ==" is read, while
    // "TR==", which differs in unused bits, is refused. Empty text gives empty bytes, not none.
    return pending == 0 ? std::optional(std::move(bytes)) : std::nullopt;
}

} // namespace Platform
