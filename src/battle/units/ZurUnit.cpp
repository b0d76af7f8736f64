#include "battle/units/ZurUnit.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "master/character/Sound.h"
#include "rules/Numbers.h"

namespace ziz::Battle {

namespace {

constexpr float DyingShare = 0.3f;

}

ZurUnit::ZurUnit(Squad& squad, UnitStats const& stats, glm::vec3 position, glm::vec3 forward)
    : squad(squad), battle(squad.Battle()), stats(stats), record(stats, battle.surroundings, *this), motion(MotionsOf(stats.model)), look(battle, stats, motion),
      mover(*this, position, forward), attacker(*this), skills(*this), maxHp(stats.maxHp), currentHp(stats.currentHp)
{
    for (auto const& weapon : stats.extendedWeapons)
        if (auto const* row = Master::ExtendedWeaponMaster::GetById(weapon.id))
            weapons.emplace_back(*this, *row, int(&weapon - stats.extendedWeapons.data()) + 1);
    if (auto const* row = Master::ExtendedWeaponMaster::GetById(stats.uniqueExtendedWeapon.id))
        weapons.emplace_back(*this, *row, 0);
    motion.onEvent = [this](AnimationEvent const& event) { Answer(event); };
    look.Place(position, forward);
    ShowPosture();
}

void ZurUnit::Update()
{
    float const seconds = battle.time.Delta();
    motion.Freeze(!IsDead() && (isStopSelf || record.IsParalysis()));
    motion.Step(seconds);
    if (IsDead())
    {
        mover.Update();
        return look.Place(Position(), Forward());
    }
    if (squad.jump.Carry(*this, seconds))
    {
        look.Update(seconds, true, attacker.Reach());
        return look.Place(Position(), Forward());
    }
    attacker.Update();
    mover.Update();
    skills.Update();
    if (!squad.IsActivatedSkill() || squad.IsHolding(*this))
        for (auto& weapon : weapons)
            weapon.Update(seconds);
    if (!squad.IsActivatedSkill() && companion)
        companion->Update(seconds);
    record.Update(seconds);
    if (IsDead())
        return;
    ShowPosture();
    look.Update(seconds, IsMoving(), attacker.Reach());
    look.Place(Position(), Forward());
}

UnitGauges ZurUnit::Gauges() const
{
    UnitGauges gauges{.pilotSkill = skills.pilot.Progress(), .zurSkill = skills.zur.Progress(), .isZurSkillRunning = skills.zur.IsInUse(), .reload = attacker.ReloadShare()};
    gauges.isZurSkillHeld = squad.zurTurns.IsPausing() && !skills.zur.IsInUse();
    for (auto const& weapon : weapons)
        if (weapon.Slot() < gauges.weapons.size())
            gauges.weapons[weapon.Slot()] = {weapon.Progress(), weapon.IsUsing()};
    if (record.IsBarrier())
        gauges.barrier = record.barriers.CurrentValue() / record.barriers.MaxValue();
    return gauges;
}

/// What has a beginning and an end plays to its end, unless the unit sets off meanwhile.
void ZurUnit::ShowPosture()
{
    bool const isMoving = IsMoving();
    if (IsDead() || isKnockedDown || IsAttack() || skills.pilot.RestrictsAttack() || skills.zur.RestrictsAttack())
        return;
    if (!motion.IsLoop() && !motion.IsOver() && !(isMoving && (motion.Tag() == "Attack" || motion.Tag() == "Landing")))
        return;
    if (isMoving)
        motion.Keep(IsMelee() ? "Boost" : "GunAttack_Move", attacker.WeaponKind());
    else
        motion.Keep(IsMelee() || IsGate() ? "Idle" : "GunAttack_Idle", attacker.WeaponKind());
}

void ZurUnit::Answer(AnimationEvent const& event)
{
    auto* effects = look.effects ? &*look.effects : nullptr;
    if (event.name == "EndBlowAway")
        return mover.EndFlight();
    if (event.name == "EndGetUp")
        return mover.EndKnockDown();
    if (event.name == "LandingOnBack")
        look.Sound("se_zur_land");
    if (event.name == "StartGetUp")
        look.Sound("se_zur_engine_start");
    if (event.name == "Shake")
        battle.camera->StartShake(ShakeOf(event.text));
    if (effects && event.name == "LandingOnBack")
        effects->LandOnBack();
    else if (effects && event.name == "StartGetUp")
        effects->StartGetUp();
    else if (effects && event.name == "SpawnLandingBurnerSmoke")
        effects->LandingSmoke();
    else if (effects && event.name == "LandingGetUp")
        effects->BurnersOff();
    else if (effects && event.name.starts_with("GroundSpark"))
        effects->GroundSparks(event.name == "GroundSparkOn");
    attacker.Answer(event);
}

glm::vec3 ZurUnit::Turned(glm::vec3 offset) const
{
    glm::vec3 const forward = Forward(), right(forward.z, 0, -forward.x);
    return right * offset.x + glm::vec3(0, offset.y, 0) + forward * offset.z;
}

glm::vec3 ZurUnit::MuzzlePlace() const
{
    constexpr float Height = 10, Ahead = 5;
    auto const* muzzle = look.Muzzle();
    return muzzle ? muzzle->transform.Position() : Position() + Forward() * Ahead + glm::vec3(0, Height, 0);
}

glm::vec3 ZurUnit::MuzzlePlace(int weapon) const
{
    if (weapon >= 0 && !Object())
        return MuzzlePlace();
    auto const* muzzle = look.MuzzleOf(weapon);
    return muzzle ? muzzle->transform.Position() : Position();
}

glm::vec3 ZurUnit::AimAt(Enemy const& enemy) const
{
    constexpr float LeastDistance = 4;
    auto const way = enemy.Position() - MuzzlePlace(), ahead = GroundWay(enemy.Position() - Position());
    if (ahead == glm::vec3(0))
        return Forward();
    return glm::dot(way, ahead) < LeastDistance ? ahead : GroundWay(way);
}

void ZurUnit::NoticeAttack(int remaining)
{
    skills.NoticeAttack(remaining);
    for (auto& weapon : weapons)
        weapon.NoticeAttack();
}

void ZurUnit::SetPlace(int wanted)
{
    place = wanted;
    mover.Reset();
    look.SetLed(IsPosession());
}

void ZurUnit::Halt()
{
    record.RemoveAbnormalGameEnd();
    skills.Stop();
    attacker.Stop();
    mover.Halt();
    for (auto& weapon : weapons)
        weapon.Stop();
    if (companion)
        companion->Leave();
    motion.Freeze(true);
}

void ZurUnit::NoticeHitStop(bool isStop, bool isStopMoveToo, bool isSkillLate)
{
    if (isStop && IsDead())
        return;
    isStopSelf = isStop;
    isStopMove = isStop && isStopMoveToo;
    motion.Freeze(isStop);
    look.HoldEffects(isStop);
    look.HoldTrails(isStopMove);
    skills.isZurLate = isSkillLate;
}

void ZurUnit::NoticeIntoAttackIndicator(Enemy& enemy)
{
    if (IsPosession())
        dodged = &enemy;
}

void ZurUnit::NoticeTutorialGuidePoint(std::optional<glm::vec3> wanted)
{
    if (wanted)
        mover.GoToTouched(*wanted);
    else
        mover.Stop();
}

// Hit points

DamageResult ZurUnit::ApplyDamage(DamageResult result)
{
    bool const isInTheAir = squad.IsAvoidanceMoving() && !IsGate();
    if (battle.setup.IsMockBattle() || isInTheAir)
        return {};
    bool const isCut = result.FromZur && result.damageType == int(DamageType::NORMAL);
    if (look.effects)
        look.effects->Damage(isCut);
    if (IsDead() || isKnockedDown || IsViewCharacterSkillCutIn() || IsEnableCharacterSkill())
        return {};

    isKnockedDown = !IsGate() && result.KnockDownForce >= float(battle.tuning.knockDownThreshold);
    if (isKnockedDown)
    {
        skills.Stop();
        attacker.KnockDowned();
        mover.BlowAway(result.Direction);
    }
    battle.hud->PopDamage(*this, result, true);
    record.counters.takenDamages += result.ActualDamageValue;

    int const before = currentHp;
    currentHp = std::max(currentHp - result.ActualDamageValue, 0);
    if (!IsDead())
        record.CheckBuffStartByHP(float(currentHp) / float(maxHp) * 100);
    record.SetCurrentUserHpParam(maxHp, currentHp);
    ShowHit(result, before);
    if (IsDead())
    {
        result.IsDead = true;
        Die();
    }
    return result;
}

void ZurUnit::ShowHit(DamageResult const& result, int before)
{
    HearHit(result);
    bool const isDying = float(before) / float(maxHp) > DyingShare && float(currentHp) / float(maxHp) <= DyingShare;
    if (isDying)
        look.Sound("se_zur_alarm");
    if (IsDead())
        return;
    look.Speak(isDying ? &Master::SoundVoiceRecord::battleDying : isKnockedDown ? &Master::SoundVoiceRecord::battleKnockDown : &Master::SoundVoiceRecord::battleDamage);
}

/// Lasers only burn.
void ZurUnit::HearHit(DamageResult const& result) const
{
    if (result.damageType == int(DamageType::LASER))
        return;
    if (bool const isShot = result.damageType == int(DamageType::BULLET); isShot || (result.FromZur && !result.IsDot))
        PlayStruck(battle, !isShot);
    else
        look.Sound("se_zur_struck");
}

void ZurUnit::Die()
{
    skills.Stop();
    attacker.Stop();
    for (auto& weapon : weapons)
        weapon.Stop();
    if (companion)
        companion->Fall();
    clinging.clear();
    if (!isKnockedDown)
        mover.Stop();
    if (look.effects)
        look.effects->Dead(!IsPosession());
    look.Sound("se_zur_down");
    if (!isKnockedDown)
        motion.Play("Dead");
    squad.NoticeDead(*this);
}

int ZurUnit::ChangeHp(int hp, float healRate, bool isAdded)
{
    int healed = 0;
    if (healRate != 0)
        healed = ToInt(std::ceil(float(maxHp) * healRate));
    else if (isAdded)
    {
        int const grown = std::max(stats.baseHp + hp - maxHp, 0);
        maxHp += grown;
        currentHp += grown;
    }
    else
        maxHp -= hp;
    currentHp = std::min(maxHp, currentHp + healed);
    record.SetCurrentUserHpParam(maxHp, currentHp);
    return healed;
}

void ZurUnit::UpdateEmergencyAvoidance(bool isGranted, int abnormalId, float duration, float radius, int stocks)
{
    if (isGranted)
        squad.avoidances.Grant(UnitNumber(), abnormalId, duration, radius, stocks);
    else
        squad.avoidances.Withdraw(UnitNumber(), abnormalId);
}

void ZurUnit::AddAbnormalTimeToAvoidance(float seconds) { squad.avoidances.AddTimeToFallen(seconds); }

void ZurUnit::ActiveBarrier()
{
    if (look.effects)
        look.effects->Barrier();
}

}
