#include "battle/units/Shots.h"

#include "battle/BattleContext.h"
#include "battle/Regions.h"
#include "platform/world/Navigation.h"

#include <glm/gtx/quaternion.hpp>

namespace ziz::Battle {

namespace {

/// Shots that leave the field come to nothing.
constexpr float BeyondField = 50;
constexpr float LeastHeight = 1;

void Place(Shot const& shot)
{
    if (!shot.object)
        return;
    shot.object->transform.SetPosition(shot.position);
    if (glm::length(shot.way) > 0.5f)
        shot.object->transform.SetRotation(glm::quatLookAtLH(shot.way, std::abs(shot.way.y) > 0.99f ? glm::vec3(0, 0, 1) : glm::vec3(0, 1, 0)));
}

/// Its smoke hangs in the air for a moment.
void Remove(Shot const& shot)
{
    if (shot.object)
    {
        for (auto* effect : shot.object->GetAllInChildren<Effect>())
        {
            effect->Stop();
            effect->Object().SetParent(shot.object->Parent(), true);
        }
        shot.object->Destroy();
    }
    if (shot.heard)
        shot.heard->Stop();
}

float AngleTo(Shot const& shot, glm::vec3 way) { return glm::degrees(std::acos(std::clamp(glm::dot(shot.way, way), -1.0f, 1.0f))); }

void TurnTo(Shot& shot, glm::vec3 wanted, float most)
{
    float const share = std::min(most / std::max(AngleTo(shot, wanted), 0.1f), 1.0f);
    shot.way = glm::normalize(glm::slerp(glm::quat(1, 0, 0, 0), glm::rotation(shot.way, wanted), share) * shot.way);
}

}

glm::vec3 MiddleOf(Enemy const& enemy) { return enemy.Position() + glm::vec3(0, float(enemy.Stats().master->height) / 2, 0); }

glm::vec3 WayTo(glm::vec3 from, Enemy const& enemy)
{
    glm::vec3 const way = MiddleOf(enemy) - from;
    float const length = glm::length(way);
    return length > 0.01f ? way / length : glm::vec3(0, 0, 1);
}

void FlyOn(Shot& shot, float seconds)
{
    shot.position += shot.way * (shot.speed * seconds);
    shot.position.y = std::max(shot.position.y, LeastHeight);
}

Flight Steer(Homing homing)
{
    return [homing, age = 0.0f](Shot& shot, float seconds) mutable {
        bool const isHoming = age >= homing.after;
        age += seconds;
        auto const* enemy = static_cast<Enemy*>(homing.target.Get());
        if (isHoming && homing.place)
            TurnTo(shot, glm::normalize(*homing.place - shot.position + glm::vec3(0, 1e-4f, 0)), homing.turning * seconds);
        else if (isHoming && enemy && !enemy->IsDead() && AngleTo(shot, WayTo(shot.position, *enemy)) <= homing.angle)
            TurnTo(shot, WayTo(shot.position, *enemy), homing.turning * seconds);
        FlyOn(shot, seconds);
        bool const isThere = homing.place && glm::distance(shot.position, *homing.place) <= homing.arrives;
        if (isHoming && (isThere || shot.position.y <= LeastHeight))
            shot.isOver = true;
    };
}

Flight BackOffFirst(Swerve swerve, Flight flight)
{
    constexpr float BackOffTime = 0.1f, BackOffSpeed = 50;
    return [swerve, flight = std::move(flight), age = 0.0f](Shot& shot, float seconds) mutable {
        bool const isBacking = age <= BackOffTime;
        age += seconds;
        float const usual = shot.speed, change = 1 + swerve.growth * seconds;
        shot.speed = isBacking ? -BackOffSpeed : usual;
        flight(shot, seconds);
        shot.speed = usual;
        swerve.speed = isBacking ? swerve.speed * change : swerve.speed / change;
        shot.position += GroundWay({shot.way.z, 0, -shot.way.x}) * ((swerve.isRight ? 1.0f : -1.0f) * swerve.speed * seconds);
    };
}

Shots::~Shots()
{
    for (auto const& shot : flying)
        Remove(*shot);
}

Shot& Shots::Fire(Shot wanted)
{
    auto& shot = *flying.emplace_back(std::make_unique<Shot>(std::move(wanted)));
    if (battle.world && !shot.effect.empty())
    {
        shot.object = battle.world->AddChild("Shot");
        Place(shot);
        battle.effects.Follow(shot.effect, *shot.object, {.scale = shot.scale, .tint = shot.tint, .isVital = true});
    }
    return shot;
}

void Shots::Update(float seconds)
{
    // What shots set off may fire others.
    for (size_t i = 0; i < flying.size(); ++i)
        if (auto& shot = *flying[i]; !shot.isOver && (onlyOwner == 0 || shot.owner == onlyOwner))
            Step(shot, seconds);
    std::erase_if(flying, [](auto const& shot) {
        if (shot->isOver)
            Remove(*shot);
        return shot->isOver;
    });
}

void Shots::Disarm()
{
    for (auto const& shot : flying)
    {
        shot->meet = nullptr;
        shot->end = nullptr;
    }
}

void Shots::Step(Shot& shot, float seconds)
{
    glm::vec3 const before = shot.position, from = std::exchange(shot.origin, std::nullopt).value_or(before);
    shot.fly(shot, seconds);
    if ((shot.meetsAfter -= seconds) <= 0 && shot.meet && !shot.isOver)
        Meet(shot, from);
    if (!shot.heard && !shot.isOver)
        shot.heard = battle.effects.Sound(shot.sound);

    bool const isLost = std::hypot(shot.position.x, shot.position.z) > battle.tuning.fieldRadius + BeyondField;
    bool const isInObstacle = !shot.passesObstacles && !Navigation::IsClear(before, shot.position);
    bool const hasMetObstacle = !std::exchange(shot.isInObstacle, isInObstacle) && isInObstacle;
    bool const isStopped = hasMetObstacle && --shot.contacts <= 0;
    if (!shot.isOver && ((shot.life -= seconds) <= 0 || isLost || isStopped))
        shot.isOver = true;
    Place(shot);
    if (shot.isOver && shot.end)
        std::exchange(shot.end, nullptr)(shot);
}

/// A copy of the enemies: whoever dies leaves the list.
void Shots::Meet(Shot& shot, glm::vec3 from)
{
    for (auto* enemy : std::vector(battle.enemies->Enemies()))
    {
        if (enemy->IsNotTargeted() || DistanceToWay(enemy->Position(), from, shot.position) > enemy->Radius() + shot.radius)
            continue;
        if (std::ranges::find(shot.met, Target(enemy)) != shot.met.end())
            continue;
        shot.met.emplace_back(enemy);
        if (!shot.meet(shot, *enemy))
            shot.isOver = true;
        if (shot.isOver)
            return;
    }
}

}
