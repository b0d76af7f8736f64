#include "platform/ui/QuadClipImage.h"

#include <glm/geometric.hpp>

namespace platform {

void QuadClipImage::OnLateUpdate()
{
    glm::vec2 const corners[] = {bottomLeft, topLeft, topRight, bottomRight, bottomLeft};
    for (auto const& [edge, object, border, shortest] : ornaments)
    {
        auto const from = corners[size_t(edge)], to = corners[size_t(edge) + 1];
        auto const middle = (from + to) / 2.0f, way = (to - from) * rect.Size(), toBorder = glm::min(middle, 1.0f - middle);
        object->SetActive(std::min(toBorder.x, toBorder.y) >= border && glm::length(way) >= shortest);
        object->SetAnchors(middle);
        object->SetAnchoredPosition({0, 0});
        auto const turn = std::atan2(way.y, way.x) + std::numbers::pi_v<float> / 2;
        object->Object().transform.localRotation = glm::angleAxis(turn, glm::vec3(0, 0, 1));
    }
}

void QuadClipImage::Draw(DrawList& list, Rect const& area, Color const& shown)
{
    auto const corner = [&](glm::vec2 point) { return DrawPoint{area.min + area.Size() * point, point, shown}; };
    list.DrawShape(std::array{corner(bottomLeft), corner(bottomRight), corner(topRight), corner(topLeft)}, sprite.get());
}

}
