#include "scenes/story/side/GlitchText.h"

#include "platform/Clock.h"
#include "platform/Utf8.h"
#include "platform/content/Tween.h"
#include "utility/Random.h"

namespace ziz {

CONTENT_COMPONENT(GlitchText)

namespace {

/// No letter stays in its place.
std::string Shuffled(std::string_view text)
{
    std::vector<char32_t> letters;
    for (size_t at = 0; at < text.size();)
        letters.push_back(NextCharacter(text, at));
    for (int i = int(letters.size()) - 1; i > 0; --i)
        std::swap(letters[size_t(i)], letters[size_t(RandomUtility::RandomInRange(0, i - 1))]);
    std::string shuffled;
    for (auto letter : letters)
        AppendCharacter(shuffled, letter);
    return shuffled;
}

}

void GlitchText::Show(std::string wanted, bool isBroken)
{
    repeats = !isBroken;
    strength = 1;
    whole = std::move(wanted);
    SetText(isBroken ? Shuffled(whole) : whole);
    Redraw();
}

void GlitchText::Mend(float seconds)
{
    SetText(whole);
    TweenValue(*this, strength, 0, seconds, [this](float rest) {
        strength = rest;
        repeats = rest <= 0;
        Redraw();
    });
}

/// Each strip of a broken text slips to a side of its own.
void GlitchText::Draw(DrawList& list, Rect const& area, Color const& shown)
{
    constexpr int strips = 9;
    constexpr float apart = 5;
    auto const& layout = Placed();
    glm::vec2 const corner{area.min.x, area.max.y};
    if (repeats)
        return list.Draw(layout, corner, shown);

    auto const pixels = rect.WorldRect();
    float const height = pixels.Size().y / strips;
    for (int strip = 0; strip < strips; ++strip)
    {
        float const from = pixels.min.y + height * float(strip);
        float const way = (RandomUtility::RandomBool() ? distance : -distance) * strength;
        float const slip = way * float(std::sin(GetClock().unscaledTime * speed + strip * 1.7));
        list.PushClip({{list.Clip().min.x, from}, {list.Clip().max.x, from + height}});
        for (auto const& [shift, color] : {std::pair(-apart, left), {apart, right}, {0.0f, shown}})
            list.Draw(layout, corner + glm::vec2(slip + shift, 0), Color(glm::vec3(color), shown.a));
        list.PopClip();
    }
}

}
