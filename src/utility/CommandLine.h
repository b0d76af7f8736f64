// The arguments that this program was started with.
#pragma once

#include "utility/Convert.h"

namespace Extensions::CommandLineUtility {

/// The first is the program itself.
std::vector<std::string> const& Arguments();

/// The value after a label: Get("-level", 1) for "-level 5" gives 5. Throws for a value of another type.
template <class Value>
Value Get(std::string_view label, Value defaultValue = {}, std::vector<std::string> const& arguments = Arguments())
{
    auto found = std::ranges::find(arguments, label);
    if (found == arguments.end() || ++found == arguments.end())
        return defaultValue;

    Value value{};
    if (ReadValue(*found, value) != std::errc())
        throw std::invalid_argument(fmt::format("{} needs a value of type {}, not \"{}\"", label, GetFormattedName(TypeOf<Value>), *found));
    return value;
}

}
