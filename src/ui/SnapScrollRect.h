// A scroll view that glides until one of its targets stands in the middle.
#pragma once

#include "platform/ui/ScrollRect.h"

namespace ziz {

class SnapScrollRect : public ScrollRect
{
public:
    SnapScrollRect() { movement = ScrollMovement::Free; }

    float smoothness = 10;     ///< the share of the way in a second
    float fitRange = 10;       ///< from here it jumps

    /// Tells what stands in the middle now.
    Event<Ref<SceneObject>> onSnap;

    /// After a drag, the nearest of these is the next.
    void RegisterTargets(std::vector<Ref<SceneObject>> targets) { snapTargets = std::move(targets); }
    void Snap(Ref<SceneObject> target);
    void StopSnap() { snapTarget = resting = nullptr; }

    void OnBeginDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

protected:
    void OnLateUpdate() override;

private:
    /// From the target's middle to that of the view, along the axes that scroll.
    glm::vec2 WayTo(SceneObject const& target) const;

    std::vector<Ref<SceneObject>> snapTargets;
    Ref<SceneObject> snapTarget;
    Ref<SceneObject> resting;  ///< stays in the middle when the screen changes its shape
    bool isHeld = false;

    FIELDS_AFTER(ScrollRect, SnapScrollRect, smoothness, fitRange)
};

}
