#include "battle/weapons/ExtendedWeapon.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "battle/weapons/WeaponUse.h"
#include "rules/EnemyDamageCalcParams.h"

namespace ziz::Battle {

ExtendedWeapon::ExtendedWeapon(ZurUnit& unit, Master::ExtendedWeaponRecord const& row, int slot)
    : unit(unit), setting(WeaponSetting::Find(row.programId, row.programVariation)), row(row), slot(slot), coolTime(float(row.intialCoolime))
{
}

ExtendedWeapon::~ExtendedWeapon() = default;

void ExtendedWeapon::Update(float seconds)
{
    switch (state)
    {
    case State::Cooling: return Cool(seconds);
    case State::Waiting: return;
    case State::Ready: return Use();
    case State::Using:
        if (!use->Update(seconds))
            Stop();
    }
}

/// What buffs save is paid once a second.
void ExtendedWeapon::Cool(float seconds)
{
    coolTime -= seconds;
    if ((sinceBuff += seconds) > 1)
    {
        sinceBuff = 0;
        coolTime -= unit.record.skillSpeeds[SkillCtType::ExWeapon];
    }
    if (IsForLater())
        coolTime = 1;
    if (coolTime <= 0)
        state = State::Waiting;
}

/// A new player gets to know it in the middle of his first battle, and sees it soon after.
bool ExtendedWeapon::IsForLater() const
{
    auto const& battle = unit.battle;
    return battle.setup.isIntroBattle && !battle.tutorial.HasPassed(TutorialState::FreeBattle2_07);
}

float ExtendedWeapon::Progress() const
{
    if (IsForLater())
        return 0;
    bool const isCooling = state == State::Cooling && row.normalCoolime > 0;
    return isCooling ? std::clamp(1 - coolTime / float(row.normalCoolime), 0.0f, 1.0f) : 1;
}

/// A count that is complete too early begins anew.
void ExtendedWeapon::NoticeAttack()
{
    if (!setting || state == State::Ready || state == State::Using)
        return;
    if (row.condtionType == ExtenddWaponConditonType::Probability && unit.battle.dice.Between(0.0f, 100.0f) > float(row.attackRate))
        return;
    if (row.condtionType == ExtenddWaponConditonType::Count && ++attacks < row.attackCount)
        return;
    attacks = 0;
    if (state == State::Waiting)
        state = State::Ready;
}

/// One that finds nobody is used up all the same.
void ExtendedWeapon::Use()
{
    if (setting->kind == ExpandWeaponKind::PursuitEnchantment && !StartsBuffs())
        return Stop();
    state = State::Using;
    unit.look.SwitchTrails(false);      // they would be in the way of what it shows
    unit.look.SpeakAttack();
    unit.record.counters.AddUseCount(slot == 0 ? CalcSkillType::UniqExWeapon : CalcSkillType::ExWeapon);
    unit.battle.hud->ShowExpandWeaponActivePopup(unit.UnitNumber());
    use = WeaponUse::Begin(*this);
    if (!use)
        Stop();
}

void ExtendedWeapon::Stop()
{
    if (auto const ended = std::exchange(use, nullptr))
        ended->Stop();
    ReleaseMarks();
    state = State::Cooling;
    coolTime = float(row.normalCoolime);
}

// Marks

int ExtendedWeapon::MarkOwner() const { return unit.UnitNumber() * 100 + slot + 1; }

void ExtendedWeapon::Mark(std::vector<Enemy*> const& targets)
{
    marked.assign(targets.begin(), targets.end());
    if (row.lockOnMode == LockOnMode::AoeLockOn)
        unit.battle.lockOns.area.Register(marked, MarkOwner());
    else if (row.lockOnMode == LockOnMode::MultiLockOn)
        unit.battle.lockOns.multi.Register(marked, unit.Position(), MarkOwner(), 1, 1);
}

void ExtendedWeapon::ReleaseMarks()
{
    unit.battle.lockOns.area.Release(marked, MarkOwner());
    unit.battle.lockOns.multi.Release(marked, MarkOwner());
    marked.clear();
}

// Hits

Shot ExtendedWeapon::NewShot(glm::vec3 from, glm::vec3 way) const
{
    constexpr float ShotRadius = 2;
    auto const& shot = setting->shot;
    return {.owner = unit.UnitNumber(), .position = from, .way = way, .speed = shot.speed, .life = shot.life, .radius = ShotRadius,
            .effect = shot.effect, .tint = unit.look.Glow(), .scale = shot.size, .sound = shot.sound};
}

void ExtendedWeapon::Burst(glm::vec3 place)
{
    auto const& burst = setting->burst;
    if (burst.radius <= 0)
        return;
    place.y = 0;
    unit.battle.effects.Play(setting->hitEffect, place, {.scale = burst.radius / 12});
    unit.battle.effects.Sound(burst.sound);
    Strike(Region::Circle(burst.radius), [at = PlaceTowards(place, {0, 0, 1})] { return at; }, burst.life, false);
}

void ExtendedWeapon::Strike(Region const& region, std::function<glm::mat4()> place, float life, bool isMelee)
{
    Area area{.owner = unit.UnitNumber(), .region = region, .place = place, .life = life, .hits = setting->hits};
    area.strike = [this, isMelee, place](Enemy& enemy, int number) { Hit(enemy, place()[3], isMelee, number); };
    unit.squad.areas.Open(std::move(area));
}

bool ExtendedWeapon::Hit(Enemy& enemy, glm::vec3 from, bool isMelee, int number) const
{
    bool const isUnique = slot == 0;
    // The second blow comes from the other side.
    HitLook const look{setting->hitEffect, number == 2 ? -setting->hitTurn : setting->hitTurn, row.lockOnMode, setting->burst.radius > 0};
    PlayerDamageCalcParams::SkillHit const hit{.skillType = CalcSkillType::ExWeapon, .attackType = isMelee ? CalcAttackType::Melee : CalcAttackType::Ranged,
                                               .vsShield = setting->meetsShields, .isUniqueExWeapon = isUnique};
    bool const isHit = setting->hit != WeaponHit::BuffOnly && unit.attacker.StrikeWith(hit, enemy, from, AttackHitType::ZURExpandWeapon, look);
    if (setting->hit != WeaponHit::AttackOnly)
        unit.record.CheckSkillBuffs(CalcSkillType::ExWeapon, &enemy.Record(), isUnique, 0, false);
    if (isHit && setting->hitStop.hitStopDuration > 0)
        unit.battle.hitStops.Start(setting->hitStop, unit, &enemy);
    return isHit;
}

bool ExtendedWeapon::StartsBuffs() const
{
    return unit.record.CheckSkillBuffs(CalcSkillType::ExWeapon, nullptr, slot == 0, unit.AmmoRemain(), false);
}

}
