#include "platform/MessagePackReader.h"

namespace platform {

bool MessagePackReader::TakeNil()
{
    bool isNil = IsNext(0xc0, 0xc0);
    at += isNil;
    return isNil;
}

bool MessagePackReader::TakeText(std::string_view text)
{
    // Nearly all are short.
    if (text.size() <= 31 && BytesLeft() > text.size() && *at == (0xa0 | text.size()))
    {
        bool isSame = std::memcmp(at + 1, text.data(), text.size()) == 0;
        at += isSame ? 1 + text.size() : 0;
        return isSame;
    }

    auto before = at;
    if (IsText() && Text() == text)
        return true;
    at = before;
    return false;
}

std::optional<MessagePackReader::Extension> MessagePackReader::TakeExtension()
{
    size_t size;
    if (IsNext(0xd4, 0xd8)) size = size_t(1) << (Form() - 0xd4);
    else if (IsNext(0xc7, 0xc7)) size = (++at, Number<uint8_t>());
    else if (IsNext(0xc8, 0xc8)) size = (++at, Number<uint16_t>());
    else if (IsNext(0xc9, 0xc9)) size = (++at, Number<uint32_t>());
    else return {};

    auto type = Number<int8_t>();
    return Extension{type, {Take(size), size}};
}

bool MessagePackReader::Bool()
{
    uint8_t form = Form();
    if (form != 0xc2 && form != 0xc3)
        Fail("true or false was expected");
    return form == 0xc3;
}

/// None reads as an empty text.
std::string_view MessagePackReader::Text()
{
    uint8_t form = Form();
    size_t size = 0;
    if (form >= 0xa0 && form <= 0xbf) size = form & 0x1f;
    else if (form == 0xd9) size = Number<uint8_t>();
    else if (form == 0xda) size = Number<uint16_t>();
    else if (form == 0xdb) size = Number<uint32_t>();
    else if (form != 0xc0) Fail("a text was expected");
    return AsText({Take(size), size});
}

ByteView MessagePackReader::Binary()
{
    size_t size = 0;
    switch (Form())
    {
    case 0xc4: size = Number<uint8_t>(); break;
    case 0xc5: size = Number<uint16_t>(); break;
    case 0xc6: size = Number<uint32_t>(); break;
    default: Fail("bytes were expected");
    }
    return {Take(size), size};
}

size_t MessagePackReader::Array()
{
    uint8_t form = Form();
    if (form >= 0x90 && form <= 0x9f) return Count(form & 0x0f, 1);
    if (form == 0xdc) return Count(Number<uint16_t>(), 1);
    if (form == 0xdd) return Count(Number<uint32_t>(), 1);
    Fail("a list was expected");
}

size_t MessagePackReader::Map()
{
    uint8_t form = Form();
    if (form >= 0x80 && form <= 0x8f) return Count(form & 0x0f, 2);
    if (form == 0xde) return Count(Number<uint16_t>(), 2);
    if (form == 0xdf) return Count(Number<uint32_t>(), 2);
    Fail("a map was expected");
}

size_t MessagePackReader::Count(size_t count, size_t bytesEach)
{
    if (count * bytesEach > BytesLeft())
        Fail("the data ends too early");
    return count;
}

void MessagePackReader::Skip()
{
    for (uint64_t values = 1; values > 0; --values)
        values += SkipOne();
}

/// Passes one value but not what it holds. Returns how many values that is.
uint64_t MessagePackReader::SkipOne()
{
    uint8_t form = Form();
    if (form <= 0x7f || form >= 0xe0) return 0;
    if (form <= 0x8f) return 2 * (form & 0x0f);
    if (form <= 0x9f) return form & 0x0f;
    if (form <= 0xbf) return Take(form & 0x1f), 0;
    switch (form)
    {
    case 0xc0: case 0xc2: case 0xc3: return 0;
    case 0xc4: case 0xd9: return Take(Number<uint8_t>()), 0;
    case 0xc5: case 0xda: return Take(Number<uint16_t>()), 0;
    case 0xc6: case 0xdb: return Take(Number<uint32_t>()), 0;
    case 0xca: return Take(4), 0;
    case 0xcb: return Take(8), 0;
    case 0xcc: case 0xcd: case 0xce: case 0xcf: return Take(size_t(1) << (form - 0xcc)), 0;
    case 0xd0: case 0xd1: case 0xd2: case 0xd3: return Take(size_t(1) << (form - 0xd0)), 0;
    case 0xdc: return Number<uint16_t>();
    case 0xdd: return Number<uint32_t>();
    case 0xde: return 2 * Number<uint16_t>();
    case 0xdf: return 2 * uint64_t(Number<uint32_t>());
    }
    --at;
    if (!TakeExtension())
        Fail("there is no such form of a value");
    return 0;
}

void MessagePackReader::Fail(std::string_view problem) const
{
    throw MessagePackError(fmt::format("{} (byte {} of {})", problem, at - start, end - start));
}

}
