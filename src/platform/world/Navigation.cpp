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

/// What a straight way runs into first; null if nothing. Its ends may lie above the ground.
std::optional<Disc> FirstInTheWay(vec2 from, vec2 to, vec2 heights = vec2(0))
{
    if (obstacles.empty())
        return {};
    std::optional<Disc> first;
    auto nearest = HUGE_VALF;
    auto const length = glm::distance(from, to);
    auto const way = length > 0 ? (to - from) / length : vec2(0, 1);
    for (auto const* obstacle : obstacles)
    {
        auto const disc = DiscOf(*obstacle);
        auto const along = std::clamp(glm::dot(disc.middle - from, way), 0.f, length);
        bool const isAbove = glm::mix(heights.x, heights.y, length > 0 ? along / length : 0) > obstacle->height;
        if (!isAbove && along < nearest && glm::distance(from + way * along, disc.middle) < disc.radius * 0.999f)
        {
            nearest = along;
            first = disc;
        }
    }
    return first;
}

/// Beside an obstacle, on the side where the way is already, or on the other one.
vec2 Beside(Disc const& disc, vec2 from, vec2 to, float side)
{
    constexpr float Room = 1.15f;
    auto const way = glm::normalize(to - from), across = vec2(way.y, -way.x);
    return Free(disc.middle + across * (side * disc.radius * Room));
}

/// Adds what lies between the two points. It gives up after a few bends: the way is then as good as it got.
void FindBends(vec2 from, vec2 to, int depth, std::vector<vec2>& bends)
{
    auto const disc = depth > 0 ? FirstInTheWay(from, to) : std::nullopt;
    if (!disc)
        return;
    auto const across = vec2(to.y - from.y, from.x - to.x);
    auto const side = glm::dot(from - disc->middle, across) >= 0 ? 1.f : -1.f;
    auto const bend = Beside(*disc, from, to, side);
    FindBends(from, bend, depth - 1, bends);
    bends.push_back(bend);
    FindBends(bend, to, depth - 1, bends);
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
    constexpr int MostBends = 5;         // one behind the other
    auto const start = vec2(from.x, from.z), end = Free({to.x, to.z});
    std::vector<vec2> bends;
    FindBends(start, end, MostBends, bends);
    bends.push_back(end);
    std::vector<vec3> path{from};
    for (auto const& bend : bends)
        path.emplace_back(bend.x, Height(), bend.y);
    return path;
}

bool Navigation::IsClear(vec3 from, vec3 to)
{
    return !FirstInTheWay({from.x, from.z}, {to.x, to.z}, vec2(from.y, to.y) - Height());
}

}
