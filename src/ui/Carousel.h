// A row of cards of which one stands in front. Its neighbours come in under the finger, or by themselves.
#pragma once

#include "platform/content/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/PointerEvents.h"

namespace ziz {

/// On whatever the finger may be drawn across. `card` gets two neighbours like itself, which is enough for any number.
class Carousel : public Widget, public DragHandler
{
public:
    float apart = 1240;              ///< from card to card, in units of the canvas
    bool isMovable = true;

    /// The card so many places to the right of the one in front, from -1 to 1.
    SceneObject& Card(int place) const { return *cards[size_t(front + place + Count) % Count]; }
    /// Brings the next card (1) or the one before it (-1), unless the cards still move.
    void Slide(int by);

    /// What was the next card is in front now (1), or the one before it (-1): that end needs something new to show.
    Event<int> onPassed;

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

private:
    static constexpr int Count = 3;

    void OnWake() override;
    void Pass(int by);
    void Place(float wanted);
    void Rest();

    Ref<SceneObject> card;
    std::array<Ref<SceneObject>, Count> cards;
    int front = 0;
    float moved = 0, dragged = 0;    ///< of the card in front, and of the finger; to the right
    bool isHeld = false;
    Tween gliding;

    FIELDS(Carousel, apart, isMovable, card)
};

}
