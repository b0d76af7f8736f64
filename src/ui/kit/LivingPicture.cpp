#include "ui/kit/LivingPicture.h"

#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"
#include "utility/Random.h"

namespace ziz {

CONTENT_COMPONENT(LivingPicture)

void LivingPicture::Show(std::string path)
{
    if (shown == path)
        return;
    shown = std::move(path);
    Load(shown).EndWith(Token()).Forget();
}

void LivingPicture::ShowNobody()
{
    shown.clear();
    looks = {};
}

/// He stays as he was until the new looks are there. Who was not there comes with the first.
Task<> LivingPicture::Load(std::string path)
{
    constexpr std::string_view endings[Looks] = {"", "_shut", "_talking", "_shut_talking"};
    auto const face = path.substr(0, path.rfind('.'));
    decltype(looks) loaded;
    for (size_t look = 0; look < Looks; ++look)
    {
        loaded[look] = co_await ExternalResources::LoadAsset<Sprite>(fmt::format("{}{}.png", face, endings[look]));
        if (path == shown && !looks[look])
            looks[look] = loaded[Calm];
    }
    if (path == shown)
        looks = std::move(loaded);
}

void LivingPicture::OnUpdate()
{
    constexpr double shortest = 1, longest = 5, blink = 0.13, lipsEvery = 0.19;
    constexpr float breath = 0.004f;
    seconds += GetClock().unscaledDelta;
    if (seconds > blinkAt + blink)
        blinkAt = seconds + RandomUtility::RandomInRange(shortest, longest);
    bool const isShut = seconds > blinkAt;
    bool const isOpen = isTalking && std::fmod(seconds, 2 * lipsEvery) > lipsEvery;

    auto& image = *Object().Get<Image>();
    image.SetSprite(looks[size_t(isShut) + 2 * size_t(isOpen)]);
    image.SetEnabled(image.GetSprite() != nullptr);
    Object().transform.localScale = {isMirrored ? -size : size, size + breath * float(std::sin(seconds * 1.7)), 1};
}

}
