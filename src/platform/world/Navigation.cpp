#include "platform/world/Navigation.h"

namespace platform {

using glm::vec2;
using glm::vec3;

namespace {

std::vector<NavigationField*> fields;
std::vector<NavigationObstacle*> obstacles;

struct Disc
{
    vec2 middle;
    float radius;
};

template <class C>
Disc DiscOf(C const& component)
{
    auto const& transform = component.Object().transform;
    auto const place = transform.Position();
    return {{place.x, place.z}, component.radius * glm::length(vec3(transform.WorldMatrix()[0]))};
}

/// Out of all obstacles and into the field.
vec2 Free(vec2 point)
{
    for (int i = 0; i < 4; ++i)
    {
        auto const before = point;
        for (auto const* obstacle : obstacles)
        {
            auto const [middle, radius] = DiscOf(*obstacle);
            auto const away = point - middle;
            auto const distance = glm::length(away);
            if (distance < radius)
                point = middle + (distance > 0 ? away / distance : vec2(1, 0)) * (radius * 1.001f);
        }
        if (!fields.empty())
            if (auto const [middle, radius] = DiscOf(*fields.back()); glm::distance(point, middle) > radius)
                point = middle + glm::normalize(point - middle) * radius;
        if (point == before)
            break;
    }
    return point;
}

float Height()
{
    return fields.empty() ? 0 : fields.back()->Object().transform.Position().y;
}

}

void NavigationField::OnEnable() { fields.push_back(this); }
void NavigationField::OnDisable() { std::erase(fields, this); }
void NavigationObstacle::OnEnable() { obstacles.push_back(this); }
void NavigationObstacle::OnDisable() { std::erase(obstacles, this); }

std::optional<vec3> Navigation::Project(vec3 point, float within)
{
    auto const flat = Free({point.x, point.z});
    auto const found = vec3(flat.x, Height(), flat.y);
    return glm::distance(found, vec3(point.x, found.y, point.z)) <= within ? std::optional(found) : std::nullopt;
}

std::vector<vec3> Navigation::FindPath(vec3 from, vec3 to)
{
    auto const end = Free({to.x, to.z});
    return {from, {end.x, Height(), end.y}};
}

bool Navigation::IsClear(vec3 from, vec3 to)
{
    return std::ranges::none_of(obstacles, [&](auto const* obstacle) {
        auto const [middle, radius] = DiscOf(*obstacle);
        auto const start = vec2(from.x, from.z), way = vec2(to.x, to.z) - start;
        auto const share = std::clamp(glm::dot(middle - start, way) / std::max(glm::dot(way, way), 1e-6f), 0.f, 1.f);
        return glm::distance(start + way * share, middle) < radius;
    });
}

}
