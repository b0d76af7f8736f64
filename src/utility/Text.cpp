#include "utility/Text.h"

#include "platform/Utf8.h"
#include "utility/Sequences.h"

#include <wctype.h>

namespace Extensions {

namespace {

/// The UTF-16 units of the character that starts with this byte; 0 for a byte inside a character.
size_t UnitsOf(char first)
{
    auto byte = uint8_t(first);
    return (byte & 0xC0) == 0x80 ? 0 : byte >= 0xF0 ? 2 : 1;
}

/// Orders as a plain text in the order of NaturalComparer.
std::string NaturalKey(std::string_view text)
{
    constexpr std::string_view digits = "0123456789";
    constexpr char beforeNumber = 1, atEnd = 2;

    auto rest = Replace(ToLower(text), " ", "");
    std::string key;
    for (size_t at = 0; (at = rest.find_first_of(digits)) != rest.npos;)
    {
        key += rest.substr(0, at) + beforeNumber;
        size_t const end = std::min(rest.find_first_not_of(digits, at), rest.size());
        size_t const first = std::min(rest.find_first_not_of('0', at), end);
        key += fmt::format("{:08}{}", end - first, rest.substr(first, end - first));
        rest.erase(0, end);
    }
    return key + rest + atEnd;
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

std::string ToLower(std::string_view text)
{
    static locale_t const anyScript = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);

    std::string lower;
    for (size_t at = 0; at < text.size();)
        AppendCharacter(lower, towlower_l(NextCharacter(text, at), anyScript));
    return lower;
}

std::string FixLineEnd(std::string_view text, std::string_view newLine)
{
    return Replace(Replace(text, "\r\n", "\r"), "\r", newLine);
}

bool IsMatch(std::string_view text, std::vector<std::string> const& keywords)
{
    auto const lower = ToLower(text);
    return !text.empty() && std::ranges::all_of(keywords, [&](auto const& keyword) { return lower.find(ToLower(keyword)) != lower.npos; });
}

std::string RemoveTag(std::string_view text)
{
    std::string plain;
    while (!text.empty())
    {
        size_t const begin = std::min(text.find('<'), text.size());
        size_t const end = text.find_first_of(">\n", begin);
        bool const isTag = end != text.npos && text[end] == '>';
        plain += text.substr(0, isTag ? begin : begin + 1);
        text.remove_prefix(isTag ? end + 1 : std::min(begin + 1, text.size()));
    }
    return plain;
}

std::string Escape(std::string_view text)
{
    std::string escaped;
    for (char c : text)
    {
        if (std::string_view("\\^$.|?*+()[]{}").find(c) != std::string_view::npos)
            escaped += '\\';
        escaped += c;
    }
    return escaped;
}

std::string Unescape(std::string_view text)
{
    std::string plain;
    for (size_t at = 0; at < text.size(); ++at)
    {
        bool const isEscaped = text[at] == '\\' && at + 1 < text.size();
        char const c = isEscaped ? text[++at] : text[at];
        plain += !isEscaped ? c : c == 'n' ? '\n' : c == 'r' ? '\r' : c == 't' ? '\t' : c;
    }
    return plain;
}

std::string const& NaturalComparer::KeyOf(std::string_view text) const
{
    auto known = keys->find(text);
    return (known != keys->end() ? known : keys->emplace(text, NaturalKey(text)).first)->second;
}

std::vector<std::string> ChunkLog(std::string_view logs, std::string_view title, int maxLine)
{
    auto const chunks = Chunk(Split(FixLineEnd(logs), "\n"), maxLine);
    std::vector<std::string> blocks;
    for (auto const& lines : chunks)
    {
        auto number = chunks.size() > 1 ? fmt::format(" [{}/{}]", blocks.size() + 1, chunks.size()) : "";
        blocks.push_back(fmt::format("{}{}\n{}\n", blocks.empty() ? title : "", number, fmt::join(lines, "\n")));
    }
    return blocks;
}

}
