#pragma once

#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>

namespace Platform {

/// The one way from a fractional to a whole number: cuts the fraction off, stops at the type's limits, and gives 0 for
/// not-a-number. A plain cast is undefined there.
template <std::signed_integral Whole = int> constexpr Whole Truncate(double value)
{
    using Limits = std::numeric_limits<Whole>;
    if (value != value)
        return 0;
    if (value >= static_cast<double>(Limits::max()))
        return Limits::max();
    if (value <= static_cast<double>(Limits::min()))
        return Limits::min();
    return static_cast<Whole>(value);
}

// The built-ins spare every user of this header <cmath>.
template <std::signed_integral Whole = int> Whole Floor(double value)
{
    return Truncate<Whole>(__builtin_floor(value));
}

template <std::signed_integral Whole = int> Whole Ceiling(double value)
{
    return Truncate<Whole>(__builtin_ceil(value));
}

/// Rounds money: halves go to the even amount, so 4.5 gives 4 and 5.5 gives 6.
template <std::signed_integral Whole = int> Whole RoundHalfEven(double value)
{
    return Truncate<Whole>(__builtin_nearbyint(value));
}

/// A number as text, the same in every locale. Formats:
/// - "N2" (1,234.50), "F3" (1234.500), "P0" (0.5 reads 50%), "D2" (07), each with any count of digits;
/// - pictures of '0', '#', ',' and '.', with any text around them: "0", "00", "0.0", "0.##", "#,##0.0";
/// - pictures in sections, "positive;negative" or "positive;negative;zero": "+0.0;-0.0";
/// - none: the shortest form that reads back.
/// The value's 15 significant digits (7 of a float) are rounded with halves away from zero; a zero has no minus.
std::string FormatNumber(double value, std::string_view format = {});
std::string FormatNumber(float value, std::string_view format = {});
std::string FormatNumber(std::int64_t value, std::string_view format = {});

template <std::integral Whole> std::string FormatNumber(Whole value, std::string_view format = {})
{
    return FormatNumber(static_cast<std::int64_t>(value), format);
}

} // namespace Platform
