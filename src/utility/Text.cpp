#include "utility/Text.h"

namespace Extensions {

namespace {

/// The UTF-16 units of the character that starts with this byte; 0 for a byte inside a character.
size_t UnitsOf(char first)
{
    auto byte = uint8_t(first);
    return (byte & 0xC0) == 0x80 ? 0 : byte >= 0xF0 ? 2 : 1;
}

}

size_t Utf16Length(std::string_view text)
{
    size_t units = 0;
    for (char c : text)
        units += UnitsOf(c);
    return units;
}

size_t ByteOfUtf16(std::string_view text, size_t unit)
{
    size_t units = 0;
    for (size_t byte = 0; byte < text.size(); ++byte)
    {
        units += UnitsOf(text[byte]);
        if (units > unit && UnitsOf(text[byte]))
            return byte;
    }
    return text.size();
}

std::string SafeSubstring(std::string_view text, int startIndex, int length)
{
    if (length <= 0)
        return {};

    size_t const start = size_t(std::max(startIndex, 0));
    size_t const first = ByteOfUtf16(text, start);
    return std::string(text.substr(first, ByteOfUtf16(text, start + size_t(length)) - first));
}

std::string_view Trim(std::string_view text)
{
    constexpr std::string_view blanks = " \t\r\n";
    auto first = std::min(text.find_first_not_of(blanks), text.size());
    return text.substr(first, text.find_last_not_of(blanks) + 1 - first);
}

std::vector<std::string> Split(std::string_view text, std::string_view separator)
{
    if (separator.empty())
        return {std::string(text)};

    std::vector<std::string> parts;
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size()))
        parts.emplace_back(text.substr(0, end));
    parts.emplace_back(text);
    return parts;
}

std::string Replace(std::string_view text, std::string_view from, std::string_view to)
{
    return fmt::format("{}", fmt::join(Split(text, from), to));
}

}
