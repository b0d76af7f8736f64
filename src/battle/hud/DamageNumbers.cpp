#include "battle/hud/DamageNumbers.h"

#include "platform/content/Template.h"
#include "platform/content/Tween.h"
#include "platform/world/Camera.h"

namespace ziz::Battle {

CONTENT_COMPONENT(DamageNumbers)

void DamageNumbers::PopDamage(glm::vec3 place, DamageResult const& result, bool isTakenByUnit)
{
    if (result.ActualDamageValue > 0)
        Pop(place, fmt::to_string(result.ActualDamageValue), isTakenByUnit ? "loss" : result.IsCritical ? "lamp" : "white");
}

void DamageNumbers::PopMiss(glm::vec3 place) { Pop(place, "MISS", "mist"); }

void DamageNumbers::Pop(glm::vec3 place, std::string text, std::string_view color)
{
    auto const* camera = battle->camera->View();
    if (!camera)
        return;
    auto const pixel = camera->ToPixel(place);
    if (pixel.z < 0)
        return;
    auto& number = LoadTemplate<Text>("kit/TitleText", Object());
    number.SetText(std::move(text));
    number.SetColor(*ParseColor(color));
    number.SetTouchable(false);
    number.rect.SetAnchoredPosition(Object().transform.rect->ToLocal({pixel.x, pixel.y}));
    Rise(number).EndWith(Token()).Forget();
}

Task<> DamageNumbers::Rise(Ref<Text> number)
{
    auto const start = number->rect.AnchoredPosition();
    auto move = [number, start](float share) {
        if (!number)
            return;
        number->rect.SetAnchoredPosition(start + glm::vec2(0, 90 * share));
        number->SetAlpha(std::min(1.0f, 2 - 2 * share));
    };
    co_await TweenValue(*this, 0, 1, 0.7f, move);
    if (number)
        number->Object().Destroy();
}

}
