// A walk over everything that is on, in drawing order.
#pragma once

#include "platform/ui/RectTransform.h"

namespace platform {

/// What a widget takes over from those above it.
struct WidgetState
{
    Affine toPixels;             ///< from the space of its rectangle to the window
    Rect clip;                   ///< in pixels: nothing is seen or touched beyond it
    float resolution = 1;        ///< pixels for each unit of the canvas when nothing is animated
    float alpha = 1;
    bool blocksTouches = true;
};

class CanvasWalk
{
public:
    using Visit = std::function<void(RectTransform& rect, WidgetState const& state)>;

    /// Back to front.
    static void Run(Visit const& visit);

private:
    explicit CanvasWalk(Visit const& visit) : visit(visit) {}

    static WidgetState StateAbove(SceneObject const& object);
    static void Enter(SceneObject const& object, WidgetState& state);
    void Go(SceneObject const& object, WidgetState state, bool isStart = false) const;

    Visit const& visit;
};

}
