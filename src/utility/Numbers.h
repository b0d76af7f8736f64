// Numbers from numbers and texts, the same on every machine and in every language.
#pragma once

#include "utility/Text.h"

#include <charconv>
#include <limits>

namespace Extensions {

/// Cuts off the fraction. A value out of range gives the nearest there is, not-a-number gives 0.
template <std::integral To = int, std::floating_point From>
constexpr To ToInt(From value)
{
    using Limits = std::numeric_limits<To>;
    if (value >= From(Limits::max()))
        return Limits::max();
    if (value <= From(Limits::min()))
        return Limits::min();
    return value == value ? To(value) : To(0);
}

/// 0.5 gives 0, 1.5 gives 2, 2.5 gives 2.
template <std::floating_point T>
T RoundHalfEven(T value) { return std::nearbyint(value); }

/// 0.5 gives 1, 1.5 gives 2, 2.5 gives 3.
template <std::floating_point T>
T RoundHalfAway(T value) { return std::round(value); }

/// Blanks around the number and a sign before it are allowed. Tells a text of the wrong form from a number out of range.
template <class Number>
std::errc ReadNumber(std::string_view text, Number& number)
{
    text = Trim(text);
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);

    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return end == text.data() + text.size() ? error : std::errc::invalid_argument;
}

template <class Number>
std::optional<Number> ParseNumber(std::string_view text)
{
    Number number{};
    return ReadNumber(text, number) == std::errc() ? std::optional(number) : std::nullopt;
}

/// "1,234,567"
std::string GroupDigits(int64_t value);

/// "512 B", "1.5 KB", "1 MB"
std::string GetBytesReadable(int64_t byteSize);

namespace Utility {

/// `isOmit` keeps three digits and writes the rest as a unit: "1.05K", "12.3M", "123B".
/// Rich text gives the unit a colour and a size of its own; an empty colour is white, a size of 0 is 30.
std::string GetDamageFormatText(int64_t damageValue, bool isOmit, bool useRichText = false,
                                std::string_view colour = "", int fontSize = 0);

}

}
