#include "platform/Geometry.h"

namespace platform {

Affine Affine::Turn(float radians)
{
    float const cosine = std::cos(radians), sine = std::sin(radians);
    return {.x = {cosine, sine}, .y = {-sine, cosine}};
}

Affine Affine::operator*(Affine const& first) const
{
    return {.x = x * first.x.x + y * first.x.y, .y = x * first.y.x + y * first.y.y, .origin = (*this)(first.origin)};
}

Affine Affine::Inverse() const
{
    float const area = x.x * y.y - x.y * y.x;
    if (area == 0)
        return {.x = {0, 0}, .y = {0, 0}};

    Affine back{.x = glm::vec2(y.y, -x.y) / area, .y = glm::vec2(-y.x, x.x) / area};
    back.origin = -back(origin);
    return back;
}

Rect Affine::Bounds(Rect const& rect) const
{
    glm::vec2 const corner = (*this)(rect.min);
    glm::vec2 const right = x * rect.Size().x, up = y * rect.Size().y, zero{0};
    return {corner + glm::min(right, zero) + glm::min(up, zero), corner + glm::max(right, zero) + glm::max(up, zero)};
}

}
