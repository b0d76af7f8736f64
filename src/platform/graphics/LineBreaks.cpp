#include "platform/graphics/LineBreaks.h"

namespace platform {

static constexpr std::u32string_view NeverFirst =
    U"、。，．・：；？！‼⁇⁈⁉゛゜´｀¨ヽヾゝゞ々〻ー〜～‐–゠’”）〕］｝〉》」』】〙〗〟｠»°′″℃％‰"
    U"ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹㇺㇻㇼㇽㇾㇿ"
    U"｡｣､･ｧｨｩｪｫｬｭｮｯｰﾞﾟ,.:;?!)]}%";

static constexpr std::u32string_view NeverLast = U"‘“（〔［｛〈《「『【〘〖〝｟«｢￥＄＃([{";

static constexpr std::u32string_view NeverApart = U"…‥―—";

/// Ideographs, kana and symbols may be parted anywhere; letters of other scripts only between words.
static bool StandsAlone(char32_t character)
{
    constexpr std::pair<char32_t, char32_t> ranges[] = {
        {0x2190, 0x2BFF}, {0x2E80, 0xA4CF}, {0xAC00, 0xD7AF}, {0xF900, 0xFAFF}, {0xFE30, 0xFE6F}, {0xFF00, 0xFFEF}, {0x1F000, 0x3FFFF}};
    return std::ranges::any_of(ranges, [=](auto range) { return character >= range.first && character <= range.second; });
}

static bool IsOneOf(char32_t character, std::u32string_view characters)
{
    return characters.find(character) != characters.npos;
}

bool IsSpace(char32_t character)
{
    return character == ' ' || character == 0x3000 || character == '\t';
}

bool CanBreakBetween(char32_t before, char32_t after)
{
    if (IsSpace(after) || IsOneOf(after, NeverFirst) || IsOneOf(before, NeverLast))
        return false;
    if (before == after && IsOneOf(before, NeverApart))
        return false;
    return IsSpace(before) || StandsAlone(before) || StandsAlone(after);
}

bool IsBetweenPhrases(char32_t before, char32_t after)
{
    constexpr std::u32string_view marks = U"、。，．・：；？！…」』）】〉》〜～", prefixes = U"おご";
    constexpr auto isHiragana = [](char32_t character) { return character >= 0x3041 && character <= 0x309F; };
    return IsSpace(before) || IsOneOf(before, marks) || (isHiragana(before) && !isHiragana(after) && !IsOneOf(before, prefixes));
}

}
