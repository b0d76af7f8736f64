// Sizes and places that widgets get from their content and their parents. The frame does this by itself in its
// layout step, and only where something changed; Rebuild does it at once.
#pragma once

#include "platform/ui/Widget.h"

namespace platform {

/// The room a widget asks for along one axis. Below 0 there is no opinion.
struct LayoutSize
{
    float min = -1;
    float preferred = -1;
    float flexible = -1;         ///< its share of what is left over
};

/// A component that has a say in the layout: it measures, changes its own rectangle or places its children.
/// Axis 0 is x, 1 is y; all of x is done before y, since heights often follow from widths.
class LayoutPart : public Widget
{
public:
    explicit LayoutPart(glm::vec2 size = {100, 100});
    ~LayoutPart() override;

    virtual LayoutSize Measure(int) const { return {}; }
    /// The highest one with an opinion counts.
    virtual int Priority() const { return 0; }
    virtual void FitSelf(int) {}
    virtual void ArrangeChildren(int) {}
};

class Layout
{
public:
    /// Lays out everything below this rectangle, and its own children.
    static void Rebuild(RectTransform& rect);

    /// What its parts ask for; 0 where none has an opinion.
    static LayoutSize Measure(RectTransform const& rect, int axis);
};

}
