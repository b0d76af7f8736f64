#include "platform/world/Camera.h"

#include "platform/Frame.h"

#include <glm/gtc/matrix_transform.hpp>

namespace platform {

static std::vector<Camera*> cameras;

void Camera::OnEnable()
{
    cameras.push_back(this);
}

void Camera::OnDisable()
{
    std::erase(cameras, this);
}

std::vector<Camera*> Camera::All()
{
    auto all = cameras;
    std::ranges::stable_sort(all, {}, &Camera::order);
    return all;
}

std::vector<Camera*> Camera::ThatSee(LayerMask const& seen)
{
    auto all = All();
    std::erase_if(all, [&](auto const* camera) { return !camera->layers.HasAny(seen); });
    return all;
}

Camera* Camera::Main()
{
    auto const all = All();
    auto const found = std::ranges::find_if(all, [](auto const* camera) { return !camera->target; });
    return found == all.end() ? nullptr : *found;
}

glm::vec2 Camera::Size() const
{
    return target ? target->Size() : GetFrame().size;
}

glm::mat4 Camera::View() const
{
    auto const& transform = Object().transform;
    auto const position = transform.Position();
    auto const rotation = transform.Rotation();
    return glm::lookAtLH(position, position + rotation * glm::vec3(0, 0, 1), rotation * glm::vec3(0, 1, 0));
}

glm::mat4 Camera::Projection() const
{
    auto const size = Size();
    return glm::perspectiveLH_NO(glm::radians(fieldOfView), size.x / size.y, near, far);
}

glm::vec3 Camera::ToPixel(glm::vec3 point) const
{
    auto const seen = Projection() * View() * glm::vec4(point, 1);
    auto const onScreen = glm::vec2(seen) / (seen.w == 0 ? 1e-6f : seen.w);
    return {(onScreen * 0.5f + 0.5f) * Size(), seen.w};
}

Ray Camera::ThroughPixel(glm::vec2 pixel) const
{
    auto const onScreen = pixel / Size() * 2.f - 1.f;
    auto const seen = glm::inverse(Projection()) * glm::vec4(onScreen, 1, 1);
    auto const& transform = Object().transform;
    return {transform.Position(), glm::normalize(transform.Rotation() * (glm::vec3(seen) / seen.w))};
}

}
