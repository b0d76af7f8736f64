#include "platform/ui/RectTransform.h"

#include "platform/ui/Canvas.h"
#include "platform/ui/Layout.h"

namespace platform {

Affine ToParent(Transform const& transform)
{
    glm::vec2 const origin(transform.localPosition), scale(transform.localScale);
    if (transform.localRotation == glm::quat(1, 0, 0, 0))
        return {.x = {scale.x, 0}, .y = {0, scale.y}, .origin = origin};
    auto const turned = glm::mat3_cast(transform.localRotation);
    return {.x = glm::vec2(turned[0]) * scale.x, .y = glm::vec2(turned[1]) * scale.y, .origin = origin};
}

RectTransform::RectTransform()
{
    Object().transform.rect = this;
}

RectTransform::~RectTransform()
{
    Object().transform.rect = nullptr;
}

void RectTransform::SetAnchors(glm::vec2 min, glm::vec2 max)
{
    Settle();
    anchorMin = min;
    anchorMax = max;
    Settle();
}

void RectTransform::SetPivot(glm::vec2 point)
{
    Settle();
    pivot = point;
    Settle();
}

glm::vec2 RectTransform::AnchoredPosition() const
{
    Settle();
    return anchoredPosition;
}

void RectTransform::SetAnchoredPosition(glm::vec2 position)
{
    Settle();
    anchoredPosition = position;
    Settle();
}

void RectTransform::SetSizeDelta(glm::vec2 delta)
{
    Settle();
    sizeDelta = delta;
    Settle();
}

void RectTransform::SetOffsets(glm::vec2 min, glm::vec2 max)
{
    SetSizeDelta(max - min);
    SetAnchoredPosition(min + sizeDelta * pivot);
}

void RectTransform::SetSize(glm::vec2 size)
{
    SetSizeDelta(sizeDelta + size - Size());
}

void RectTransform::FillParent()
{
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({0, 0}, {0, 0});
}

void RectTransform::PutAt(glm::vec2 place, glm::vec2 point)
{
    auto& position = Object().transform.localPosition;
    position = {place + (pivot - point) * Size(), position.z};
}

void RectTransform::SetFromEdge(int axis, float distance, float size)
{
    Settle();
    bool const isVertical = axis == 1;
    anchorMin[axis] = anchorMax[axis] = isVertical ? 1 : 0;
    sizeDelta[axis] = size;
    anchoredPosition[axis] = isVertical ? -distance - size * (1 - pivot.y) : distance + size * pivot.x;
    Settle();
}

RectTransform* RectTransform::Parent() const
{
    for (auto* above = Object().Parent(); above; above = above->Parent())
        if (above->transform.rect)
            return above->transform.rect;
    return nullptr;
}

Canvas* RectTransform::GetCanvas() const
{
    for (auto const* at = this; at; at = at->Parent())
        if (at->canvas)
            return at->canvas;
    return nullptr;
}

/// Objects without a rectangle hand on that of their parent.
Rect RectTransform::ParentRect() const
{
    auto const* parent = Parent();
    return parent ? parent->LocalRect() : Rect();
}

RectTransform::Hook RectTransform::HookIn(Rect const& parent) const
{
    glm::vec2 const from = parent.min + parent.Size() * anchorMin;
    glm::vec2 const span = parent.Size() * (anchorMax - anchorMin);
    return {.pivot = from + span * pivot, .size = span + sizeDelta};
}

void RectTransform::PlaceIn(Rect const& parent) const
{
    if (canvas && canvas->IsRoot())
        return canvas->PlaceOnScreen();

    auto const [hook, size] = HookIn(parent);
    auto& position = Object().transform.localPosition;
    if (glm::vec2(position) != placed)
        anchoredPosition = glm::vec2(position) - hook;

    placed = hook + anchoredPosition;
    position = {placed, position.z};
    if (size == rect.Size() && rect.min == -size * pivot)
        return;
    rect = Rect::At(-size * pivot, size);
    needsLayout = true;
}

void RectTransform::Settle() const
{
    PlaceIn(ParentRect());
}

/// Settings are plain values: their bytes tell whether one has changed.
static size_t HashOf(LayoutPart const& part)
{
    size_t hash = 0;
    for (auto const& field : part.GetType().fields())
        if (field.type->kind != Kind::Text && field.type->kind != Kind::List)
            hash = hash * 31 + std::hash<std::string_view>()({reinterpret_cast<char const*>(&part) + field.offset, field.type->size});
    return hash;
}

bool RectTransform::TakeNeedsLayout()
{
    if (layout.empty())
        return std::exchange(needsLayout, false);

    size_t present = 0;
    for (auto const* part : layout)
        present = present * 31 + HashOf(*part);
    for (auto const& child : Object().GetChildren())
        if (child->IsActive())
            present = present * 31 + reinterpret_cast<uintptr_t>(child.Get());
    bool const hasChanged = std::exchange(arranged, present) != present;
    return std::exchange(needsLayout, false) || hasChanged;
}

void RectTransform::TakePosition()
{
    anchoredPosition = glm::vec2(Object().transform.localPosition) - HookIn(ParentRect()).pivot;
    placed = Object().transform.localPosition;
}

Rect RectTransform::LocalRect() const
{
    Settle();
    return rect;
}

std::array<glm::vec3, 4> RectTransform::WorldCorners() const
{
    auto const [min, max] = LocalRect();
    auto const world = Object().transform.WorldMatrix();
    auto const at = [&](float x, float y) { return glm::vec3(world * glm::vec4(x, y, 0, 1)); };
    return {at(min.x, min.y), at(min.x, max.y), at(max.x, max.y), at(max.x, min.y)};
}

Rect RectTransform::WorldRect() const
{
    auto const corners = WorldCorners();
    return {glm::vec2(corners[0]), glm::vec2(corners[2])};
}

Rect RectTransform::WorldRectOfAll() const
{
    auto all = WorldRect();
    for (auto const* below : Object().GetAllInChildren<RectTransform>(true))
    {
        auto const rect = below->WorldRect();
        all = {glm::min(all.min, rect.min), glm::max(all.max, rect.max)};
    }
    return all;
}

Rect RectTransform::RectIn(RectTransform const& above) const
{
    auto const own = LocalRect();
    Affine way;
    for (auto const* at = &Object(); at && at != &above.Object(); at = at->Parent())
    {
        if (at->transform.rect)
            at->transform.rect->Settle();
        way = ToParent(at->transform) * way;
    }
    return way.Bounds(own);
}

glm::vec2 RectTransform::CalcSize() const
{
    glm::vec2 taken{0};
    for (auto const* at = this; at; at = at->Parent())
    {
        if (at->canvas)
            return at->canvas->Area().Size() - taken;
        taken += at->Size();
    }
    return {};
}

glm::vec2 RectTransform::PreferredSize() const
{
    return {Layout::Measure(*this, 0).preferred, Layout::Measure(*this, 1).preferred};
}

}
