#include "platform/world/Region.h"

#include <glm/gtx/norm.hpp>

namespace platform {

using glm::vec2;
using glm::vec3;

namespace {

/// Quicker than by a fourth number that is always 1.
vec3 Put(glm::mat4 const& place, vec3 point)
{
    return vec3(place[0]) * point.x + vec3(place[1]) * point.y + vec3(place[2]) * point.z + vec3(place[3]);
}

/// A region in the world as something round around a core with corners.
class Solid
{
public:
    Solid(Region const& region, glm::mat4 const& place) : region(region), place(place), scale(glm::length(vec3(place[0]))) {}

    float Round() const { return region.shape == RegionShape::Sphere || region.shape == RegionShape::Capsule ? region.radius * scale : 0; }
    vec3 Middle() const { return place * glm::vec4(region.center, 1); }

    /// The point of the core that lies farthest in this direction.
    vec3 Farthest(vec3 way) const
    {
        return place * glm::vec4(region.center + FromCentre(vec3(glm::dot(way, vec3(place[0])), glm::dot(way, vec3(place[1])), glm::dot(way, vec3(place[2])))), 1);
    }

private:
    vec3 FromCentre(vec3 way) const
    {
        switch (region.shape)
        {
        case RegionShape::Sphere: return vec3(0);
        case RegionShape::Capsule: return {0, std::copysign(std::max(0.f, region.height / 2 - region.radius), way.y), 0};
        case RegionShape::Box: return {std::copysign(region.size.x / 2, way.x), std::copysign(region.size.y / 2, way.y), std::copysign(region.size.z / 2, way.z)};
        case RegionShape::Fan: break;
        }
        auto const flat = OnFan({way.x, way.z});
        return {flat.x, way.y > 0 ? region.height : 0, flat.y};
    }

    vec2 OnFan(vec2 way) const
    {
        auto const from = glm::radians(region.angles.x), sweep = glm::radians(region.angles.y) - from;
        auto const turn = std::atan2(way.x, way.y) - from;
        if (way == vec2(0))
            return way;
        if (turn - glm::two_pi<float>() * std::floor(turn / glm::two_pi<float>()) <= sweep)
            return glm::normalize(way) * region.radius;
        auto const first = vec2(std::sin(from), std::cos(from)) * region.radius;
        auto const last = vec2(std::sin(from + sweep), std::cos(from + sweep)) * region.radius;
        auto const best = glm::dot(first, way) > glm::dot(last, way) ? first : last;
        return glm::dot(best, way) > 0 ? best : vec2(0);
    }

    Region const& region;
    glm::mat4 const& place;
    float scale;
};

/// Up to four points; only those stay that the point nearest to the origin lies between.
struct Simplex
{
    std::array<vec3, 4> points;
    int count = 0;

    void Keep(std::initializer_list<vec3> kept)
    {
        count = 0;
        for (auto const& point : kept)
            points[size_t(count++)] = point;
    }

    vec3 Nearest()
    {
        auto const [a, b, c, d] = points;
        switch (count)
        {
        case 1: return a;
        case 2: return OnLine(a, b);
        case 3: return OnTriangle(a, b, c);
        default: return InTetrahedron(a, b, c, d);
        }
    }

private:
    vec3 OnLine(vec3 a, vec3 b)
    {
        auto const way = b - a;
        auto const share = -glm::dot(a, way) / std::max(glm::length2(way), 1e-12f);
        if (share <= 0)
            return Keep({a}), a;
        if (share >= 1)
            return Keep({b}), b;
        return Keep({a, b}), a + way * share;
    }

    vec3 OnTriangle(vec3 a, vec3 b, vec3 c)
    {
        auto const normal = glm::cross(b - a, c - a);
        auto const isOutside = [&](vec3 from, vec3 to) { return glm::dot(glm::cross(to - from, normal), -from) > 0; };
        auto best = std::optional<vec3>();
        Simplex kept;
        for (auto const& [from, to] : {std::pair(a, b), {b, c}, {c, a}})
        {
            if (!isOutside(from, to))
                continue;
            Simplex edge;
            auto const point = edge.OnLine(from, to);
            if (!best || glm::length2(point) < glm::length2(*best))
                best = point, kept = edge;
        }
        if (best || glm::length2(normal) < 1e-12f)
            return best ? (*this = kept, *best) : OnLine(a, b);
        Keep({a, b, c});
        return normal * (glm::dot(a, normal) / glm::length2(normal));
    }

