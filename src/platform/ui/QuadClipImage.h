#pragma once

#include "platform/ui/Graphic.h"

namespace platform {

ENUM(QuadEdge, Left, Top, Right, Bottom)

/// Lies on the middle of an edge and looks outward.
struct EdgeOrnament
{
    QuadEdge edge = QuadEdge::Left;
    Ref<RectTransform> object;
    float border = 0;                ///< it isn't seen so near the border of the rectangle, whose sides are 1 long
    float shortest = 0;              ///< nor on a shorter edge, in units of the canvas

    FIELDS(EdgeOrnament, edge, object, border, shortest)
};

/// A picture cut to four free corners. Each is given from (0, 0), the lower left corner of the rectangle, to (1, 1).
class QuadClipImage : public Graphic
{
public:
    glm::vec2 bottomLeft{0, 0}, bottomRight{1, 0}, topLeft{0, 1}, topRight{1, 1};
    std::vector<EdgeOrnament> ornaments;

private:
    void OnLateUpdate() override;
    void Draw(DrawList& list, Rect const& area, Color const& shown) override;

    std::shared_ptr<Sprite const> sprite;

    FIELDS_AFTER(Graphic, QuadClipImage, sprite, bottomLeft, bottomRight, topLeft, topRight, ornaments)
};

}
