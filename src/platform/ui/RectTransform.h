// Where a widget lies in its parent, and what follows from it. Every answer is true at the moment it is given.
#pragma once

#include "platform/Enum.h"
#include "platform/Geometry.h"
#include "platform/SceneObject.h"

namespace platform {

class Canvas;
class CanvasGroup;
class Control;
class Graphic;
class LayoutPart;
class Mask;

/// From an object's own plane to its parent's.
Affine ToParent(Transform const& transform);

class RectTransform : public Component
{
public:
    RectTransform();
    ~RectTransform() override;

    /// Points of the parent, from (0, 0), its lower left corner, to (1, 1), between which this rectangle is hung.
    glm::vec2 AnchorMin() const { return anchorMin; }
    glm::vec2 AnchorMax() const { return anchorMax; }
    void SetAnchors(glm::vec2 min, glm::vec2 max);
    void SetAnchors(glm::vec2 point) { SetAnchors(point, point); }

    /// The point of this rectangle that its position, turn and scale refer to.
    glm::vec2 Pivot() const { return pivot; }
    void SetPivot(glm::vec2 point);

    /// Of the pivot, from the same point between the anchors.
    glm::vec2 AnchoredPosition() const;
    void SetAnchoredPosition(glm::vec2 position);

    /// How much larger than the distance between its anchors it is.
    glm::vec2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(glm::vec2 delta);

    /// Its lower left and upper right corner, each from its anchor.
    glm::vec2 OffsetMin() const { return AnchoredPosition() - sizeDelta * pivot; }
    glm::vec2 OffsetMax() const { return AnchoredPosition() + sizeDelta * (1.0f - pivot); }
    void SetOffsets(glm::vec2 min, glm::vec2 max);

    glm::vec2 Size() const { return LocalRect().Size(); }
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    /// Grows or shrinks around the pivot.
    void SetSize(glm::vec2 size);
    void SetWidth(float width) { SetSize({width, Height()}); }
    void SetHeight(float height) { SetSize({Width(), height}); }

    /// Covers the parent.
    void FillParent();
    /// Moves it so that this point of its own, from (0, 0), its lower left corner, to (1, 1), lies there in its parent.
    void PutAt(glm::vec2 place, glm::vec2 point);
    /// Hangs one side (0 for x, 1 for y) so far from the parent's left or upper edge.
    void SetFromEdge(int axis, float distance, float size);

    /// In its own space, where the pivot is (0, 0).
    Rect LocalRect() const;
    /// Lower left, upper left, upper right, lower right: in the window's pixels for widgets on a canvas.
    std::array<glm::vec3, 4> WorldCorners() const;
    Rect WorldRect() const;
    /// Around itself and all widgets below it.
    Rect WorldRectOfAll() const;
    /// In the space of a rectangle above it.
    Rect RectIn(RectTransform const& above) const;

    glm::vec2 ToLocal(glm::vec2 pixel) const { return Object().transform.ToLocal({pixel, 0}); }
    bool Contains(glm::vec2 pixel) const { return LocalRect().Contains(ToLocal(pixel)); }

    /// What the canvas has beyond this rectangle and all those around it, in pixels.
    glm::vec2 CalcSize() const;

    /// What its layout asks for, as text, pictures and layout groups have it; 0 if nothing does.
    glm::vec2 PreferredSize() const;

    /// Null above the canvas.
    RectTransform* Parent() const;
    /// The nearest canvas, on this object or above it.
    Canvas* GetCanvas() const;
    /// What the object shows; null if nothing.
    Graphic* GetGraphic() const { return graphic; }
    Control* GetControl() const { return control; }

    /// Motions draw it larger around its middle and further aside for a while. Neither its layout nor its copies know of it.
    float zoom = 1;
    glm::vec2 shift{0};

    /// The groups around it are laid out again in this frame's layout step.
    void MarkLayout() { needsLayout = true; }

    /// Brings the object's own position in line; whoever reads that through the transform need not call it.
    void Settle() const;
    /// Takes over a position that was given to the object itself.
    void TakePosition();

private:
    friend class Canvas;
    friend class CanvasGroup;
    friend class CanvasWalk;
    friend class Control;
    friend class Graphic;
    friend class Layout;
    friend class LayoutPart;
    friend class Mask;

    /// Where the parent's anchors put the pivot, and how large the rectangle gets.
    struct Hook
    {
        glm::vec2 pivot;
        glm::vec2 size;
    };

    Hook HookIn(Rect const& parent) const;
    Rect ParentRect() const;
    void PlaceIn(Rect const& parent) const;
    bool TakeNeedsLayout();

    glm::vec2 anchorMin{0.5f};
    glm::vec2 anchorMax{0.5f};
    glm::vec2 pivot{0.5f};
    mutable glm::vec2 anchoredPosition{0};
    glm::vec2 sizeDelta{100};
    mutable glm::vec2 placed{0};     ///< the position last given to the object: if it has another, someone moved it

    mutable Rect rect{{-50, -50}, {50, 50}};
    mutable bool needsLayout = true;
    size_t arranged = 0;             ///< stands for the children and settings of its last layout

    // What else the object has that the walks over all widgets need.
    Canvas* canvas = nullptr;
    CanvasGroup* group = nullptr;
    Control* control = nullptr;
    Graphic* graphic = nullptr;
    Mask* mask = nullptr;
    std::vector<LayoutPart*> layout;

    FIELDS(RectTransform, anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta, placed)
};

}
