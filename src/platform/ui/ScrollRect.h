// A window onto something larger, which is dragged behind it.
#pragma once

#include "platform/Event.h"
#include "platform/ui/Control.h"
#include "platform/ui/Scrollbar.h"

namespace platform {

ENUM(ScrollMovement,
    Free,            ///< the content can be dragged away
    Elastic,         ///< it springs back when it was dragged too far
    Clamped)         ///< it stops at its ends

class ScrollRect : public Control, public DragHandler, public WheelHandler
{
public:
    ScrollRect() : Control({640, 480}) {}

    /// From 0, its left or lower end, to 1.
    Event<glm::vec2> onValueChanged;

    Ref<RectTransform> content;
    Ref<RectTransform> viewport;             ///< the part of this object that shows the content; all of it if none
    Ref<Scrollbar> horizontalScrollbar, verticalScrollbar;
    bool horizontal = true, vertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    float elasticity = 0.1f;                 ///< seconds it takes to spring back, roughly
    bool inertia = true;
    float decelerationRate = 0.135f;         ///< the share of its speed that is left after a second
    float wheelStep = 80;
    bool isLocked = false;                   ///< stays where it is

    /// Where new rows go. One that stands alone gets a column that grows with them.
    SceneObject& Content();

    glm::vec2 NormalizedPosition() const;
    /// Works before the list is shown, too.
    void SetNormalizedPosition(glm::vec2 position);
    float HorizontalPosition() const { return NormalizedPosition().x; }
    float VerticalPosition() const { return NormalizedPosition().y; }
    void SetHorizontalPosition(float position) { SetNormalizedPosition(0, position); }
    void SetVerticalPosition(float position) { SetNormalizedPosition(1, position); }

    /// Units of the canvas in a second.
    glm::vec2 Velocity() const { return velocity; }
    void SetVelocity(glm::vec2 wanted) { velocity = wanted; }
    void StopMovement() { velocity = {0, 0}; }
    bool IsDragging() const { return isDragging; }

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;

protected:
    void MakeLook() override;
    /// Prepares a content that was just made for what it is to hold: a column of rows.
    virtual void PrepareContent();
    void OnLateUpdate() override;
    RectTransform const& View() const { return viewport ? *viewport : rect; }
    void OnDisable() override;

private:
    Rect ContentArea() const;
    glm::vec2 Excess(glm::vec2 moved = {0, 0}) const;
    void SetNormalizedPosition(int axis, float position);
    void MoveContent(glm::vec2 position);
    void Glide(float seconds);
    void ShowOnBars();
    void FollowBar(Ref<Scrollbar> const& bar, int axis);

    std::array<std::optional<float>, 2> awaited;  ///< positions that were set while nothing was laid out
    glm::vec2 velocity{0};
    bool isDragging = false;
    glm::vec2 grabbedAt{0};                  ///< of the pointer, in the view's own space
    glm::vec2 contentStart{0};
    glm::vec2 lastPosition{0};

    FIELDS(ScrollRect, content, viewport, horizontalScrollbar, verticalScrollbar, horizontal, vertical, movement, elasticity,
           inertia, decelerationRate, wheelStep)
};

}
