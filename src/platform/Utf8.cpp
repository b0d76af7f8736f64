#include "platform/Utf8.h"

namespace platform {

char32_t NextCharacter(std::string_view text, size_t& at)
{
    constexpr char32_t Broken = 0xFFFD;
    auto const first = uint8_t(text[at++]);
    if (first < 0x80)
        return first;

    int const more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    if (first < 0xC2 || first > 0xF4 || at + more > text.size())
        return Broken;

    char32_t character = first & (0x3F >> more);
    for (int i = 0; i < more; ++i)
    {
        auto const next = uint8_t(text[at + i]);
        if ((next & 0xC0) != 0x80)
            return Broken;
        character = character << 6 | (next & 0x3F);
    }

    constexpr char32_t shortest[] = {0, 0x80, 0x800, 0x10000};
    if (character < shortest[more] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000))
        return Broken;
    at += more;
    return character;
}

void AppendCharacter(std::string& text, char32_t character)
{
    if (character < 0x80)
    {
        text += char(character);
        return;
    }

    int const more = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    constexpr uint8_t marks[] = {0, 0xC0, 0xE0, 0xF0};
    text += char(marks[more] | character >> (6 * more));
    for (int i = more - 1; i >= 0; --i)
        text += char(0x80 | (character >> (6 * i) & 0x3F));
}

}
