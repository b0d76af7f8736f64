#include "platform/ui/Slider.h"

#include "platform/ui/Look.h"

namespace platform {

void Slider::SetRange(float min, float max)
{
    minValue = min;
    maxValue = max;
    Set(value, true);
    Show();
}

void Slider::SetWholeNumbers(bool wanted)
{
    wholeNumbers = wanted;
    Set(value, true);
}

void Slider::Set(float wanted, bool notifies)
{
    wanted = std::clamp(wanted, std::min(minValue, maxValue), std::max(minValue, maxValue));
    if (wholeNumbers)
        wanted = std::round(wanted);
    if (std::exchange(value, wanted) == wanted)
        return;
    Show();
    if (notifies)
        onValueChanged.Send(value);
}

void Slider::Show()
{
    float const share = NormalizedValue();
    if (fillRect)
        SetSpan(*fillRect, direction, 0, share);
    if (handleRect)
        SetSpan(*handleRect, direction, share, share);
}

RectTransform const* Slider::Way() const
{
    auto const& part = handleRect ? handleRect : fillRect;
    return part ? part->Parent() : nullptr;
}

void Slider::OnPointerDown(PointerEvent& event)
{
    Selectable::OnPointerDown(event);
    bool const isOnHandle = handleRect && handleRect->Contains(event.position);
    grip = isOnHandle && Way() ? ShareAt(*Way(), direction, event.position) - NormalizedValue() : 0;
    if (!isOnHandle)
        Follow(event);
}

void Slider::OnDrag(PointerEvent& event)
{
    Follow(event);
}

void Slider::Follow(PointerEvent const& event)
{
    auto const* way = Way();
    if (way && IsInteractable())
        SetValue(glm::mix(minValue, maxValue, std::clamp(ShareAt(*way, direction, event.position) - grip, 0.0f, 1.0f)));
}

void Slider::MakeLook()
{
    if (!fillRect && !handleRect)
        MakeParts();
    Show();
    Selectable::MakeLook();
}

void Slider::MakeParts()
{
    constexpr float Thickness = 20, Handle = 64;
    bool const isFlat = AxisOf(direction) == 0;
    auto const addWay = [&](std::string name, float thickness) -> SceneObject& {
        auto& way = Look::AddFilling(Object(), std::move(name));
        way.SetAnchors(isFlat ? glm::vec2(0, 0.5f) : glm::vec2(0.5f, 0), isFlat ? glm::vec2(1, 0.5f) : glm::vec2(0.5f, 1));
        way.SetSizeDelta(isFlat ? glm::vec2(-Handle, thickness) : glm::vec2(thickness, -Handle));
        return way.Object();
    };

    // Touches count on the whole height, not only on the thin line.
    Look::GiveBackground(Object(), nullptr, Transparent);
    Look::AddImage(addWay("Groove", Thickness), "Line", Look::RoundedLine(), Look::Groove);
    fillRect = Look::AddImage(addWay("Filled", Thickness), "Fill", Look::RoundedLine(), Look::Accent).rect;
    auto& handle = Look::AddImage(addWay("Way", Handle), "Handle", Look::Disc(), White);
    handle.rect.SetSizeDelta(isFlat ? glm::vec2(Handle, 0) : glm::vec2(0, Handle));
    handleRect = handle.rect;
    targetGraphic = handle;
}

}
