#include "ui/PictureWindow.h"

#include "framework/assets/ExternalResources.h"

namespace ziz {

CONTENT_COMPONENT(PictureGrip)
CONTENT_COMPONENT(PictureWindow)

void PictureGrip::Start(PictureZoom const& wanted)
{
    zoom = wanted;
    Stand();
}

void PictureGrip::Turn()
{
    isTurned = !isTurned;
    Stand();
}

/// Lying, it is seen whole.
void PictureGrip::Stand()
{
    rect.SetAnchoredPosition({0, isTurned ? 0 : -zoom.lowered});
    Object().transform.localRotation = glm::angleAxis(isTurned ? glm::radians(90.f) : 0.0f, glm::vec3(0, 0, 1));
}

void PictureGrip::OnPointerDown(PointerEvent& event)
{
    if (fingers.empty())
        wasDragged = false;
    fingers[event.pointer] = event.position;
    scaleBefore = Scale();
    spreadBefore = Spread();
}

void PictureGrip::OnPointerClick(PointerEvent&)
{
    if (!wasDragged)
        onTap.Send();
}

void PictureGrip::OnDrag(PointerEvent& event)
{
    auto const from = std::exchange(fingers[event.pointer], event.position);
    if (fingers.size() == 1)
        return Move(from, event.position);
    constexpr float strength = 0.7f;
    if (spreadBefore > 0)
        SetScale(scaleBefore * (1 + (Spread() / spreadBefore - 1) * strength));
}

void PictureGrip::OnScroll(PointerEvent& event)
{
    constexpr float step = 0.1f;
    SetScale(Scale() * (1 + event.wheel.y * step));
}

void PictureGrip::Move(glm::vec2 from, glm::vec2 to)
{
    constexpr glm::vec2 farthest{854, 388};
    auto const& screen = *rect.Parent();
    rect.SetAnchoredPosition(glm::clamp(rect.AnchoredPosition() + screen.ToLocal(to) - screen.ToLocal(from), -farthest, farthest));
}

void PictureGrip::SetScale(float wanted)
{
    Object().transform.localScale = glm::vec3(std::clamp(wanted, zoom.smallest, zoom.largest));
}

/// The square of their distance; 0 unless there are two fingers.
float PictureGrip::Spread() const
{
    if (fingers.size() < 2)
        return 0;
    auto const apart = fingers.begin()->second - std::next(fingers.begin())->second;
    return glm::dot(apart, apart);
}

void PictureWindow::Prepare(std::string path, PictureZoom zoom)
{
    touch.emplace();
    ExternalResources::Show(picture, std::move(path)).Forget();
    picture->rect.SetHeight(zoom.height);
    grip->Start(zoom);
    grip->onTap.Subscribe(*this, [this] { Press(WindowResult::Cancel); });
    rotateButton->onClick.Subscribe(*this, [this] {
        grip->Turn();
        rotateButton->Object().Find("icon")->transform.localRotation = grip->Object().transform.localRotation;
    });
}

}
