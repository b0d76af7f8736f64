#include "devkit/screens/DebugToast.h"

#include "app/CanvasOrder.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"

namespace ziz::devkit {

/// Half a second to come, half a second to go.
void ToastChip::OnUpdate()
{
    constexpr double lifetime = 3;
    double const age = GetClock().unscaledTime - since;
    Object().Get<CanvasGroup>()->alpha = float(std::clamp(2 * std::min(age, lifetime - age), 0.0, 1.0));
    if (age >= lifetime)
        Object().Destroy();
}

void DebugToast::Show(std::string text)
{
    if (!isOn)
        return;
    Log("{}", text);
    if (!shown)
    {
        auto& canvas = SceneTree::Persistent().Add("Toasts").Add<Canvas>();
        canvas.sortingOrder = CanvasOrder::Touches;
        shown = canvas.Object().Add<DebugToast>();
    }
    auto& chip = LoadTemplate<ToastChip>("devkit/Toast", shown->Object());
    chip.Show(std::move(text));
    auto& rect = *chip.Object().transform.rect;
    auto const* last = shown->chips.empty() || !shown->chips.back() ? nullptr : shown->chips.back()->Object().transform.rect;
    rect.SetAnchoredPosition({rect.AnchoredPosition().x, last ? last->AnchoredPosition().y - last->Size().y : 0});
    shown->chips.emplace_back(chip);
}

/// Where one has gone, those below it rise.
void DebugToast::OnUpdate()
{
    constexpr float speed = 1280;
    std::erase_if(chips, [](auto const& chip) { return !chip; });
    float top = 0;
    for (auto const& chip : chips)
    {
        auto& rect = *chip->Object().transform.rect;
        auto const place = rect.AnchoredPosition();
        rect.SetAnchoredPosition({place.x, std::min(top, place.y + speed * GetClock().unscaledDelta)});
        top -= rect.Size().y;
    }
}

}
