#include "app/cover/Cover.h"

#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"

#include <glm/common.hpp>

namespace ziz {

Cover& Cover::Make(std::string name, int sortingOrder)
{
    auto& object = SceneTree::Persistent().Add(std::move(name));
    auto& canvas = object.Add<Canvas>();
    canvas.sortingOrder = sortingOrder;
    canvas.fillsWindow = true;
    object.Add<CanvasGroup>();
    auto& cover = object.Add<Cover>();
    cover.image = object.AddChild("colour").Add<Image>();
    cover.image->rect.FillParent();
    cover.SetColor(Black);
    cover.SetAlpha(0);
    return cover;
}

float Cover::Alpha() const
{
    return Object().Get<CanvasGroup>()->alpha;
}

void Cover::SetAlpha(float alpha)
{
    fade.Stop();
    Object().Get<CanvasGroup>()->alpha = alpha;
    SetActive(alpha > 0);
}

void Cover::SetColor(Color const& color)
{
    image->SetColor({glm::vec3(color), 1});
}

Task<> Cover::Fade(Color from, Color to, float seconds)
{
    auto const show = [this, from, to](float share) {
        auto const now = glm::mix(from, to, share);
        SetColor(now);
        Object().Get<CanvasGroup>()->alpha = now.a;
    };
    SetAlpha(from.a);
    SetActive(true);
    auto running = fade = Tween(*this, seconds, {.unscaled = true}, show);
    co_await running;
    SetActive(Alpha() > 0);
}

Task<> Cover::FadeTo(float alpha, float seconds)
{
    SetAlpha(Alpha());
    SetActive(true);
    TweenOptions options{.unscaled = true};
    auto running = fade = platform::FadeTo(Object(), alpha, seconds, options);
    co_await running;
    SetActive(Alpha() > 0);
}

}