    vec3 InTetrahedron(vec3 a, vec3 b, vec3 c, vec3 d)
    {
        auto best = std::optional<vec3>();
        Simplex kept;
        for (auto const& [one, two, three, other] : {std::tuple(a, b, c, d), {a, c, d, b}, {a, d, b, c}, {b, d, c, a}})
        {
            auto const normal = glm::cross(two - one, three - one);
            if (glm::dot(normal, -one) * glm::dot(normal, other - one) > 0)
                continue;
            Simplex face;
            auto const point = face.OnTriangle(one, two, three);
            if (!best || glm::length2(point) < glm::length2(*best))
                best = point, kept = face;
        }
        if (!best)
            return vec3(0);
        *this = kept;
        return *best;
    }
};

/// Walks from corner to corner of what lies between the two, towards the place where they are nearest.
bool AreWithin(Solid const& one, Solid const& other)
{
    auto const reach = one.Round() + other.Round() + 1e-4f;
    auto gap = one.Middle() - other.Middle();
    Simplex simplex;
    for (int i = 0; i < 24; ++i)
    {
        if (glm::length2(gap) <= reach * reach)
            return true;
        auto const corner = one.Farthest(-gap) - other.Farthest(gap);
        auto const near = glm::dot(gap, corner);
        if (near > 0 && near * near > reach * reach * glm::length2(gap))
            return false;
        if (simplex.count > 0 && glm::length2(gap) - near < 1e-5f * glm::length2(gap))
            return false;
        simplex.points[size_t(simplex.count++)] = corner;
        gap = simplex.Nearest();
    }
    return false;
}

/// In the region's own space.
vec3 Nearest(Region const& region, FanSides const& sides, vec3 point)
{
    auto const away = point - region.center;
    auto const onBall = [&](vec3 middle, float radius) {
        auto const distance = glm::distance(point, middle);
        return distance <= radius ? point : middle + (point - middle) * (radius / distance);
    };
    switch (region.shape)
    {
    case RegionShape::Sphere: return onBall(region.center, region.radius);
    case RegionShape::Box: return region.center + glm::clamp(away, -region.size / 2.f, region.size / 2.f);
    case RegionShape::Capsule:
    {
        auto const half = std::max(0.f, region.height / 2 - region.radius);
        return onBall(region.center + vec3(0, std::clamp(away.y, -half, half), 0), region.radius);
    }
    case RegionShape::Fan: break;
    }

    auto const flat = vec2(away.x, away.z);
    auto const far = glm::length(flat);
    auto nearest = far > region.radius ? flat * (region.radius / far) : flat;
    if (!sides.Holds(flat))
    {
        auto const onSide = [&](vec2 way) { return way * std::clamp(glm::dot(flat, way), 0.f, region.radius); };
        auto const first = onSide(sides.first), last = onSide(sides.last);
        nearest = glm::length2(first - flat) < glm::length2(last - flat) ? first : last;
    }
    return region.center + vec3(nearest.x, std::clamp(away.y, 0.f, region.height), nearest.y);
}

std::optional<float> RayToBox(vec3 half, vec3 from, vec3 way)
{
    auto const one = (-half - from) / way, other = (half - from) / way;
    auto const first = glm::min(one, other), last = glm::max(one, other);
    auto const enters = std::max({first.x, first.y, first.z, 0.f}), leaves = std::min({last.x, last.y, last.z});
    return enters <= leaves ? std::optional(enters) : std::nullopt;
}

}

FanSides::FanSides(Region const& region) : first(0, 1), last(0, 1), sweep(region.angles.y - region.angles.x)
{
    if (region.shape != RegionShape::Fan || sweep >= 360)
        return;
    auto const angles = glm::radians(region.angles);
    first = {std::sin(angles.x), std::cos(angles.x)};
    last = {std::sin(angles.y), std::cos(angles.y)};
}

bool FanSides::Holds(vec2 point) const
{
    auto const isRightOf = [](vec2 way, vec2 at) { return at.x * way.y - at.y * way.x >= 0; };
    if (sweep >= 360)
        return true;
    bool const isAfter = isRightOf(first, point), isBefore = isRightOf(point, last);
    return sweep <= 180 ? isAfter && isBefore : isAfter || isBefore;
}

PlacedRegion::PlacedRegion(Region const& region, glm::mat4 const& place)
    : region(region), place(place), sides(region), inside(glm::inverse(place)), scale(glm::length(vec3(place[0])))
{
    auto around = region.center;
    switch (region.shape)
    {
    case RegionShape::Sphere: reach = region.radius; break;
    case RegionShape::Capsule: reach = std::max(region.radius, region.height / 2); break;
    case RegionShape::Box: reach = glm::length(region.size) / 2; break;
    case RegionShape::Fan:
        around.y += region.height / 2;
        reach = std::hypot(region.radius, region.height / 2);
        if (auto const half = glm::radians(sides.sweep) / 2, middle = glm::radians(region.angles.x) + half; half < glm::half_pi<float>())
        {
            bool const isNarrow = half < glm::quarter_pi<float>();
            auto const ahead = isNarrow ? region.radius / (2 * std::cos(half)) : region.radius * std::cos(half);
            around += vec3(std::sin(middle), 0, std::cos(middle)) * ahead;
            reach = std::hypot(isNarrow ? ahead : region.radius * std::sin(half), region.height / 2);
        }
        break;
    }
    middle = Put(place, around);
    reach *= scale;
}

/// Most things are round and stand as upright as the region: then one point of them decides. None if they lean.
std::optional<bool> PlacedRegion::TouchesRound(Region const& round, glm::mat4 const& otherPlace) const
{
    auto const isUpright = [](glm::mat4 const& matrix) { return matrix[1].x == 0 && matrix[1].z == 0; };
    auto half = round.shape == RegionShape::Capsule ? std::max(0.f, round.height / 2 - round.radius) : 0;
    if (half > 0 && !(isUpright(place) && isUpright(otherPlace)))
        return std::nullopt;
    auto const size = glm::length(vec3(otherPlace[0])) / scale;
    half *= size;
    auto point = Put(inside, Put(otherPlace, round.center));
    auto const floor = region.shape == RegionShape::Fan ? region.center.y : region.center.y - region.size.y / 2;
    point.y = std::clamp(floor, point.y - half, point.y + half);
    return glm::length2(Nearest(region, sides, point) - point) <= round.radius * round.radius * size * size;
}

bool PlacedRegion::Touches(Region const& other, glm::mat4 const& otherPlace) const
{
    bool const isFlat = region.shape == RegionShape::Fan || region.shape == RegionShape::Box;
    bool const isRound = other.shape == RegionShape::Sphere || other.shape == RegionShape::Capsule;
    if (isFlat && isRound)
        if (auto const touches = TouchesRound(other, otherPlace))
            return *touches;
    return AreTouching(region, place, other, otherPlace);
}

bool AreTouching(Region const& one, glm::mat4 const& place, Region const& other, glm::mat4 const& otherPlace)
{
    if (one.shape == RegionShape::Sphere && other.shape == RegionShape::Sphere)
        return glm::distance(vec3(place * glm::vec4(one.center, 1)), vec3(otherPlace * glm::vec4(other.center, 1)))
            <= one.radius * glm::length(vec3(place[0])) + other.radius * glm::length(vec3(otherPlace[0]));

    // What turns by more than half a circle has a dent: its halves have none.
    auto const halves = [&](Region const& fan, Region const& whole, bool isFirst) {
        auto half = fan;
        auto const middle = (fan.angles.x + fan.angles.y) / 2;
        for (auto const& angles : {vec2(fan.angles.x, middle), vec2(middle, fan.angles.y)})
        {
            half.angles = angles;
            if (isFirst ? AreTouching(half, place, whole, otherPlace) : AreTouching(whole, place, half, otherPlace))
                return true;
        }
        return false;
    };
    auto const hasDent = [](Region const& region) {
        auto const sweep = region.angles.y - region.angles.x;
        return region.shape == RegionShape::Fan && sweep > 180 && sweep < 360;
    };
    if (hasDent(one))
        return halves(one, other, true);
    if (hasDent(other))
        return halves(other, one, false);
    return AreWithin({one, place}, {other, otherPlace});
}

vec3 NearestPoint(Region const& region, glm::mat4 const& place, vec3 point)
{
    return place * glm::vec4(Nearest(region, FanSides(region), glm::inverse(place) * glm::vec4(point, 1)), 1);
}

std::optional<float> RayDistance(Region const& region, glm::mat4 const& place, vec3 from, vec3 way)
{
    if (region.shape == RegionShape::Box)
    {
        auto const inside = glm::inverse(place);
        return RayToBox(region.size / 2.f, vec3(inside * glm::vec4(from, 1)) - region.center, glm::mat3(inside) * way);
    }

    // No step as long as the nearest point is away can go too far.
    float distance = 0, last = HUGE_VALF;
    for (int i = 0; i < 64; ++i)
    {
        auto const point = from + way * distance;
        auto const gap = glm::distance(NearestPoint(region, place, point), point);
        if (gap < 0.001f)
            return distance;
        if (gap > last && glm::dot(Solid(region, place).Middle() - point, way) < 0)
            return std::nullopt;
        last = gap;
        distance += gap;
    }
    return last < 0.05f ? std::optional(distance) : std::nullopt;
}

}
