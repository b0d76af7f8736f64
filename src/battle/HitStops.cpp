#include "battle/HitStops.h"

#include "battle/BattleContext.h"

namespace ziz::Battle {

void HitStops::Start(HitStopParameter const& parameter, PlayerUnit& striker, Enemy* struck)
{
    if (!IsRunning(striker))
        Add({&parameter, &striker, struck, true, parameter.hitStopDuration});
}

void HitStops::Start(HitStopParameter const& parameter, Enemy& striker, PlayerUnit* struck)
{
    if (!IsRunning(striker))
        Add({&parameter, struck, &striker, false, parameter.hitStopDuration});
}

void HitStops::Add(HitStop stop)
{
    if (stop.parameter->hitStopDuration > 0 || stop.parameter->shakeParam.duration > 0)
        running.push_back(stop);
}

bool HitStops::IsRunning(IDamageApplicable const& striker) const
{
    return std::ranges::any_of(running, [&](HitStop const& stop) {
        return stop.isByUnit ? static_cast<IDamageApplicable*>(stop.unit) == &striker : static_cast<IDamageApplicable*>(stop.enemy) == &striker;
    });
}

bool HitStops::IsGameStopped() const
{
    return std::ranges::any_of(running, [](HitStop const& stop) { return stop.isFrozen && stop.parameter->isStopGameProgress; });
}

void HitStops::Update(float seconds)
{
    for (size_t i = 0; i < running.size();)
    {
        auto& stop = running[i];
        if (!stop.isFrozen)
        {
            stop.isFrozen = true;
            Switch(stop, true);
            if (stop.parameter->shakeParam.duration > 0)
                battle.camera->StartShake(stop.parameter->shakeParam);
        }
        else if ((stop.remaining -= seconds) <= 0)
        {
            auto const ended = stop;
            running.erase(running.begin() + ptrdiff_t(i));
            Switch(ended, false);
            continue;
        }
        ++i;
    }
}

void HitStops::EndAll()
{
    for (auto const& stop : std::exchange(running, {}))
        if (stop.isFrozen)
            Switch(stop, false);
}

void HitStops::Switch(HitStop const& stop, bool isStop) const
{
    auto const& parameter = *stop.parameter;
    bool const isStopMove = isStop && (parameter.isStopMove || parameter.isStopGameProgress);
    bool const isSkillLate = !isStop && parameter.isUseMoveSkill;

    bool const isAllUnits = parameter.isStopGameProgress || (stop.isByUnit && parameter.isStopAll);
    bool const isAllEnemies = parameter.isStopGameProgress || (!stop.isByUnit && parameter.isStopAll);
    bool const isUnit = stop.isByUnit ? parameter.isStopSelf : parameter.isStopOpponent;
    bool const isEnemy = stop.isByUnit ? parameter.isStopOpponent : parameter.isStopSelf;

    if (isAllUnits)
        battle.units->NoticeStopAll(isStop, isStopMove, isSkillLate);
    else if (isUnit && stop.unit)
        stop.unit->NoticeHitStop(isStop, isStopMove, isSkillLate);

    if (isAllEnemies)
        battle.enemies->NoticeStopAll(isStop);
    else if (isEnemy && stop.enemy && !(isStop && stop.enemy->IsDead()))
        stop.enemy->NoticeStopEnemy(isStop, isStopMove);
}

}
