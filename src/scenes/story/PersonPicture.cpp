#include "scenes/story/PersonPicture.h"

#include "platform/Clock.h"

namespace ziz {

bool PersonPicture::Show(Modules::Story::Person const& wanted)
{
    Object().SetActive(!wanted.who.empty());
    bool const isOther = std::exchange(who, wanted.who) != wanted.who;
    if (isOther)
        ShowNobody();
    stance = wanted.stance;
    Object().transform.rect->shift = stance.shift;
    if (!who.empty())
        LivingPicture::Show(fmt::format("Contents/Story/People/{}_{}.png", who, ToString(wanted.face)));
    return isOther;
}

void PersonPicture::OnUpdate()
{
    constexpr float shade = 0.55f, stepBack = 0.03f, seconds = 0.25f;
    light = std::clamp(light + (isLit ? 1 : -1) * GetClock().unscaledDelta / seconds, 0.0f, 1.0f);
    size = stance.scale * (1 - stepBack * (1 - light));
    LivingPicture::OnUpdate();
    float const grey = shade + (1 - shade) * light;
    Object().Get<Image>()->SetColor(stance.color * Color(grey, grey, grey, 1));
}

}
