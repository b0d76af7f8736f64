#include "battle/units/Mover.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "platform/world/Navigation.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

namespace {

constexpr float Arrived = 5, SamePlace = 5;
constexpr float LeastFlightSpeed = 12;
constexpr float FormationCheckTime = 2;
constexpr float EdgeRoom = 5, ObstacleRoom = 15;
constexpr float StuckTime = 2.5f, LeastProgress = 6;

/// The place itself, or as near to it as one can walk.
glm::vec3 Reachable(glm::vec3 place) { return Navigation::Project(place, HUGE_VALF).value_or(place); }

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
    bool const isHeld = unit.IsRestrictMove() || unit.squad.IsAnyoneSelectRegion() || unit.battle.hud->IsActiveCutin();
    if (!isHeld)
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
    walker.Step(seconds, unit.skills.HoldsHeading() || LookAtTarget());

    if (IsMoving() && !std::exchange(wasMoving, true))
        TakeOff(GroundWay(*walker.destination - walker.position));
    if (IsMoving() && walker.IsNear(*walker.destination, Arrived))
    {
        unit.look.Sound("se_zur_land");
        return Stop();
    }

    // Something holds it in place.
    stuckFor = IsMoving() ? stuckFor + seconds : 0;
    if (stuckFor < StuckTime)
        return;
    stuckFor = 0;
    if (glm::distance2(std::exchange(stuckAt, walker.position), walker.position) < LeastProgress * LeastProgress)
        Stop();
}

bool Mover::LookAtTarget()
{
    auto const* enemy = unit.attacker.MainTarget();
    if (!enemy || DistanceTo(walker.position, *enemy) > unit.attacker.Sight())
        return false;
    walker.LookAt(enemy->Position());
    return true;
}

void Mover::TakeOff(glm::vec3 way)
{
    if (unit.look.effects)
        unit.look.effects->MoveStart(way);
    unit.look.Sound("se_zur_dash");
    jets = unit.look.Lasting(unit.look.Sound("se_zur_jets"));
}

void Mover::EndMove()
{
    if (unit.look.effects)
        unit.look.effects->MoveEnd();
    if (jets)
        jets->Stop();
}

void Mover::Land()
{
    if (!std::exchange(wasMoving, false))
        return;
    EndMove();
    if (!unit.IsAttack() && !unit.IsKnockDown() && !unit.IsDead())
        unit.motion.Keep("MoveLanding", unit.attacker.WeaponKind());
}

void Mover::Stop()
{
    walker.Stop();
    Land();
}

void Mover::GoTo(glm::vec3 place)
{
    place = Reachable(place);
    if (IsMoving() || !walker.IsNear(place, Arrived))
        walker.destination = place;
}

void Mover::GoToTouched(glm::vec3 place)
{
    place = Reachable(place);
    if (!IsMoving() || glm::distance2(*walker.destination, place) > SamePlace * SamePlace)
        unit.battle.effects.Play("TapMark", place, {.isVital = true, .isHeld = true});
    walker.destination = place;
}

void Mover::Halt()
{
    walker.Stop();
    if (std::exchange(wasMoving, false))
        EndMove();
}

void Mover::Reset()
{
    Stop();
    isByHand = isDodging = false;
    sinceChoice = unit.battle.tuning.setDestinationInterval;
    GiveWay(false);
}

void Mover::GiveWay(bool isToAll)
{
    constexpr int Least = 99;
    if (auto* agent = unit.look.Agent())
        agent->priority = unit.IsGate() ? 1 : isToAll ? Least : std::min(GetPriority(unit.battle.tuning.playerZURWeight) + std::max(unit.LiveId(), 0), Least);
}

// By the player's hand

std::optional<glm::vec3> Mover::ReadInput()
{
    if (unit.squad.IsAnyoneSelectRegion() || unit.battle.hud->IsActiveCutin())
        return {};
    auto const& input = unit.battle.input;
    if (!input.isStickMode)
        return input.TappedPlace();
    auto const way = input.MoveDirection();
    if (std::exchange(hadStick, way.has_value()) && !way)
        isByHand = false;
    return way ? std::optional(walker.position + *way * walker.speed) : std::nullopt;
}

