/*
 * Turns numbers into text by working on decimal digits instead of binary fractions. Real and whole
 * values both become a Decimal, the format becomes a Picture, and Print lays the one out by the
 * other. Rounding comes before the choice of the zero section and of the minus sign, because a
 * small value may become zero only then. An empty format is answered before Format is reached, and
 * ReadLetterFormat relies on that when it looks at the first character.
 */
#include "platform/core/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fmt/format.h>
#include <optional>

namespace Platform {
namespace {

/// A number as decimal digits, so that rounding sees what a person would: 0.Digits times ten to the power of Point.
struct Decimal {
    // 1234.5 is Digits 12345 with Point 4, and 0.05 is Digits 5 with Point -1. Digits may be
    // shorter than the number is long, since DigitAt reads zeros beyond both ends.
    bool IsNegative = false;
    std::string Digits;
    int Point = 0;

    bool IsZero() const { return Digits.find_first_not_of('0') == std::string::npos; }
    char DigitAt(int index) const { return index >= 0 && index < std::ssize(Digits) ? Digits[index] : '0'; }
};

/// How the digits are laid out.
struct Picture {
    // These are views into the format, so a Picture must not outlive it.
    std::string_view Before, After;
    int LeastWholeDigits = 1;
    int LeastDecimals = 0;
    int MostDecimals = 0;
    bool IsGrouped = false;
};

Decimal ToDecimal(double value, int significantDigits)
{
    // On the stack, since a rolling counter comes here in every frame.
    fmt::memory_buffer buffer;
    // Fifteen digits turn a stored 2.67499999999999982 back into 2.675, which two decimals then
    // round to 2.68.
    fmt::format_to(std::back_inserter(buffer), "{:.{}e}", std::abs(value), significantDigits - 1); // "1.234e+05"
    const std::string_view text(buffer.data(), buffer.size());
    const size_t exponent = text.find('e');
    // This notation has one digit before the point and 0.Digits has none, hence the exponent plus
    // one.
    return {value < 0, text[0] + std::string(text.substr(2, exponent - 2)),
        std::stoi(std::string(text.substr(exponent + 1))) + 1};
}

Decimal Rounded(Decimal number, int decimals)
{
    // The count of digits that stay. It is negative when even the first digit lies beyond the last
    // decimal wanted; DigitAt then gives 0 and the number becomes zero.
    const int kept = number.Point + decimals;
    if (kept >= std::ssize(number.Digits))
        return number;

    const bool goesUp = number.DigitAt(kept) >= '5';
    number.Digits.resize(std::max(kept, 0));
    if (!goesUp)
        return number;

    // A nine that goes up becomes a zero and carries to the left. The zeros needn't be stored:
    // 1299.6 without decimals becomes Digits 13, still with Point 4.
    while (number.Digits.ends_with('9'))
        number.Digits.pop_back();
    // Nothing but nines, or no digit kept at all: 9.96 to one decimal becomes 10, and 0.5 to none
    // becomes 1.
    if (number.Digits.empty())
        return {number.IsNegative, "1", number.Point + 1};
    ++number.Digits.back();
    return number;
}

// None means that the format isn't a letter with up to two digits, and Format then reads it as a
// picture.
std::optional<Picture> ReadLetterFormat(std::string_view format)
{
    constexpr size_t LongestFormat = 3;
    if (format.size() > LongestFormat || format.find_first_not_of("0123456789", 1) != std::string_view::npos)
        return std::nullopt;

    int digits = format[0] == 'D' ? 1 : 2;
    // Without digits after the letter this leaves the default alone, so "N" works as "N2".
    std::from_chars(format.data() + 1, format.data() + format.size(), digits);
    switch (format[0]) {
    case 'N':
        return Picture{.LeastDecimals = digits, .MostDecimals = digits, .IsGrouped = true};
    case 'F':
        return Picture{.LeastDecimals = digits, .MostDecimals = digits};
    case 'P':
        return Picture{.After = "%", .LeastDecimals = digits, .MostDecimals = digits, .IsGrouped = true};
    case 'D':
        return Picture{.LeastWholeDigits = std::max(digits, 1)};
    default:
        return std::nullopt;
    }
}

Picture ReadPicture(std::string_view section)
{
    const size_t first = section.find_first_of("0#.");
    if (first == std::string_view::npos)
        return {.Before = section};

    // A picture that ends in its digits has no text after them, and the search result is clamped
    // to the section's size.
    const size_t end = std::min(section.find_first_not_of("0#.,", first), section.size());
    const std::string_view digits = section.substr(first, end - first);
    const std::string_view whole = digits.substr(0, digits.find('.'));
    const std::string_view decimals = digits.substr(std::min(whole.size() + 1, digits.size()));
    // "#,##0.0" gives one whole digit at least, exactly one decimal, and grouping.
    return {
        .Before = section.substr(0, first),
        .After = section.substr(end),
        .LeastWholeDigits = static_cast<int>(std::ranges::count(whole, '0')),
        .LeastDecimals = static_cast<int>(std::ranges::count(decimals, '0')),
        .MostDecimals = static_cast<int>(decimals.size()),
        .IsGrouped = whole.find(',') != std::string_view::npos,
    };
}

/// The section of that index; empty when the format has fewer.
std::string_view Section(std::string_view format, int index)
{
    // Each round drops one section together with its semicolon.
    for (; index > 0; --index) {
        const size_t separator = format.find(';');
        if (separator == std::string_view::npos)
            return {};
        format.remove_prefix(separator + 1);
    }
    return format.substr(0, format.find(';'));
}

Decimal RoundedFor(const Picture& picture, Decimal number)
{
    // Shifting the point multiplies by 100 without a rounding error. It must come before rounding:
    // 0.126 as "P0" is 13%.
    if (picture.After.starts_with('%'))
        number.Point += 2;
    return Rounded(std::move(number), picture.MostDecimals);
}

std::string Print(const Decimal& number, const Picture& picture)
{
    std::string text(number.IsNegative && !number.IsZero() ? "-" : "");
    text += picture.Before;
    // A zero's own Point is ignored, or else 0 as "P0", whose Point is 3 by now, would print 000%.
    for (int left = std::max(number.IsZero() ? 0 : number.Point, picture.LeastWholeDigits); left > 0; --left) {
        text += number.DigitAt(number.Point - left);
        // Left counts the whole digits from this one to the point, so in 1234 the comma follows
        // the 1, where left is 4.
        if (picture.IsGrouped && left > 1 && left % 3 == 1)
            text += ',';
    }

    int decimals = picture.MostDecimals;
    // Drops optional zeros from the end: 1.50 as "0.##" prints 1.5, and 2.00 loses its point as
    // well.
    while (decimals > picture.LeastDecimals && number.DigitAt(number.Point + decimals - 1) == '0')
        --decimals;
    if (decimals > 0)
        text += '.';
    for (int index = 0; index < decimals; ++index)
        text += number.DigitAt(number.Point + index);
    return text.append(picture.After);
}

std::string Format(Decimal number, std::string_view format)
{
    if (const auto picture = ReadLetterFormat(format))
        return Print(RoundedFor(*picture, number), *picture);

    const bool usesNegativeSection = number.IsNegative && !Section(format, 1).empty();
    const Picture picture = ReadPicture(Section(format, usesNegativeSection ? 1 : 0));
    number = RoundedFor(picture, number);
    // -0.04 as "0.0;-0.0" is zero by now and prints 0.0 from the first section.
    if (number.IsZero())
        return Print(number, ReadPicture(Section(format, Section(format, 2).empty() ? 0 : 2)));

    if (usesNegativeSection)
        number.IsNegative = false; // the section brings its own sign
    return Print(number, picture);
}

template <class Real> std::string FormatReal(Real value, std::string_view format, int significantDigits)
{
    // Not-a-number and the infinities have no exponent for ToDecimal to find, so they must leave
    // here.
    if (std::isnan(value))
        return "NaN";
    if (std::isinf(value))
        return value < 0 ? "-Infinity" : "Infinity";
    // Negative zero equals 0 too and so loses its sign.
    if (format.empty())
        return value == 0 ? "0" : fmt::to_string(value);
    return Format(ToDecimal(value, significantDigits), format);
}

} // namespace

std::string FormatNumber(double value, std::string_view format)
{
    return FormatReal(value, format, 15);
}

std::string FormatNumber(float value, std::string_view format)
{
    // More digits would show the float's binary error: 0.1f is about 0.10000000149.
    return FormatReal(value, format, 7);
}

std::string FormatNumber(std::int64_t value, std::string_view format)
{
    std::string digits = std::to_string(value);
    if (format.empty())
        return digits;
    // The sign is cut from the text because negating the lowest 64-bit value would overflow.
    if (value < 0)
        digits.erase(0, 1);
    return Format({value < 0, digits, static_cast<int>(digits.size())}, format);
}

} // namespace Platform
