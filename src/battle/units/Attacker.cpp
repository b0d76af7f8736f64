#include "battle/units/Attacker.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "master/mecha/WeaponKind.h"

namespace ziz::Battle {

namespace {

constexpr int FirstGun = 2001;

}

Attacker::Attacker(ZurUnit& unit) : unit(unit), bullets(unit.stats.capacity) {}

int Attacker::WeaponKind() const
{
    auto const& stats = unit.stats;
    return style ? style->weaponKind : stats.motionKind != 0 ? stats.motionKind : stats.weaponKind;
}

bool Attacker::IsMelee() const { return WeaponKind() < FirstGun; }
bool Attacker::IsAttack() const { return IsMelee() ? isBlowOpen && !unit.motion.IsOver() : isShooting; }
float Attacker::Reach() const { return style ? style->reach : unit.stats.attackRange * unit.record.AttackRangeBuff(); }
float Attacker::Sight() const { return style ? style->sight : unit.stats.targetRange * unit.record.AttackRangeBuff(); }
int Attacker::Remaining() const { return IsMelee() ? ComboLength() - combo : bullets; }

int Attacker::ComboLength() const
{
    bool const isOther = style || unit.stats.motionKind != 0;
    return isOther ? Master::OrDefault(Master::WeaponKindMaster::GetById(WeaponKind())).comboMax : unit.stats.capacity;
}

Enemy* Attacker::MainTarget() const
{
    auto* enemy = static_cast<Enemy*>(target.Get());
    return enemy && Sees(*enemy) ? enemy : nullptr;
}

void Attacker::Update()
{
    if (unit.IsGate())
        return;
    isShooting = false;
    float const seconds = unit.battle.time.Delta();
    if (!unit.battle.time.isSkillPause)
        CoolDown(seconds);
    if (unit.IsKnockDown() || unit.record.IsParalysis())
        return;
    UpdateSwing(seconds);
    if (unit.IsRestrictAttack() || unit.squad.IsActivatedSkill() || unit.IsFrozen())
        return;

    Search();
    // A weapon that a state has brought rests while any skill works.
    bool const isResting = style && (unit.IsEnableCharacterSkill() || unit.IsEnableZurSkill());
    if (isCooling || isResting)
        return;
    unit.record.counters.InitDotDamageFlag();
    if (IsMelee())
        FightWithBlade();
    else
        FightWithGun();
}

void Attacker::Stop()
{
    target = nullptr;
    open.reset();
    isBlowOpen = false;
}

void Attacker::KnockDowned() { Stop(); }

void Attacker::ChangeStyle(FightingStyle const* wanted)
{
    if (style == wanted)
        return;
    Stop();
    if (isCooling)
        Refill();
    combo = 0;
    style = wanted;
    unit.look.Wield(style);
}

// Targets

bool Attacker::IsRoaming() const { return unit.IsPosession() && unit.squad.IsAutoMove; }

bool Attacker::Sees(Enemy const& enemy) const { return !enemy.IsNotTargeted() && (IsRoaming() || DistanceTo(unit.Position(), enemy) <= Sight()); }

Enemy* Attacker::FindTarget() const
{
    Enemy* nearest = nullptr;
    float least = HUGE_VALF;
    for (auto* enemy : unit.battle.enemies->Enemies())
        if (float const distance = DistanceTo(unit.Position(), *enemy); distance < least && Sees(*enemy))
            nearest = enemy, least = distance;
    return nearest;
}

/// A gun keeps its target, and a blade turns to whoever is nearer. A unit that moves by itself thinks about it now and then, or while it strikes.
void Attacker::Search()
{
    searchesIn -= unit.battle.time.Delta();
    bool const isKept = IsRoaming() ? searchesIn > 0 && !(IsMelee() && IsAttack()) : !IsMelee();
    if (isKept && MainTarget())
        return;
    searchesIn = unit.battle.tuning.searchInterval;
    target = FindTarget();
}

// Reloading

int Attacker::Magazine() const { return unit.stats.capacity + unit.record.buffs.BulletCount(WeaponKind()); }

bool Attacker::Reload()
{
    if (isCooling || (IsMelee() ? combo == 0 : bullets >= Magazine()))
        return false;
    isBlowOpen = false;
    StartCooling();
    return true;
}

void Attacker::StartCooling()
{
    unit.record.EndAddDamage();
    isCooling = true;
    coolTime = 0;
}

float Attacker::ReloadTime() const
{
    float const saved = float(unit.stats.fasterReload) + unit.record.buffs[SkillParameterKind::ReloadBuff];
    return IsMelee() ? 0 : unit.stats.reload * (1 - saved * 0.01f);
}

float Attacker::ReloadShare() const { return isCooling && ReloadTime() > 0 ? std::min(coolTime / ReloadTime(), 1.0f) : 1; }

void Attacker::CoolDown(float seconds)
{
    if (!isCooling || (coolTime += seconds) < ReloadTime())
        return;
    Refill();
    if (!style)
        unit.battle.effects.Sound({"se/battle/weapon", "se_battle_weapon_ready"});
}

void Attacker::Refill()
{
    isCooling = false;
    combo = 0;
    if (!IsMelee())
        bullets = Magazine();
}

}
