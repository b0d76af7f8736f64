// Where a unit goes that nobody sends: to its target, out of danger, away from the edge.
#include "battle/Regions.h"
#include "battle/enemies/kinds/EnemyKinds.h"
#include "battle/units/Squad.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

namespace {

constexpr float SamePlace = 5;
constexpr float LeastRoom = 40;          // between a gun and enemies
constexpr float CrowdRadius = 90;        // within which a unit counts enemies before it backs off

}

void Mover::MoveAlone()
{
    if (LeaveEdge() || Rush() || Dodge())
        return;
    sinceChoice += unit.battle.time.Delta();
    if (sinceChoice < unit.battle.tuning.setDestinationInterval)
        return;
    sinceChoice = 0;
    ChoosePlace();
}

/// Whoever stands at the edge for a while goes back to the middle.
bool Mover::LeaveEdge()
{
    auto const& tuning = unit.battle.tuning;
    if (glm::length(walker.position) < tuning.fieldRadius - tuning.autoMoveAIEdgeDistanceGatheringCenter)
    {
        nearEdgeFor = 0;
        return false;
    }
    if ((nearEdgeFor += unit.battle.time.Delta()) < tuning.autoMoveAIGatheringCenterStartTime)
        return false;
    nearEdgeFor = 0;
    GoTo(glm::vec3(0));
    return true;
}

/// At the nearest enemy, while one of its extended weapons works.
bool Mover::Rush()
{
    constexpr float Interval = 1.2f, BladesRoom = 80;
    if (!unit.IsEnableExpandWeapon())
        return isRushing = false;
    sinceChoice += unit.battle.time.Delta();
    if (std::exchange(isRushing, true) && sinceChoice < Interval)
        return true;
    sinceChoice = 0;
    if (auto const* enemy = unit.attacker.MainTarget())
        GoTo(walker.position + GroundWay(enemy->Position() - walker.position) * (unit.squad.KeepDistance() + (unit.IsMelee() ? BladesRoom : 0)));
    return true;
}

/// Aside, when an enemy is about to hit the place where it stands.
bool Mover::Dodge()
{
    auto* enemy = unit.dodged.Get();
    if (!enemy || enemy->IsDead())
        return isDodging = false;
    if (!std::exchange(isDodging, true))
    {
        glm::vec3 const ahead = enemy->Forward(), right(ahead.z, 0, -ahead.x);
        float const side = glm::dot(right, walker.position - enemy->Position()) < 0 ? -1.0f : 1.0f;
        GoTo(walker.position + right * (side * 2 * std::max(unit.squad.KeepDistance(), 20.0f)));
        dodgesFor = 0;
        if (unit.look.effects)
            unit.battle.effects.Play("Dodge", walker.position, {.way = right * side});
    }
    if ((dodgesFor += unit.battle.time.Delta()) < unit.battle.tuning.avoidKeepTime && IsMoving())
        return true;
    unit.dodged = nullptr;
    return isDodging = false;
}

/// Away from the nearest one, to where the fewest are.
glm::vec3 Mover::EscapePoint() const
{
    constexpr int Sectors = 8;
    std::array<int, Sectors> crowd{};
    glm::vec3 nearest(0, 0, HUGE_VALF);
    for (auto const* enemy : unit.battle.enemies->Enemies())
    {
        glm::vec3 const way = enemy->Position() - walker.position;
        if (glm::length2(way) > CrowdRadius * CrowdRadius || enemy->IsNotTargeted())
            continue;
        if (glm::length2(way) < glm::length2(nearest))
            nearest = way;
        int const sector = int(std::lround(std::atan2(way.x, way.z) / (2 * glm::pi<float>()) * Sectors));
        ++crowd[size_t((sector + Sectors) % Sectors)];
    }

    glm::vec3 best(0);
    float least = HUGE_VALF;
    for (int sector = 0; sector < Sectors; ++sector)
    {
        float const angle = float(sector) * 2 * glm::pi<float>() / Sectors;
        glm::vec3 const way(std::sin(angle), 0, std::cos(angle));
        bool const isOutside = glm::length(walker.position + way * CrowdRadius) > unit.battle.tuning.fieldRadius;
        float const cost = float(crowd[size_t(sector)]) + glm::dot(way, GroundWay(nearest)) + (isOutside ? 100.0f : 0.0f);
        if (cost < least)
            least = cost, best = way;
    }
    return best;
}

void Mover::ChoosePlace()
{
    auto const* enemy = unit.attacker.MainTarget();
    if (!enemy)
        return;
    bool const isMelee = unit.IsMelee();
    float const room = isMelee ? unit.attacker.Reach() * 0.6f : std::max(unit.squad.KeepDistance(), LeastRoom) * 0.9f;
    float const distance = DistanceTo(walker.position, *enemy);
    if (distance > room + SamePlace)
    {
        GoTo(enemy->Position() - GroundWay(enemy->Position() - walker.position) * (enemy->Radius() + room));
        return;
    }
    if (isMelee || distance > room * 0.5f || unit.IsCooling())
        return;
    if (EnemyKind::Of(enemy->Stats()).isLaser && ++patience < unit.battle.tuning.rangedDestinationSkipCount)
        return;
    patience = 0;
    GoTo(walker.position + EscapePoint() * (room - distance));
    sinceChoice = -1;
}

}
