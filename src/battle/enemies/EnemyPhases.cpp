// What an enemy does from frame to frame: it waits, looks for a unit, walks there and attacks.
#include "battle/effects/Highlight.h"
#include "battle/enemies/EnemyBase.h"

namespace ziz::Battle {

void EnemyBase::Update()
{
    float const seconds = battle.time.Delta();
    if (phase == EnemyActionPhase::Finish)
        return;
    if (flashFor > 0 && (flashFor -= seconds) <= 0)
        Highlight(body.Get(), highlight);
    if (phase == EnemyActionPhase::Dead)
    {
        Death();
        if ((goneIn -= seconds) <= 0)
        {
            Vanish();
            Hide();
        }
        return;
    }
    if (phase == EnemyActionPhase::Interval && isFrozen)
        return;
    Rise(seconds);

    agent->speed = float(stats.master->speed) * record.MoveSpeedBuff();
    agent->acceleration = agent->speed * 4;
    UpdatePhase();
    if (!IsDead())
        UpdateZones();
    if (IsDead())
        return;
    record.Update(seconds);
    if (IsDead())
        return;
    for (auto const& each : acts)
        if (each->Cool(seconds))
            SetAction();
    animator->speed = IsHitStop() || battle.time.isSkillPause || (IsStun() && phase != EnemyActionPhase::Attack) ? 0 : pace;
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
        Searched();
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
    if (isSandbag)
        return;
    if (IsHitStop() || IsStun())
    {
        if (isStopMove || IsStun())
            Stop();
        return;
    }
    if (battle.time.isSkillPause)
        return StopForSkill();
    ResumeAfterSkill();
    ShowMovement();
    if (Interval())
        phase = EnemyActionPhase::Search;
}

void EnemyBase::UpdateAttack()
{
    if (battle.time.isSkillPause)
        return StopForSkill();
    ResumeAfterSkill();
    if (act && IsStun())
        act->index = EnemyAct::Cut;
    if (!act || act->Update())
    {
        SwitchBlow(false);
        SwitchWarning(false);
        phase = EnemyActionPhase::Interval;
    }
}

void EnemyBase::StopForSkill() { Stop(); }
void EnemyBase::ResumeAfterSkill() { agent->isStopped = false; }

bool EnemyBase::Interval() { return (attackIntervalTimer -= battle.time.Delta()) <= 0; }

bool EnemyBase::Search()
{
    target = FindNearest();
    return target != nullptr;
}

bool EnemyBase::Move()
{
    if (IsLostTarget())
    {
        Stop();
        phase = EnemyActionPhase::Search;
        return false;
    }
    if (TargetDistance() > attackRange)
    {
        WalkTo(target->Position());
        return false;
    }
    SetAction();
    Stop();
    LookTarget();
    if (!act || TargetDistance() > attackRange)
        return false;
    attackIntervalTimer = act->DrawInterval(battle.dice);
    return true;
}

bool EnemyBase::Attackable()
{
    if (!act || IsLostTarget())
    {
        phase = EnemyActionPhase::Interval;
        attackIntervalTimer = act ? act->DrawInterval(battle.dice) : 0;
        return false;
    }
    if (TargetDistance() > attackableRange)
    {
        phase = EnemyActionPhase::Search;
        return false;
    }
    LookTarget();
    return (attackIntervalTimer -= battle.time.Delta()) <= 0 && act->Use();
}

/// Its feet keep step with the ground.
void EnemyBase::ShowMovement()
{
    if (animator->StateName() == "Damage" && !HasPlayed("Damage"))
        return;
    float const speed = glm::length(agent->Velocity());
    std::string_view const wanted = speed > 1 ? "Walk" : "Idle";
    if (animator->StateName() != wanted)
        Play(wanted);
    if (auto const* state = wanted == "Walk" && animator->GetController() ? animator->GetController()->Find(wanted) : nullptr; state && state->stride > 0)
        pace = speed * state->length / (state->stride * scale);
}

void EnemyBase::SetAction()
{
    if (phase == EnemyActionPhase::Attackable || phase == EnemyActionPhase::Attack)
        return;
    act = nullptr;
    EnemyAct const* farthest = nullptr;
    for (auto const& each : acts)
    {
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
