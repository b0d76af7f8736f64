// The blows that an enemy deals and takes, and its end.
#include "app/sound/Sounds.h"
#include "battle/Regions.h"
#include "battle/effects/ElementLook.h"
#include "battle/enemies/EnemyManager.h"
#include "utility/Sequences.h"

namespace ziz::Battle {

namespace {

constexpr float KnockDownForce = 100;

}

void EnemyBase::Answer(AnimationEvent const& event)
{
    if (isPeaceful)
        return;
    if (event.name == "Shake" && IsVisible())
        battle.camera->StartShake(ShakeOf(event.text));
    else if (event.name == "PlaySound")
        PlayAttackSound();
    else if (event.name == "AttackColliderOn" || event.name == "AttackColliderOff")
        SwitchBlow(event.name == "AttackColliderOn");
    else if (event.name == "HitStop" && act)
        act->hitStop.hitStopDuration = event.Number();
    else if (event.name == "IndicatorOn" || event.name == "IndicatorOff")
        SwitchWarning(event.name == "IndicatorOn");
}

void EnemyBase::SwitchBlow(bool isOn)
{
    if (!act || (isOn && phase != EnemyActionPhase::Attack))
        return;
    act->blow.Switch(isOn);
    UpdateZones();
}

void EnemyBase::SwitchWarning(bool isOn)
{
    if (act)
        act->warning.Switch(isOn);
}

/// A hit may end the battle, but no unit or attack.
void EnemyBase::UpdateZones()
{
    if (!act || !(act->warning.IsOn() || act->blow.IsOn()))
        return;
    auto const place = PlaceTowards(Position(), Forward());
    for (auto* unit : act->warning.TakeNewcomers(*battle.units, place))
        if (!unit->IsNotTargeted())
            unit->NoticeIntoAttackIndicator(*this);
    for (auto* unit : act->blow.TakeNewcomers(*battle.units, place))
        if (!IsDead() && !unit->IsNotTargeted() && !battle.time.isSkillPause)
            Strike(*unit, *act);
}

DamageResult EnemyBase::Strike(PlayerUnit& unit, EnemyAct const& attack, DamageType type, bool isThroughBarrier)
{
    if (isPeaceful)
        return {};
    auto result = record.CalcEnemyToPlayerDamage(unit.Record(), type, attack.attackKind, isThroughBarrier);
    if (!result.IsHit)
    {
        battle.hud->PopMiss(unit);
        return result;
    }
    result.KnockDownForce = attack.isKnockDown ? KnockDownForce : 0;
    result.Direction = Forward();
    result.damageType = int(type);
    result.IsPenetrationBarrier = isThroughBarrier;
    result = unit.ApplyDamage(result);
    if (unit.IsPosession())
        battle.hitStops.Start(attack.hitStop, *this, &unit);
    return result;
}

DamageResult EnemyBase::ApplyDamage(DamageResult result)
{
    if (IsNotTargeted())
        return {};
    if (IsVisible())
        PlayDamage(result);
    if (isPeaceful)
        return result;

    currentHp = std::max(currentHp - result.ActualDamageValue, 0);
    if (currentHp > 0)
        record.CheckBuffStartByHP(float(currentHp) / float(stats.hp) * 100);
    record.SetCurrentUserHpParam(stats.hp, currentHp);
    if (currentHp == 0 && !IsDead())
    {
        result.IsDead = true;
        BeginDeath(result);
    }
    return result;
}

void EnemyBase::PlayDamage(DamageResult const& result)
{
    battle.hud->PopDamage(*this, result, false);
    PlayDamageSound(result);
    ShowHit(result);
    if (result.ActualDamageValue >= 1)
        look.Flash();
}

/// Changed motions bring sounds of their own.
void EnemyBase::PlayDamageSound(DamageResult const& result) const
{
    auto const& element = ElementLook::Of(result.AttributeDamage);
    auto const& sound = result.IsDot ? element.wearSound : result.IsMelee ? element.blowSound : element.shotSound;
    bool const isOther = result.IsMotionChangeAttack && !result.IsSkill && !result.IsDot;
    if (look.Object() && result.ActualDamageValue >= 1 && !isOther && !sound.empty())
        battle.effects.Sound(Modules::Cue{"se/battle/enemy", sound});
}

/// Skills bring effects of their own, and armour shows by itself what hits it.
void EnemyBase::ShowHit(DamageResult const& result) const
{
    if (IsArmoured() && !result.IsDot)
        return;
    auto const& tuning = battle.tuning;
    auto const& way = result.Direction;
    auto const place = ModelPosition() + glm::vec3(0, stats.master->height * 0.6f, 0) - way * (radius * 0.6f);
    if (result.ActualDamageValue >= 1 && !result.IsSkill && !result.IsMotionChangeAttack)
    {
        auto const& element = ElementLook::Of(result.AttributeDamage);
        auto const* moved = FirstWith(tuning.enemyDamageEffectOffset, stats.type, &BattleSystemParameter::HitOffset::type);
        battle.effects.PlayAmongMany(result.IsDot ? element.wear : result.IsMelee ? element.blowHit : element.shotHit,
                                     moved ? place + way * moved->along + moved->offset : place, {.way = -way, .scale = scale, .tint = {1, 0.85f, 0.4f, 1}});
    }
    if (result.IsShieldReduced)
    {
        auto const beside = glm::vec3(0, tuning.enemyDamageEffectCommonOffsetY, 0) - way * tuning.enemyDamageEffectCommonOffsetZ;
        battle.effects.PlayAmongMany("ShieldHit", place + beside * scale, {.way = -way, .scale = scale, .tint = {0.4f, 0.7f, 1, 1}});
    }
}

/// It counts first, whatever becomes of what is seen.
void EnemyBase::BeginDeath(DamageResult const& result)
{
    phase = EnemyActionPhase::Dead;
    side.NoticeDead(*this);
    SwitchBlow(false);
    SwitchWarning(false);
    if (act)
        act->End();
    walker.Stop();
    look.SwitchAgent(false);
    goneIn = PlayDead(result);
    battle.lockOns.multi.ReleaseTarget(this);
    battle.lockOns.area.ReleaseTarget(this);
}

void EnemyBase::Splatter(float size, DamageResult const& last) const
{
    std::string const cue = size > 1 ? "se_enemy_down_large" : "se_enemy_down";
    auto const way = Forward();
    battle.effects.Play("Stain", Position(), {.way = {way.x, 0, way.z}, .scale = size, .tint = battle.effects.Dust(), .isVital = true});
    battle.effects.Sound(Modules::Cue{"se/battle/enemy", last.IsMelee ? cue + "_cut" : cue});
}

}
