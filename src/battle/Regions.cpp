#include "battle/Regions.h"

#include "battle/BattleContext.h"
#include "platform/world/Model.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

Region RegionOf(AttackRegionType type, float range, float width, glm::vec2 angles)
{
    switch (type)
    {
    case AttackRegionType::Fan: return angles == glm::vec2(0) ? Region::Fan(range, -width / 2, width / 2) : Region::Fan(range, angles.x, angles.y);
    case AttackRegionType::Rect: return Region::Rectangle(width, range);
    case AttackRegionType::CenterRect: return Region::Rectangle(width, range, true);
    default: return Region::Circle(range);
    }
}

glm::mat4 PlaceTowards(glm::vec3 point, glm::vec3 forward)
{
    return PlaceAt({point.x, 0, point.z}, {0, glm::degrees(std::atan2(forward.x, forward.z)), 0});
}

bool StandsIn(PlacedRegion const& region, glm::vec3 feet, float radius, float height)
{
    glm::vec3 const middle(0, height / 2, 0);
    float const within = region.reach + std::max(radius, height / 2);
    return glm::distance2(feet + middle, region.middle) <= within * within && region.Touches(Region::Capsule(radius, height, middle), PlaceAt(feet));
}

std::vector<Enemy*> EnemiesIn(BattleContext const& battle, Region const& region, glm::mat4 const& place)
{
    PlacedRegion const placed(region, place);
    std::vector<std::pair<float, Enemy*>> found;
    for (auto* enemy : battle.enemies->Enemies())
        if (float const radius = enemy->Radius(); !enemy->IsNotTargeted())
            if (auto const feet = enemy->Position(); StandsIn(placed, feet, radius, std::max(float(enemy->Stats().master->height), 2 * radius)))
                found.emplace_back(glm::distance2(feet, glm::vec3(place[3])), enemy);
    std::ranges::stable_sort(found, {}, &std::pair<float, Enemy*>::first);
    auto const enemies = std::views::values(found);
    return {enemies.begin(), enemies.end()};
}

Enemy* NearestEnemy(BattleContext const& battle, glm::vec3 from)
{
    Enemy* nearest = nullptr;
    float least = HUGE_VALF;
    for (auto* enemy : battle.enemies->Enemies())
        if (float const distance = glm::distance2(from, enemy->Position()); distance < least && !enemy->IsNotTargeted())
            nearest = enemy, least = distance;
    return nearest;
}

float DistanceTo(glm::vec3 from, IDamageApplicable const& body)
{
    glm::vec3 const way = body.Position() - from;
    return std::max(std::hypot(way.x, way.z) - body.Radius(), 0.0f);
}

float DistanceToWay(glm::vec3 point, glm::vec3 from, glm::vec3 to)
{
    glm::vec2 const start(from.x, from.z), way = glm::vec2(to.x, to.z) - start, away = glm::vec2(point.x, point.z) - start;
    float const length = glm::dot(way, way);
    float const share = length > 0 ? std::clamp(glm::dot(away, way) / length, 0.0f, 1.0f) : 0;
    return glm::length(away - way * share);
}

glm::vec3 GroundWay(glm::vec3 way)
{
    way.y = 0;
    float const length = glm::length(way);
    return length > 1e-5f ? way / length : glm::vec3(0);
}

}
