// Parents that place their children: in a row, in a column, in a grid.
#pragma once

#include "platform/ui/Layout.h"

namespace platform {

ENUM(Alignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight)

struct Padding
{
    float left = 0, right = 0, top = 0, bottom = 0;

    FIELDS(Padding, left, right, top, bottom)
};

class LayoutGroup : public LayoutPart
{
public:
    Padding padding;
    Alignment childAlignment = Alignment::UpperLeft;

protected:
    using LayoutPart::LayoutPart;

    /// Those that are on and take part.
    std::vector<RectTransform*> Children() const;
    float PaddingAlong(int axis) const { return axis == 0 ? padding.left + padding.right : padding.top + padding.bottom; }
    /// From the left or upper edge to a content of this size.
    float StartAlong(int axis, float content) const;
    /// 0 is left or up, 1 right or down.
    float AlignmentAlong(int axis) const;

    FIELDS(LayoutGroup, padding, childAlignment)
};

/// Children keep their sizes unless the group is told to control them.
class LinearLayoutGroup : public LayoutGroup
{
public:
    explicit LinearLayoutGroup(int axis) : along(axis) {}

    float spacing = 0;
    bool controlWidth = false, controlHeight = false;    ///< gives children the size their layout asks for
    bool expandWidth = false, expandHeight = false;      ///< shares what is left over among all

    LayoutSize Measure(int axis) const override;
    void ArrangeChildren(int axis) override;

private:
    LayoutSize SizeOf(RectTransform const& child, int axis) const;
    void ArrangeAlong(int axis, std::span<RectTransform* const> children) const;
    void ArrangeAcross(int axis, std::span<RectTransform* const> children) const;
    void Put(RectTransform& child, int axis, float start, float room) const;

    int along;

    FIELDS_AFTER(LayoutGroup, LinearLayoutGroup, spacing, controlWidth, controlHeight, expandWidth, expandHeight)
};

class HorizontalLayoutGroup : public LinearLayoutGroup
{
public:
    HorizontalLayoutGroup() : LinearLayoutGroup(0) {}
};

class VerticalLayoutGroup : public LinearLayoutGroup
{
public:
    VerticalLayoutGroup() : LinearLayoutGroup(1) {}
};

ENUM(GridLimit, None, Columns, Rows)

class GridLayoutGroup : public LayoutGroup
{
public:
    glm::vec2 cellSize{100};
    glm::vec2 spacing{0};
    bool fillColumnsFirst = false;
    GridLimit limit = GridLimit::None;
    int limitCount = 1;

    LayoutSize Measure(int axis) const override;
    void ArrangeChildren(int axis) override;

private:
    glm::ivec2 CellsFor(int count, glm::vec2 room) const;

    FIELDS_AFTER(LayoutGroup, GridLayoutGroup, cellSize, spacing, fillColumnsFirst, limit, limitCount)
};

}
