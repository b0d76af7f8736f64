#include "platform/graphics/TextTags.h"

#include <charconv>

namespace platform {

static std::optional<float> ParseSize(std::string_view text)
{
    float size = 0;
    auto const [end, error] = std::from_chars(text.data(), text.data() + text.size(), size);
    bool const isGood = error == std::errc() && end == text.data() + text.size() && size > 0 && size < 1000;
    return isGood ? std::optional(size) : std::nullopt;
}

static std::string_view Unquoted(std::string_view text)
{
    bool const isQuoted = text.size() > 1 && text.front() == '"' && text.back() == '"';
    return isQuoted ? text.substr(1, text.size() - 2) : text;
}

namespace {

/// The tags that are open. Each kind nests by itself, so that they may close in any order.
class OpenTags
{
public:
    explicit OpenTags(TextLook const& look) : sizes{look.size}, colors{look.color}, bold(look.bold), italic(look.italic) {}

    TextLook Look() const { return {sizes.back(), bold > 0, italic > 0, colors.back()}; }

    /// Takes what stands between "<" and ">"; false if it is no tag.
    bool Read(std::string_view tag)
    {
        if (tag == "b" || tag == "/b")
            return Count(bold, tag == "b");
        if (tag == "i" || tag == "/i")
            return Count(italic, tag == "i");
        if (tag == "/size")
            return Close(sizes);
        if (tag == "/color")
            return Close(colors);
        if (tag.starts_with("size="))
            return Open(sizes, ParseSize(Unquoted(tag.substr(5))));
        if (tag.starts_with("color="))
            return Open(colors, ParseColor(Unquoted(tag.substr(6))));
        return false;
    }

private:
    static bool Count(int& depth, bool opens)
    {
        depth = std::max(0, depth + (opens ? 1 : -1));
        return true;
    }

    template <class T, class Value>
    static bool Open(std::vector<T>& values, std::optional<Value> const& value)
    {
        if (value)
            values.push_back(*value);
        return value.has_value();
    }

    template <class T>
    static bool Close(std::vector<T>& values)
    {
        if (values.size() > 1)
            values.pop_back();
        return true;
    }

    std::vector<float> sizes;
    std::vector<std::optional<Color>> colors;
    int bold, italic;
};

}

/// Behind which a "<" is no tag, so that texts full of them take no longer than others.
constexpr size_t LongestTag = 64;

std::vector<TextPiece> SplitText(std::string_view text, TextLook const& look, bool readsTags)
{
    std::vector<TextPiece> pieces;
    OpenTags open(look);
    size_t begin = 0, at = 0;
    while ((at = text.find_first_of(readsTags ? "\n\r<" : "\n\r", at)) != text.npos)
    {
        size_t const length = text[at] == '<' ? text.substr(at, LongestTag).find('>') : 0;
        size_t const last = length == text.npos ? text.npos : at + length;
        std::string_view const tag = last == text.npos || length == 0 ? "" : text.substr(at + 1, length - 1);
        bool const endsLine = text[at] == '\n' || tag == "br";
        TextLook const look = open.Look();
        if (text[at] == '<' && !endsLine && !open.Read(tag))
        {
            ++at;
            continue;
        }

        if (at > begin)
            pieces.push_back({begin, at, look});
        if (endsLine)
            pieces.push_back({at, last + 1, look, true});
        begin = at = last + 1;
    }
    if (begin < text.size())
        pieces.push_back({begin, text.size(), open.Look()});
    return pieces;
}

}
