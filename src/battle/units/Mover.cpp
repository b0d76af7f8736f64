#include "battle/units/Mover.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "platform/world/Navigation.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

namespace {

constexpr float Arrived = 2.5f, SamePlace = 5;
constexpr float LandingDistance = 40;    // of the flight before the battle
constexpr float LeastFlightSpeed = 12;
constexpr float FormationCheckTime = 2;
constexpr float Charge = 45;             // how far from their place followers with blades go for an enemy
constexpr float LeastRoom = 40;          // between a gun and enemies
constexpr float CrowdRadius = 90;        // within which a unit counts enemies before it backs off
constexpr float FieldEdge = 345, ObstacleRoom = 15;
constexpr float StuckTime = 2.5f, LeastProgress = 6;

}

Mover::Mover(ZurUnit& unit, glm::vec3 position, glm::vec3 forward) : walker(position, forward), unit(unit)
{
    walker.acceleration = unit.battle.tuning.zurAgentAcceleration;
    walker.turning = unit.battle.tuning.zurAgentAngularSpeed;
}

void Mover::Update()
{
    float const seconds = unit.battle.time.Delta();
    if (unit.IsGate() || seconds <= 0)
        return;
    if (auto const* agent = unit.look.Agent())
        walker.MakeWay(*agent);
    if (blow)
        return StepBlow(seconds);
    if (unit.IsKnockDown() || unit.record.IsParalysis() || unit.IsFrozenInPlace())
        return;
    walker.speed = unit.squad.SpeedOf(unit) * unit.record.MoveSpeedBuff();
    if (!unit.IsRestrictMove() && !unit.squad.IsAnyoneSelectRegion() && !unit.battle.hud->IsActiveCutin())
    {
        if (unit.IsPosession())
            TakeOrders();
        else
            Follow();
    }
    Walk();
}

void Mover::Walk()
{
    float const seconds = unit.battle.time.Delta();
    auto const* enemy = unit.attacker.MainTarget();
    float const distance = enemy ? DistanceTo(walker.position, *enemy) : 0;
    bool const isLooking = enemy && (unit.IsMelee() ? distance <= unit.attacker.Reach() + SamePlace : distance <= unit.attacker.Sight());
    if (isLooking)
        walker.TurnTo(enemy->Position() - walker.position, seconds);
    walker.Step(seconds, isLooking);

    if (IsMoving() && !std::exchange(wasMoving, true))
        ShowStart();
    if (IsMoving() && walker.IsNear(*walker.destination, Arrived))
        return Stop();

    // Something holds it in place.
    stuckFor = IsMoving() ? stuckFor + seconds : 0;
    if (stuckFor < StuckTime)
        return;
    stuckFor = 0;
    if (glm::distance2(std::exchange(stuckAt, walker.position), walker.position) < LeastProgress * LeastProgress)
        Stop();
}

void Mover::ShowStart()
{
    if (unit.look.effects)
        unit.look.effects->MoveStart(GroundWay(*walker.destination - walker.position));
    if (unit.IsPosession())
        unit.look.Sound("se_zur_dash");
}

void Mover::ShowEnd()
{
    if (unit.look.effects)
        unit.look.effects->MoveEnd();
    if (!unit.IsAttack() && !unit.IsKnockDown() && !unit.IsDead())
        unit.motion.Keep("MoveLanding", unit.stats.weaponKind);
}

void Mover::Stop()
{
    walker.Stop();
    if (std::exchange(wasMoving, false))
        ShowEnd();
}

void Mover::Reset()
{
    Stop();
    isByHand = isDodging = false;
    sinceChoice = unit.battle.tuning.setDestinationInterval;
    if (auto* agent = unit.look.Agent())
        agent->priority = unit.IsGate() ? 1 : std::min(GetPriority(unit.battle.tuning.playerZURWeight) + std::max(unit.LiveId(), 0), 99);
}

// By the player's hand

std::optional<glm::vec3> Mover::ReadInput()
{
    auto const& input = unit.battle.input;
    if (!input.isStickMode)
    {
        auto const place = input.TappedPlace();
        if (place)
            unit.battle.effects.Play("TapMark", *place, {.isVital = true});
        return place;
    }
    auto const way = input.MoveDirection();
    if (std::exchange(hadStick, way.has_value()) && !way)
        isByHand = false;
    return way && *way != glm::vec3(0) ? std::optional(walker.position + *way * walker.speed) : std::nullopt;
}

void Mover::TakeOrders()
{
    if (auto const place = ReadInput())
    {
        isByHand = true;
        walker.destination = place;
    }
    if (!unit.squad.IsAutoMove || (isByHand && IsMoving()))
        return;
    isByHand = false;
    MoveAlone();
}

// In formation

