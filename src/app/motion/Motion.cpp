#include "app/motion/Motion.h"

#include "platform/ui/CanvasGroup.h"

namespace ziz::Motion {

namespace {

CanvasGroup& GroupOf(SceneObject& object)
{
    return object.GetOrAdd<CanvasGroup>();
}

Tween Zoom(SceneObject& object, float from, float to, float seconds, TweenOptions const& options)
{
    auto& rect = *object.transform.rect;
    return TweenValue(rect, from, to, seconds, [&rect](float zoom) { rect.zoom = zoom; }, options);
}

Tween Shift(SceneObject& object, glm::vec2 from, float seconds, TweenOptions const& options)
{
    auto& rect = *object.transform.rect;
    return TweenValue(rect, 1, 0, seconds, [&rect, from](float share) { rect.shift = from * share; }, options);
}

Tween Fade(SceneObject& object, float from, float to, float seconds, TweenOptions const& options)
{
    auto& group = GroupOf(object);
    return TweenValue(group, from, to, seconds, [&group](float alpha) { group.alpha = alpha; }, options);
}

/// What a window or a screen has in front of its own picture.
std::vector<SceneObject*> PartsOf(SceneObject& object)
{
    std::vector<SceneObject*> parts;
    for (auto const& child : object.GetChildren())
        if (child->transform.rect && child->name != "background")
            parts.push_back(child.Get());
    return parts;
}

}

void Open(SceneObject& window)
{
    constexpr float seconds = 0.22f, dimSeconds = 0.15f, firstZoom = 0.94f;
    Fade(window, 0, 1, dimSeconds, {.unscaled = true});
    for (auto* part : PartsOf(window))
        Zoom(*part, firstZoom, 1, seconds, {.ease = Ease::OutBack, .unscaled = true});
}

Task<> ShowFor(SceneObject& notice, double seconds, float fade)
{
    Ref<SceneObject> const shown = notice;
    notice.SetActive(true);
    if (fade > 0)
        co_await FadeTo(notice, 1, fade);
    co_await Seconds(seconds);
    if (fade > 0 && shown)
        co_await FadeTo(notice, 0, fade);
    if (shown)
        notice.SetActive(false);
}

Task<> Close(SceneObject& window)
{
    constexpr float seconds = 0.14f, lastZoom = 0.97f;
    auto& group = GroupOf(window);
    group.blocksTouches = false;
    for (auto* part : PartsOf(window))
        Zoom(*part, 1, lastZoom, seconds, {.ease = Ease::InQuad, .unscaled = true});
    auto fade = Fade(window, group.alpha, 0, seconds, {.ease = Ease::InQuad, .unscaled = true});
    co_await fade;
}

/// A layout that brings its own background moves by its parts.
void EnterScreen(SceneObject& screen, bool isBack)
{
    constexpr float seconds = 0.25f, way = 60;
    for (auto* part : PartsOf(screen))
        if (part->Find("background"))
            EnterScreen(*part, isBack);
        else
            Shift(*part, {isBack ? -way : way, 0}, seconds, {.ease = Ease::OutCubic, .unscaled = true});
}

void EnterCell(SceneObject& cell, int index)
{
    constexpr float seconds = 0.2f, apart = 0.03f, way = 30;
    constexpr int most = 8;
    TweenOptions const options{.ease = Ease::OutCubic, .delay = apart * float(std::min(index, most)), .unscaled = true};
    GroupOf(cell).alpha = 0;
    cell.transform.rect->shift = {0, -way};
    Fade(cell, 0, 1, seconds, options);
    Shift(cell, {0, -way}, seconds, options);
}

void EnterReward(SceneObject& slot, int index)
{
    constexpr float seconds = 0.18f, apart = 0.08f, firstZoom = 1.3f;
    TweenOptions const options{.ease = Ease::OutBack, .delay = apart * float(index), .unscaled = true};
    GroupOf(slot).alpha = 0;
    Fade(slot, 0, 1, seconds / 2, {.delay = options.delay, .unscaled = true});
    Zoom(slot, firstZoom, 1, seconds, options);
}

Tween Fill(Image& gauge, float share)
{
    constexpr float seconds = 0.6f;
    return TweenValue(gauge, gauge.FillAmount(), share, seconds, [&gauge](float amount) { gauge.SetFillAmount(amount); }, {.ease = Ease::OutCubic});
}

void Fill(Image& gauge, Image& behind, float value, float bonus, float most)
{
    auto const shareOf = [most](float amount) { return most > 0 ? std::min(amount / most, 1.0f) : 0; };
    Fill(gauge, shareOf(value));
    Fill(behind, shareOf(value + bonus));
}

std::function<std::string(int64_t)> WithBonus(int64_t bonus)
{
    return [bonus](int64_t number) { return bonus == 0 ? fmt::to_string(number) : fmt::format("{} +({})", number, bonus); };
}

Tween Count(Text& text, int64_t from, int64_t to, std::function<std::string(int64_t)> format)
{
    constexpr float seconds = 0.6f;
    if (!format)
        format = [](int64_t number) { return fmt::to_string(number); };
    auto show = [&text, from, to, format = std::move(format)](float share) {
        text.SetText(format(from + int64_t(double(to - from) * share)));
    };
    return TweenValue(text, 0, 1, seconds, std::move(show), {.ease = Ease::OutCubic});
}

}
