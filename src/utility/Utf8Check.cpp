#include "utility/Utf8Check.h"

namespace Extensions {

bool IsUtf8(std::string_view text)
{
    for (size_t at = 0; at < text.size();)
    {
        auto const first = uint8_t(text[at++]);
        if (first < 0x80)
            continue;
        int const more = first >= 0xC2 && first < 0xE0 ? 1 : first >= 0xE0 && first < 0xF0 ? 2 : first >= 0xF0 && first < 0xF5 ? 3 : 0;
        if (more == 0 || at + more > text.size())
            return false;
        auto const second = uint8_t(text[at]);
        bool const isTooLong = (first == 0xE0 && second < 0xA0) || (first == 0xF0 && second < 0x90);
        bool const isNone = (first == 0xED && second >= 0xA0) || (first == 0xF4 && second >= 0x90);  // half a pair, or beyond the last
        if (isTooLong || isNone)
            return false;
        for (int i = 0; i < more; ++i)
            if ((uint8_t(text[at++]) & 0xC0) != 0x80)
                return false;
    }
    return true;
}

}