void Mover::ReturnToFormation()
{
    auto const* leader = unit.squad.Leader();
    if (!leader || leader == &unit || unit.LiveId() < 1)
        return;
    auto const place = unit.squad.FormationPlace(unit, leader->mover.Destination().value_or(leader->Position()));
    if (glm::distance2(walker.destination.value_or(walker.position), place) > SamePlace * SamePlace)
        walker.destination = place;
}

void Mover::Follow()
{
    auto const* leader = unit.squad.Leader();
    if (!leader || leader->IsDead())
        return;
    auto const place = unit.squad.FormationPlace(unit, leader->mover.Destination().value_or(leader->Position()));
    if (auto const* enemy = unit.IsMelee() ? unit.attacker.MainTarget() : nullptr; enemy && DistanceTo(place, *enemy) < Charge)
    {
        float const room = enemy->Radius() + unit.attacker.Reach() * 0.6f;
        if (DistanceTo(walker.position, *enemy) > unit.attacker.Reach() * 0.8f)
            walker.destination = enemy->Position() - GroundWay(enemy->Position() - walker.position) * room;
        return;
    }
    if (leader->mover.IsMoving() || glm::distance(leader->Position(), walker.position) > unit.attacker.Sight())
        checksFormationIn = 0;
    else if ((checksFormationIn -= unit.battle.time.Delta()) > 0)
        return;
    checksFormationIn = FormationCheckTime;
    ReturnToFormation();
}

// By itself

void Mover::MoveAlone()
{
    if (LeaveEdge() || Dodge())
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
    walker.destination = glm::vec3(0);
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
        walker.destination = walker.position + right * (side * 2 * std::max(unit.squad.KeepDistance(), 20.0f));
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
        walker.destination = enemy->Position() - GroundWay(enemy->Position() - walker.position) * (enemy->Radius() + room);
        return;
    }
    if (isMelee || distance > room * 0.5f || unit.IsCooling())
        return;
    // One that only shines at it is worth some patience.
    bool const isLaser = enemy->Stats().type == EnemyType::AlienL || enemy->Stats().type == EnemyType::AlienH;
    if (isLaser && ++patience < unit.battle.tuning.rangedDestinationSkipCount)
        return;
    patience = 0;
    walker.destination = walker.position + EscapePoint() * (room - distance);
    sinceChoice = -1;
}

// Before the battle

bool Mover::Fly(glm::vec3 place)
{
    glm::vec3 const rest = place - walker.position;
    float const distance = std::hypot(rest.x, rest.z), seconds = unit.battle.time.Delta();
    auto const& tuning = unit.battle.tuning;
    float const speed = tuning.startActionMoveSpeed * std::min(distance / tuning.startActionDecerelationDistance, 1.0f);
    if (distance <= 1)
    {
        walker.position = place;
        if (std::exchange(wasMoving, false) && unit.look.effects)
            unit.look.effects->MoveEnd();
        return false;
    }
    if (!std::exchange(wasMoving, true))
    {
        if (unit.look.effects)
            unit.look.effects->MoveStart(GroundWay(rest));
        unit.look.Sound("se_zur_dash");
        unit.motion.Keep(unit.IsMelee() ? "Boost" : "GunAttack_Move", unit.stats.weaponKind);
    }
    if (distance < LandingDistance && !std::exchange(hasLanded, true))
    {
        unit.motion.Keep("MoveLanding", unit.stats.weaponKind);
        unit.look.Sound("se_zur_land");
    }
    walker.LookAt(place);
    walker.position += GroundWay(rest) * std::min(std::max(speed, LeastFlightSpeed) * seconds, distance);
    return true;
}

// Thrown by a heavy blow

void Mover::BlowAway(glm::vec3 way)
{
    Stop();
    way = GroundWay(way);
    glm::vec3 const outward = GroundWay(walker.position), right(way.z, 0, -way.x);
    float const inward = glm::dot(outward, right) > 0 ? -1.0f : 1.0f;
    if (glm::length(walker.position) >= FieldEdge)
        way = glm::dot(way, outward) > 0.87f ? right * inward : -outward;
    else if (!Navigation::IsClear(walker.position, walker.position + way * ObstacleRoom))
        way = right * inward;
    if (way != glm::vec3(0))
        walker.forward = -way;
    blow = Blow{way};
    unit.motion.Play("StrongDamage");
}

void Mover::StepBlow(float seconds)
{
    auto const& tuning = unit.battle.tuning;
    float const rest = std::max(1 - blow->elapsed / tuning.blowAwayLimitTime, 0.0f);
    walker.position += blow->way * (tuning.blowAwayInitialvelocityBase * rest * rest * seconds);
    walker.position = Navigation::Project(walker.position, HUGE_VALF).value_or(walker.position);
    if ((blow->elapsed += seconds) < tuning.blowAwayLimitTime)
        return;
    blow.reset();
    if (!unit.IsDead())
        unit.motion.Play("GetUp");
}

void Mover::EndKnockDown()
{
    blow.reset();
    unit.RecoverKnockDown();
}

}
