#include "utility/Convert.h"

namespace Extensions {

std::errc ReadValue(std::string_view text, bool& value)
{
    auto const word = ToLower(Trim(text));
    value = word == "1" || word == "true";
    return value || word == "0" || word == "false" ? std::errc() : std::errc::invalid_argument;
}

std::errc ReadValue(std::string_view text, std::string& value)
{
    value = text;
    return {};
}

std::errc ReadValue(std::string_view text, DateTime& value)
{
    auto const date = ParseDate(text);
    value = date.value_or(DateTime());
    return date ? std::errc() : std::errc::invalid_argument;
}

}
