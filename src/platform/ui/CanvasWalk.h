// The way through everything that is on, in drawing order. On the way all rectangles come to their places, and
// layouts that are out of date are done again.
#pragma once

#include "platform/ui/RectTransform.h"

namespace platform {

/// What a widget takes over from those above it.
struct WidgetState
{
    Affine toPixels;             ///< from the space of its rectangle to the window
    Rect clip;                   ///< in pixels: nothing is seen or touched beyond it
    CutCorners cut;              ///< of the nearest mask that has some
    float resolution = 1;        ///< pixels for each unit of the canvas when nothing is animated
    float alpha = 1;
    bool blocksTouches = true;
    bool isAllowed = true;       ///< to take input

    bool operator==(WidgetState const&) const = default;
};

struct SeenWidget
{
    RectTransform* rect;
    WidgetState state;

    /// What of it the window shows, in pixels.
    Rect Place() const { return state.toPixels.Bounds(rect->LocalRect()) & state.clip; }
};

class CanvasWalk
{
public:
    /// Everything that is on, back to front. Good until an object changes or the next call.
    static std::vector<SeenWidget> const& Run();

    static void Rebuild(RectTransform& rect);

private:
    /// An object to start from, with what it takes over.
    struct Start
    {
        SceneObject* object;
        WidgetState state;
        Rect parent;
    };

    static Start StartAt(SceneObject& object);
    static void Enter(SceneObject const& object, WidgetState& state);
    static void Arrange(RectTransform& rect, int axis);

    void Go(std::vector<Start> const& starts);
    void Visit(Start const& at, Start const* top, bool isStart = false);
    void VisitChildren(Start const& at, Start const* top, Rect const& area);

    std::vector<SeenWidget> seen;
    std::vector<SceneObject*> stale;     ///< the outermost of layouts that stand in each other
};

}
