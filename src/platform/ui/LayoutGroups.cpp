#include "platform/ui/LayoutGroups.h"

#include "platform/ui/LayoutElement.h"

namespace platform {

std::vector<RectTransform*> LayoutGroup::Children() const
{
    std::vector<RectTransform*> children;
    for (auto const& child : Object().GetChildren())
    {
        if (!child->IsActiveSelf() || !child->transform.rect)
            continue;
        auto const* element = child->Get<LayoutElement>();
        if (!element || !element->ignoreLayout)
            children.push_back(child->transform.rect);
    }
    return children;
}

float LayoutGroup::AlignmentAlong(int axis) const
{
    int const place = int(childAlignment);
    return float(axis == 0 ? place % 3 : place / 3) / 2;
}

float LayoutGroup::StartAlong(int axis, float content) const
{
    float const free = rect.Size()[axis] - PaddingAlong(axis) - content;
    return (axis == 0 ? padding.left : padding.top) + free * AlignmentAlong(axis);
}

LayoutSize LinearLayoutGroup::SizeOf(RectTransform const& child, int axis) const
{
    bool const isControlled = axis == 0 ? controlWidth : controlHeight;
    bool const isExpanded = axis == 0 ? expandWidth : expandHeight;
    float const present = child.Size()[axis];
    auto size = isControlled ? Layout::Measure(child, axis) : LayoutSize{present, present, 0};
    if (isExpanded)
        size.flexible = std::max(size.flexible, 1.0f);
    return size;
}

LayoutSize LinearLayoutGroup::Measure(int axis) const
{
    LayoutSize total{0, 0, 0};
    auto const children = Children();
    for (auto const* child : children)
    {
        auto const size = SizeOf(*child, axis);
        if (axis == along)
            total = {total.min + size.min, total.preferred + size.preferred, total.flexible + size.flexible};
        else
            total = {std::max(total.min, size.min), std::max(total.preferred, size.preferred), std::max(total.flexible, size.flexible)};
    }
    float const gaps = axis == along && !children.empty() ? spacing * float(children.size() - 1) : 0;
    float const extra = PaddingAlong(axis) + gaps;
    return {total.min + extra, total.preferred + extra, total.flexible};
}

void LinearLayoutGroup::ArrangeChildren(int axis)
{
    auto const children = Children();
    if (axis == along)
        ArrangeAlong(axis, children);
    else
        ArrangeAcross(axis, children);
}

/// What is missing is taken from all between their smallest and their preferred sizes; what is left over
/// goes to those that stretch.
void LinearLayoutGroup::ArrangeAlong(int axis, std::span<RectTransform* const> children) const
{
    auto const total = Measure(axis);
    float const room = rect.Size()[axis];
    float const surplus = room - total.preferred;
    float const stretch = surplus > 0 && total.flexible > 0 ? surplus / total.flexible : 0;
    float const span = total.preferred - total.min;
    float const share = span > 0 ? std::clamp((room - total.min) / span, 0.0f, 1.0f) : 1;

    float place = surplus > 0 && stretch == 0 ? StartAlong(axis, total.preferred - PaddingAlong(axis))
                                              : (axis == 0 ? padding.left : padding.top);
    for (auto* child : children)
    {
        auto const size = SizeOf(*child, axis);
        float const length = glm::mix(size.min, size.preferred, share) + size.flexible * stretch;
        Put(*child, axis, place, length);
        place += length + spacing;
    }
}

void LinearLayoutGroup::ArrangeAcross(int axis, std::span<RectTransform* const> children) const
{
    float const room = rect.Size()[axis] - PaddingAlong(axis);
    for (auto* child : children)
    {
        auto const size = SizeOf(*child, axis);
        float const length = std::max(size.min, size.flexible > 0 ? room : std::min(room, size.preferred));
        Put(*child, axis, StartAlong(axis, length), length);
    }
}

void LinearLayoutGroup::Put(RectTransform& child, int axis, float start, float room) const
{
    if (axis == 0 ? controlWidth : controlHeight)
        return child.SetFromEdge(axis, start, room);
    float const size = child.Size()[axis];
    child.SetFromEdge(axis, start + (room - size) * AlignmentAlong(axis), size);
}

/// Columns and rows.
glm::ivec2 GridLayoutGroup::CellsFor(int count, glm::vec2 room) const
{
    auto const fit = [&](int axis) {
        float const step = cellSize[axis] + spacing[axis];
        float const free = room[axis] - PaddingAlong(axis) + spacing[axis] + 0.001f;
        return step > 0 ? std::max(1, int(free / step)) : std::max(1, count);
    };
    auto const linesOf = [&](int length) { return (count + length - 1) / length; };

    bool const isByRows = limit == GridLimit::Rows || (limit == GridLimit::None && fillColumnsFirst);
    int const length = std::max(1, limit != GridLimit::None ? limitCount : fit(isByRows ? 1 : 0));
    return isByRows ? glm::ivec2(linesOf(length), length) : glm::ivec2(length, linesOf(length));
}

LayoutSize GridLayoutGroup::Measure(int axis) const
{
    int const count = int(Children().size());
    auto const lengthOf = [&](int cells) {
        return PaddingAlong(axis) + (cellSize[axis] + spacing[axis]) * float(cells) - (cells > 0 ? spacing[axis] : 0);
    };
    if (axis == 0 && limit == GridLimit::None)
        return {lengthOf(std::min(count, 1)), lengthOf(int(std::ceil(std::sqrt(count)))), -1};

    float const size = lengthOf(CellsFor(count, rect.Size())[axis]);
    return {size, size, -1};
}

void GridLayoutGroup::ArrangeChildren(int axis)
{
    auto const children = Children();
    int const count = int(children.size());
    if (count == 0)
        return;

    auto const cells = CellsFor(count, rect.Size());
    int const used = std::min(cells[axis], count);
    float const start = StartAlong(axis, (cellSize[axis] + spacing[axis]) * float(used) - spacing[axis]);
    for (int i = 0; i < count; ++i)
    {
        int const place = fillColumnsFirst ? (axis == 0 ? i / cells.y : i % cells.y) : (axis == 0 ? i % cells.x : i / cells.x);
        children[size_t(i)]->SetFromEdge(axis, start + (cellSize[axis] + spacing[axis]) * float(place), cellSize[axis]);
    }
}

}
