// What an enemy does from frame to frame: it waits, looks for a unit, walks there and attacks.
#include "battle/enemies/EnemyBase.h"

#include "battle/BattleContext.h"

namespace ziz::Battle {

void EnemyBase::Update()
{
    float const seconds = battle.time.Delta();
    if (IsFinish() || (isPaused && !IsDead()))
        return;
    if (auto const* agent = look.Agent())
        walker.MakeWay(*agent);
    look.Update(seconds);
    motion.Freeze(!IsDead() && IsFrozen());
    look.Hold(!IsDead() && (battle.time.isSkillPause || IsHitStop()));
    motion.Step(seconds);
    if (IsDead())
        UpdateDead(seconds);
    else
    {
        UpdatePhase();
        Walk(seconds);
        UpdateZones();
    }
    if (!IsDead())
        record.Update(seconds);
    for (auto const& each : acts)
        if (!IsDead() && each->Cool(seconds))
            SetAction();
    look.Place(Position(), Forward(), lift, tilt);
}

void EnemyBase::Halt()
{
    isPeaceful = true;
    SwitchBlow(false);
    SwitchWarning(false);
    walker.Stop();
    if (!IsDead())
        SetPause(true);
}

void EnemyBase::UpdateDead(float seconds)
{
    Death();
    if ((goneIn -= seconds) > 0)
        return;
    Vanish();
    phase = EnemyActionPhase::Finish;
    look.SetHidden(true);
}

/// Nobody who flies or clings to a unit walks.
void EnemyBase::Walk(float seconds)
{
    if (IsDead() || isPeaceful || isStopMove || IsStun() || battle.time.isSkillPause || lift != glm::vec3(0))
        return;
    walker.speed = float(stats.master->speed) * record.MoveSpeedBuff();
    walker.acceleration = walker.speed * 4;
    walker.Step(seconds, IsLooking());
}

void EnemyBase::UpdatePhase()
{
    if (phase == EnemyActionPhase::Interval)
        return UpdateInterval();
    if (phase == EnemyActionPhase::Attack)
        return UpdateAttack();
    if (IsHeld())
    {
        Interrupted();
        phase = EnemyActionPhase::Interval;
        return;
    }
    if (phase == EnemyActionPhase::Search && Search())
    {
        phase = EnemyActionPhase::Move;
        SetAction();
    }
    else if (phase == EnemyActionPhase::Move && Move())
        phase = EnemyActionPhase::Attackable;
    else if (phase == EnemyActionPhase::Attackable && Attackable() && act)
    {
        phase = EnemyActionPhase::Attack;
        act->Begin();
    }
    if (phase < EnemyActionPhase::Attack)
        ShowMovement();
}

void EnemyBase::UpdateInterval()
{
    if (IsHeld())
        return;
    ShowMovement();
    if (!isPeaceful && Interval())
        phase = EnemyActionPhase::Search;
}

/// A hit may kill the one who deals it.
void EnemyBase::UpdateAttack()
{
    if (battle.time.isSkillPause)
        return Interrupted();
    if (IsStun())
        CutShort();
    if ((act && !act->Update()) || IsDead())
        return;
    SwitchBlow(false);
    SwitchWarning(false);
    phase = EnemyActionPhase::Interval;
}

void EnemyBase::CutShort()
{
    if (act && phase == EnemyActionPhase::Attack)
        act->index = EnemyAct::Cut;
}

bool EnemyBase::Interval() { return (waitsFor -= battle.time.Delta()) <= 0; }

bool EnemyBase::Search()
{
    target = FindNearest();
    return target != nullptr;
}

bool EnemyBase::Move()
{
    if (IsLostTarget())
    {
        walker.Stop();
        phase = EnemyActionPhase::Search;
        return false;
    }
    if (TargetDistance() <= attackRange)
    {
        SetAction();
        if (act && TargetDistance() <= attackRange)
        {
            walker.Stop();
            waitsFor = act->DrawInterval(battle.dice);
            return true;
        }
    }
    // Until its next attack is ready, it presses on.
    if (TargetDistance() > radius + target->Radius())
        walker.destination = target->Position();
    else
        walker.Stop();
    return false;
}

bool EnemyBase::Attackable()
{
    if (!act || IsLostTarget())
    {
        phase = EnemyActionPhase::Interval;
        waitsFor = act ? act->DrawInterval(battle.dice) : 0;
        return false;
    }
    if (TargetDistance() > attackableRange)
    {
        phase = EnemyActionPhase::Search;
        return false;
    }
    LookTarget();
    return (waitsFor -= battle.time.Delta()) <= 0 && act->Use();
}

/// What has a beginning and an end plays to its end. Walking, its feet keep step with the ground.
void EnemyBase::ShowMovement()
{
    if (!motion.IsLoop() && !motion.IsOver())
        return;
    float const speed = glm::length(walker.Velocity());
    std::string_view const wanted = speed > 1 ? "Walk" : "Idle";
    if (motion.Name() != wanted)
        motion.Play(wanted);
    if (motion.Stride() > 0)
        motion.SetPace(speed * motion.Length() / (motion.Stride() * scale));
}

void EnemyBase::SetAction()
{
    if (phase == EnemyActionPhase::Attackable || phase == EnemyActionPhase::Attack)
        return;
    act = nullptr;
    EnemyAct const* farthest = nullptr;
    for (auto const& each : acts)
    {
        if (each->trigger != ActTrigger::Attack)
            continue;
        if (!farthest || each->attackRange > farthest->attackRange)
            farthest = each.get();
        if (each->IsAvailable() && (!act || each->row.priority <= act->row.priority))
            act = each.get();
    }
    auto const* measure = act ? act : farthest;
    attackRange = measure ? measure->attackRange : 0;
    attackableRange = measure ? measure->attackableRange : 0;
}

}
