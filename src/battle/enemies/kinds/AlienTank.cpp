#include "battle/enemies/kinds/AlienTank.h"

#include "app/sound/Sounds.h"
#include "battle/BattleContext.h"
#include "battle/Regions.h"
#include "platform/world/Model.h"

#include <glm/gtx/quaternion.hpp>

namespace ziz::Battle {

namespace {

enum Attack { ScratchKind = 1, LeapKind = 2 };

// It lands about 45 ahead of where it took off.
constexpr float LeapUp = 40, LeapForward = 55, Gravity = 98.1f;
constexpr float HoldTime = 5, BiteEvery = 1;
constexpr float HoldDistance = 5;
constexpr float GripTime = 0.15f;       // from its first touch
constexpr float HopAway = 14;
constexpr float MiddleHeight = 8.5f;    // of a ZUR

Modules::Cue const attackCue{"se/battle/enemy", "se_enemy_tank_attack"};

}

std::unique_ptr<EnemyAct> AlienTank::MakeAct(Master::EnemyActionSetRecord const& row)
{
    if (row.attackKind != ScratchKind && row.attackKind != LeapKind)
        return nullptr;
    bool const isLeap = row.attackKind == LeapKind;
    auto made = std::make_unique<EnemyAct>(row, [this, isLeap] { return isLeap ? Leap() : Scratch(); });
    auto const blow = BlowOf(row);
    glm::vec3 const centre(0, blow.height, blow.ahead * scale);
    made->blow.region = isLeap ? Region::Sphere(blow.radius * scale, centre) : Region::Capsule(blow.radius * scale, blow.tall * scale, centre);
    made->attackRange *= scale;
    made->attackableRange *= scale;
    return made;
}

void AlienTank::Reset(EnemyArrival const& wanted)
{
    isGrapple = false;
    held = nullptr;
    EnemyBase::Reset(wanted);
}

/// In a single frame. The rest of its swing only shows.
bool AlienTank::Scratch()
{
    if (act->index != 0)
        return true;
    motion.Play("Attack");
    battle.effects.Sound(attackCue);
    SwitchBlow(true);
    act->index = 1;
    return false;
}

bool AlienTank::Leap()
{
    switch (act->index)
    {
    case 0: return TakeOff();
    case 1: return Fly();
    case 2: return Hold();
    case 3: return Drop();
    default:
        LetGo();
        return !Fall() && EndLeap();
    }
}

bool AlienTank::TakeOff()
{
    motion.Play("Jump");
    battle.effects.Sound(attackCue);
    look.SwitchAgent(false);
    rise = LeapUp;
    struck.clear();
    act->index = 1;
    return false;
}

bool AlienTank::Fall()
{
    float const seconds = battle.time.Delta();
    rise -= Gravity * seconds;
    lift.y += rise * seconds;
    return lift.y > 0;
}

bool AlienTank::Fly()
{
    walker.Push(Forward() * (LeapForward * battle.time.Delta()));
    bool const isInAir = Fall();

    EnemyZone touch = act->blow;
    touch.Switch(true);
    for (auto* unit : touch.TakeNewcomers(*battle.units, PlaceTowards(Position(), Forward())))
    {
        if (std::ranges::find(struck, unit) != struck.end())
            continue;
        struck.push_back(unit);
        if (!unit->IsNotTargeted())
            Strike(*unit, *act, DamageType::NORMAL, true);
        if (IsDead())
            return false;
        if (!isPeaceful && !unit->IsDead() && unit->canAttach())
        {
            Seize(*unit);
            return false;
        }
    }
    return !isInAir && EndLeap();
}

void AlienTank::Seize(PlayerUnit& unit)
{
    held = target = &unit;
    isGrapple = true;
    unit.AttachAlienT(*this);
    holdFor = HoldTime;
    rise = 0;
    nextBiteAt = HoldTime - BiteEvery;

    glm::vec3 const way(battle.dice.Between(-0.4f, 0.4f), 1, battle.dice.Between(-0.4f, 0.4f));
    ridePlace = glm::normalize(way) * HoldDistance;
    rideTurn = glm::rotation(glm::vec3(0, 1, 0), glm::normalize(way));
    motion.Play("Grapple");
    Ride();
    act->index = 2;
}

/// Moves with the middle of the unit that it holds, once it has climbed there.
void AlienTank::Ride()
{
    auto const heading = [this] { return glm::angleAxis(std::atan2(Forward().x, Forward().z), glm::vec3(0, 1, 0)); };
    auto const place = Position() + lift;
    auto const turn = heading() * tilt;
    float const grip = std::min((HoldTime - holdFor) / GripTime, 1.0f);

    auto const* node = held->ModelCenter();
    auto const middle = node ? node->transform.WorldMatrix() : PlaceAt(held->Position() + glm::vec3(0, MiddleHeight, 0));
    walker.position = {middle[3].x, 0, middle[3].z};
    walker.forward = held->Forward();
    lift = glm::mix(place, glm::vec3(middle * glm::vec4(ridePlace, 1)), grip) - Position();
    tilt = glm::inverse(heading()) * glm::slerp(turn, glm::quat_cast(glm::mat3(middle)) * rideTurn, grip);
}

bool AlienTank::Hold()
{
    if (held->IsDead())
    {
        LetGo();
        act->index = 3;
        return false;
    }
    Ride();
    holdFor -= battle.time.Delta();
    if (nextBiteAt >= holdFor)
    {
        nextBiteAt -= BiteEvery;
        if (!held->IsNotTargeted())
            Strike(*held, *act, DamageType::NORMAL, true);
        if (IsDead())
            return false;
    }
    if (holdFor > 0)
        return false;

    LetGo();
    rise = LeapUp / 2;
    motion.Play("Jump");
    act->index = 3;
    return false;
}

void AlienTank::LetGo()
{
    if (!std::exchange(isGrapple, false))
        return;
    held->DetachAlienT(*this);
    walker.Push({lift.x, 0, lift.z});
    lift = {0, lift.y, 0};
    tilt = {1, 0, 0, 0};
}

/// Beside the unit that it held, not into it.
bool AlienTank::Drop()
{
    walker.Push(GroundWay(Position() - held->Position()) * (HopAway * battle.time.Delta()));
    return !Fall() && EndLeap();
}

/// On the ground again.
bool AlienTank::EndLeap()
{
    lift = glm::vec3(0);
    look.SwitchAgent(true);
    return true;
}

float AlienTank::PlayDead(DamageResult const& result)
{
    auto const place = Position() + lift;
    LetGo();
    look.HideModel();
    Splatter(1, result);
    battle.effects.Play("AlienDeath", place, {.scale = scale, .tint = {0.8f, 0.3f, 1, 1}, .isVital = true});
    return 0;
}

}
