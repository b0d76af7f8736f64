#include "utility/TextEncoding.h"

#include "utility/Utf8Check.h"

#include <iconv.h>

namespace Extensions::Encode {

namespace {

/// The length of the character at the start of `bytes`, or 0 if this encoding has none that looks like it.
using Pattern = size_t (*)(ByteView bytes);

bool IsIn(uint8_t byte, uint8_t first, uint8_t last)
{
    return byte >= first && byte <= last;
}

size_t ShiftJisLength(ByteView bytes)
{
    bool const isFirst = IsIn(bytes[0], 0x81, 0x9F) || IsIn(bytes[0], 0xE0, 0xFC);
    return isFirst && (IsIn(bytes[1], 0x40, 0x7E) || IsIn(bytes[1], 0x80, 0xFC)) ? 2 : 0;
}

size_t EucJpLength(ByteView bytes)
{
    bool const isKanji = IsIn(bytes[0], 0xA1, 0xFE) && IsIn(bytes[1], 0xA1, 0xFE);
    if (isKanji || (bytes[0] == 0x8E && IsIn(bytes[1], 0xA1, 0xDF)))
        return 2;
    return bytes.size() > 2 && bytes[0] == 0x8F && IsIn(bytes[1], 0xA1, 0xFE) && IsIn(bytes[2], 0xA1, 0xFE) ? 3 : 0;
}

size_t Utf8Length(ByteView bytes)
{
    if (!IsIn(bytes[1], 0x80, 0xBF))
        return 0;
    if (IsIn(bytes[0], 0xC0, 0xDF))
        return 2;
    return bytes.size() > 2 && IsIn(bytes[0], 0xE0, 0xEF) && IsIn(bytes[2], 0x80, 0xBF) ? 3 : 0;
}

/// How many bytes belong to characters of this pattern.
size_t Count(ByteView bytes, Pattern pattern)
{
    size_t count = 0;
    for (size_t at = 0; at + 1 < bytes.size();)
    {
        size_t const length = pattern(bytes.subspan(at));
        count += length;
        at += std::max<size_t>(length, 1);
    }
    return count;
}

bool IsUtf16(ByteView bytes)
{
    for (size_t at = 0; at + 1 < bytes.size(); ++at)
        if (bytes[at] == 0 && bytes[at + 1] <= 0x7F)
            return true;
    return false;
}

bool HasJisEscape(std::string_view text)
{
    constexpr std::string_view escapes[] = {"\x1B$@", "\x1B$B", "\x1B(B", "\x1B(I", "\x1B(J", "\x1B$(D", "\x1B&@\x1B$B"};
    return std::ranges::any_of(escapes, [&](auto escape) { return text.find(escape) != text.npos; });
}

char const* IconvName(Encoding encoding)
{
    switch (encoding)
    {
    case Encoding::Ascii: return "ASCII";
    case Encoding::Utf16: return "UTF-16LE";
    case Encoding::Iso2022Jp: return "ISO-2022-JP";
    case Encoding::EucJp: return "EUC-JP";
    case Encoding::ShiftJis: return "CP932";
    case Encoding::Utf8: return "UTF-8";
    case Encoding::Unknown: break;
    }
    return nullptr;
}

/// Names of encodings are those of iconv. `instead` comes for each byte that is wrong in the first one.
std::string Convert(ByteView bytes, std::string const& from, std::string const& to, std::string_view instead)
{
    std::unique_ptr<void, int (*)(iconv_t)> converter(iconv_open(to.c_str(), from.c_str()), iconv_close);
    if (converter.get() == iconv_t(-1))
    {
        (void)converter.release();
        throw std::runtime_error(fmt::format("this system can't turn texts in {} into {}", from, to));
    }

    std::string text;
    auto* input = const_cast<char*>(AsText(bytes).data());
    size_t inputLeft = bytes.size();
    for (bool isDone = false; !isDone;)
    {
        std::array<char, 4096> buffer;
        char* output = buffer.data();
        size_t outputLeft = buffer.size();
        isDone = inputLeft == 0;  // what the encoding needs at its end still follows
        bool const isWrong = iconv(converter.get(), isDone ? nullptr : &input, &inputLeft, &output, &outputLeft) == size_t(-1) && errno != E2BIG;
        text.append(buffer.data(), output);
        if (isWrong)
        {
            text += instead;
            ++input;
            --inputLeft;
        }
    }
    return text;
}

}

Encoding GetEncode(ByteView bytes)
{
    if (IsUtf16(bytes))
        return Encoding::Utf16;
    if (std::ranges::any_of(bytes, [](uint8_t byte) { return byte <= 0x06 || byte == 0x7F || byte == 0xFF; }))
        return Encoding::Unknown;
    if (std::ranges::none_of(bytes, [](uint8_t byte) { return byte == 0x1B || byte >= 0x80; }))
        return Encoding::Ascii;
    if (HasJisEscape(AsText(bytes)))
        return Encoding::Iso2022Jp;
    if (IsUtf8(AsText(bytes)) && std::ranges::any_of(bytes, [](uint8_t byte) { return byte >= 0x80; }))
        return Encoding::Utf8;

    size_t const shiftJis = Count(bytes, ShiftJisLength);
    size_t const eucJp = Count(bytes, EucJpLength);
    size_t const utf8 = Count(bytes, Utf8Length);
    if (eucJp > std::max(shiftJis, utf8))
        return Encoding::EucJp;
    if (shiftJis > std::max(eucJp, utf8))
        return Encoding::ShiftJis;
    return utf8 > shiftJis && utf8 >= eucJp ? Encoding::Utf8 : Encoding::Unknown;
}

std::optional<std::string> Decode(ByteView bytes, Encoding encoding)
{
    auto const* name = IconvName(encoding);
    return name ? std::optional(Convert(bytes, name, "UTF-8", "\uFFFD")) : std::nullopt;
}

std::string FromUtf8(std::string_view text, Encoding encoding)
{
    auto const* name = IconvName(encoding);
    if (!name)
        throw std::invalid_argument("the encoding is unknown");
    return Convert(text, "UTF-8", std::string(name) + "//TRANSLIT", "?");
}

std::string_view WithoutOrderMark(std::string_view text)
{
    constexpr std::string_view orderMark = "\uFEFF";
    return text.starts_with(orderMark) ? text.substr(orderMark.size()) : text;
}

std::string ToUtf8(ByteView bytes)
{
    auto const text = Decode(bytes, GetEncode(bytes)).value_or("");
    return std::string(WithoutOrderMark(text));
}

}
