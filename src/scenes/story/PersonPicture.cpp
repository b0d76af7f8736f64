#include "scenes/story/PersonPicture.h"

#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"

namespace ziz {

namespace {

constexpr double BlinkEvery = 4.3, BlinkLength = 0.13, LipsEvery = 0.19;
constexpr float Shade = 0.55f, StepBack = 0.03f, Breath = 0.004f, ShadeSeconds = 0.25f;

}

void PersonPicture::Show(Modules::Story::Person const& wanted)
{
    bool isSame = wanted.who == person.who && wanted.face == person.face;
    Object().SetActive(!wanted.who.empty());
    if (isSame || wanted.who.empty())
        return void(person = wanted);

    if (wanted.who != person.who)
        looks = {};
    person = wanted;
    Load(fmt::format("Contents/Story/People/{}_{}", person.who, ToString(person.face))).EndWith(Token()).Forget();
}

Task<> PersonPicture::Load(std::string face)
{
    constexpr std::string_view endings[Looks] = {"", "_shut", "_talking", "_shut_talking"};
    decltype(looks) loaded;
    for (size_t look = 0; look < Looks; ++look)
        loaded[look] = co_await ExternalResources::LoadAsset<Sprite>(fmt::format("{}{}.png", face, endings[look]));
    if (face == fmt::format("Contents/Story/People/{}_{}", person.who, ToString(person.face)))
        looks = std::move(loaded);
}

void PersonPicture::OnUpdate()
{
    seconds += GetClock().unscaledDelta;
    bool isShut = std::fmod(seconds, BlinkEvery) > BlinkEvery - BlinkLength;
    bool isOpen = isTalking && std::fmod(seconds, 2 * LipsEvery) > LipsEvery;
    light = std::clamp(light + (isLit ? 1 : -1) * GetClock().unscaledDelta / ShadeSeconds, 0.0f, 1.0f);

    auto& image = *Object().Get<Image>();
    image.SetSprite(looks[size_t(isShut) + 2 * size_t(isOpen)]);
    float grey = Shade + (1 - Shade) * light;
    image.SetColor({grey, grey, grey, image.GetSprite() ? 1.0f : 0.0f});
    float size = 1 - StepBack * (1 - light);
    float breath = Breath * float(std::sin(seconds * 1.7));
    Object().transform.localScale = {isMirrored ? -size : size, size + breath, 1};
}

}