void Mover::TakeOrders()
{
    if (auto const place = ReadInput())
    {
        isByHand = true;
        return unit.battle.input.isStickMode ? GoTo(*place) : GoToTouched(*place);
    }
    if (unit.squad.IsAutoMove && isByHand && IsMoving())
        return;
    isByHand = false;
    if (unit.squad.IsAutoMove)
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
        GoTo(place);
}

/// While its leader stands, it stays where it sees him.
void Mover::Follow()
{
    auto const* leader = unit.squad.Leader();
    if (!leader || leader->IsDead())
        return;
    if (leader->mover.IsMoving())
    {
        checksFormationIn = 0;
        return ReturnToFormation();
    }
    if (glm::distance(leader->Position(), walker.position) <= unit.attacker.Sight())
        checksFormationIn = 0;
    else if ((checksFormationIn -= unit.battle.time.Delta()) <= 0)
    {
        checksFormationIn = FormationCheckTime;
        ReturnToFormation();
    }
}

// Before the battle

bool Mover::Fly(glm::vec3 place)
{
    glm::vec3 const rest = place - walker.position;
    float const distance = std::hypot(rest.x, rest.z), seconds = unit.battle.time.Delta();
    auto const& tuning = unit.battle.tuning;
    float const pace = std::min(distance / tuning.startActionDecerelationDistance, 1.0f);
    if (distance <= 1)
    {
        walker.position = place;
        if (std::exchange(wasMoving, false))
        {
            EndMove();
            unit.look.Sound("se_zur_land");
        }
        return false;
    }
    if (!std::exchange(wasMoving, true))
    {
        TakeOff(GroundWay(rest));
        unit.motion.Keep(unit.IsMelee() ? "Boost" : "GunAttack_Move", unit.attacker.WeaponKind());
    }
    if (pace < 1 && !std::exchange(isLanding, true))
        Brake();
    walker.LookAt(place);
    walker.position += GroundWay(rest) * std::min(std::max(tuning.startActionMoveSpeed * pace, LeastFlightSpeed) * seconds, distance);
    return true;
}

/// It slides the rest of the way without its jets.
void Mover::Brake()
{
    unit.motion.Keep("MoveLanding", unit.attacker.WeaponKind());
    if (unit.look.effects)
        unit.look.effects->BurnersOff();
    if (jets)
        jets->Stop();
    unit.look.Sound("se_zur_brake");
}

// Thrown by a heavy blow

void Mover::BlowAway(glm::vec3 way)
{
    Stop();
    way = GroundWay(way);
    glm::vec3 const outward = GroundWay(walker.position), right(way.z, 0, -way.x);
    float const inward = glm::dot(outward, right) > 0 ? -1.0f : 1.0f;
    if (glm::length(walker.position) >= unit.battle.tuning.fieldRadius - EdgeRoom)
        way = glm::dot(way, outward) > 0.87f ? right * inward : -outward;
    else if (!Navigation::IsClear(walker.position, walker.position + way * ObstacleRoom))
        way = right * inward;
    if (way != glm::vec3(0))
        walker.forward = -way;
    blow = Blow{way};
    unit.motion.Play("StrongDamage");
    unit.look.Sound("se_zur_jump");
}

void Mover::StepBlow(float seconds)
{
    auto const& tuning = unit.battle.tuning;
    float const rest = std::max(1 - blow->elapsed / tuning.blowAwayLimitTime, 0.0f);
    walker.Push(blow->way * (tuning.blowAwayInitialvelocityBase * rest * rest * seconds));
    if ((blow->elapsed += seconds) >= tuning.blowAwayLimitTime)
        EndFlight();
}

void Mover::EndFlight()
{
    blow.reset();
    if (!unit.IsDead())
        unit.motion.Play("GetUp");
}

void Mover::EndKnockDown()
{
    blow.reset();
    unit.RecoverKnockDown();
}

void Mover::StandUp()
{
    EndKnockDown();
    unit.motion.Play("Idle");
    if (unit.look.effects)
        unit.look.effects->BurnersOff();
}

}
