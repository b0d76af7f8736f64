#pragma once

#include "platform/ui/ScrollRect.h"

namespace ziz {

ENUM(ScrollEdge, Left, Right, Top, Bottom)

/// A picture at an edge of a scroll view, which is seen while there is more behind that edge.
class ScrollArrow : public Component
{
public:
    Ref<ScrollRect> view;
    ScrollEdge edge = ScrollEdge::Right;

private:
    void OnLateUpdate() override;

    FIELDS(ScrollArrow, view, edge)
};

}
