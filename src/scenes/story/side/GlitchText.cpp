#include "scenes/story/side/GlitchText.h"

#include "platform/Clock.h"
#include "platform/Utf8.h"
#include "utility/Random.h"

namespace ziz {

namespace {

constexpr float Distance = 7, Speed = 23;

std::string Shuffled(std::string_view text)
{
    std::vector<char32_t> letters;
    for (size_t at = 0; at < text.size();)
        letters.push_back(NextCharacter(text, at));
    std::ranges::shuffle(letters, RandomUtility::Generator());
    std::string shuffled;
    for (auto letter : letters)
        AppendCharacter(shuffled, letter);
    return shuffled;
}

}

void GlitchText::Show(std::string text, bool broken)
{
    isBroken = broken;
    if (isBroken)
        text = Shuffled(text);
    for (auto const& shadow : {red, blue})
    {
        shadow->SetActive(isBroken);
        shadow->SetText(text);
    }
    whole->SetText(std::move(text));
}

void GlitchText::OnUpdate()
{
    if (!isBroken)
        return;
    float const way = Distance * float(std::sin(GetClock().unscaledTime * Speed) * std::sin(GetClock().unscaledTime * Speed * 0.31));
    red->rect.shift = {-3 - way, 1};
    blue->rect.shift = {3 + way, -1};
}

}
