#include "battle/skills/SkillMove.h"

#include "battle/Regions.h"
#include "battle/units/ZurUnit.h"

namespace ziz::Battle {

void SkillMove::GoTo(glm::vec3 place, float duration, int sound)
{
    if (move || duration <= 0)
        return;
    move = {GroundPoint(place), duration};
    unit.mover.GiveWay(true);
    heard = unit.battle.effects.Sound(sound);
}

void SkillMove::GoAt(Enemy& wanted, ZURSkillMoveTargetParam const& param)
{
    if (move)
        return;
    if (param.duration <= 0)
        return unit.mover.walker.LookAt(wanted.Position());
    enemy = &wanted;
    approach = param;
    sinceAim = 0;
    move = {unit.Position(), param.duration};
    unit.mover.GiveWay(true);
    Aim();
}

void SkillMove::Aim()
{
    unit.mover.walker.LookAt(enemy->Position());
    float const way = std::max(glm::distance(GroundPoint(enemy->Position()), GroundPoint(unit.Position())) - approach.distance, 0.0f);
    move->goal = GroundPoint(unit.Position() + unit.Forward() * way);
}

void SkillMove::GoInstead(glm::vec3 place, float duration)
{
    if (duration <= 0)
        return;
    move = {move && enemy ? move->goal : GroundPoint(place), duration};
    unit.mover.GiveWay(true);
}

void SkillMove::Stop()
{
    if (move)
        unit.mover.GiveWay(false);
    move.reset();
    enemy = nullptr;
    if (heard)
        heard->Stop();
}

void SkillMove::Update(float seconds)
{
    if (!move)
        return;
    if (approach.interval > 0 && enemy && (sinceAim += seconds) >= approach.interval)
    {
        if (enemy->IsDead())
            return Stop();
        sinceAim = 0;
        Aim();
    }
    glm::vec3 const rest = move->goal - GroundPoint(unit.Position());
    unit.mover.walker.Push(rest * std::min(seconds / std::max(move->left, seconds), 1.0f));
    if ((move->left -= seconds) <= 0)
        Stop();
}

}
