#include "ui/Carousel.h"

#include "platform/ui/Canvas.h"

namespace ziz {

CONTENT_COMPONENT(Carousel)

void Carousel::OnWake()
{
    cards = {card, Ref(&Instantiate(*card, card->Parent())), Ref(&Instantiate(*card, card->Parent()))};
    for (auto const& each : cards)
        each->GetOrAdd<CanvasGroup>();
    Place(0);
}

void Carousel::Slide(int by)
{
    if (isHeld || gliding.IsRunning())
        return;
    Pass(by);
    Rest();
}

void Carousel::OnBeginDrag(PointerEvent&)
{
    isHeld = isMovable;
    dragged = 0;
    if (isHeld)
        gliding.Stop();
}

/// A long way passes several cards.
void Carousel::OnDrag(PointerEvent& event)
{
    if (!isHeld)
        return;
    auto const* canvas = rect.GetCanvas();
    float const way = event.delta.x / (canvas ? canvas->ScaleFactor() : 1);
    dragged += way;
    Place(moved + way);
    if (std::abs(moved) > apart / 2)
        Pass(moved < 0 ? 1 : -1);
}

/// Let go a little way on, the next card comes by itself.
void Carousel::OnEndDrag(PointerEvent&)
{
    constexpr float enough = 0.12f;
    if (!std::exchange(isHeld, false))
        return;
    if (moved * dragged > 0 && std::abs(moved) > apart * enough)
        Pass(moved < 0 ? 1 : -1);
    Rest();
}

void Carousel::Pass(int by)
{
    front = (front + by + Count) % Count;
    Place(moved + apart * float(by));
    onPassed.Send(by);
}

/// The farther from the front, the fainter.
void Carousel::Place(float wanted)
{
    moved = wanted;
    for (int place = -1; place <= 1; ++place)
    {
        auto& shown = Card(place);
        float const x = moved + apart * float(place), alpha = std::max(1 - std::abs(x) / apart, 0.f);
        shown.transform.rect->shift = {x, 0};
        shown.Get<CanvasGroup>()->alpha = alpha;
        shown.SetActive(alpha > 0);
    }
}

void Carousel::Rest()
{
    constexpr float seconds = 0.3f;
    gliding = TweenValue(*this, moved, 0, seconds, [this](float now) { Place(now); }, {.ease = Ease::OutCubic, .unscaled = true});
}

}
