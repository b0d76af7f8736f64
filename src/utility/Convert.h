// Values from texts.
#pragma once

#include "platform/Enum.h"
#include "utility/Numbers.h"
#include "utility/Reflection.h"

namespace Extensions {

std::errc ReadValue(std::string_view text, bool& value);
std::errc ReadValue(std::string_view text, std::string& value);
std::errc ReadValue(std::string_view text, DateTime& value);

template <class Number> requires std::is_arithmetic_v<Number>
std::errc ReadValue(std::string_view text, Number& value) { return ReadNumber(text, value); }

/// By name or by number. Several names with commas between them make a set of flags.
template <class Enum> requires std::is_enum_v<Enum>
std::errc ReadValue(std::string_view text, Enum& value)
{
    std::underlying_type_t<Enum> number{};
    if (ReadNumber(text, number) == std::errc())
        return value = Enum(number), std::errc();

    for (auto const& name : Split(text, ","))
    {
        auto known = FindByName<Enum>(Trim(name));
        if (ToString(known) != Trim(name))
            return std::errc::result_out_of_range;
        number |= std::underlying_type_t<Enum>(known);
    }
    return value = Enum(number), std::errc();
}

template <class Value>
std::errc ReadValue(std::string_view text, std::optional<Value>& value) { return ReadValue(text, value.emplace()); }

/// The default for an empty text, a number out of range and an unknown name. Any other text that does not fit the type throws.
template <class Value>
Value To(std::string_view text, Value defaultValue = {})
{
    if (text.empty())
        return defaultValue;

    Value value{};
    auto const error = ReadValue(text, value);
    if (error == std::errc::invalid_argument)
        throw std::invalid_argument(fmt::format("Defined type and value type do not match.\nparam ={} value={}", text, GetFormattedName(TypeOf<Value>)));
    return error == std::errc() ? value : defaultValue;
}

}
