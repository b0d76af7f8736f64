#include "battle/weapons/ExtendedWeapon.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"

namespace ziz::Battle {

/// What each kind does. One without a speed hits everyone in an area around its unit, or ahead of it.
struct ExtendedWeapon::Kind
{
    ExpandWeaponKind id;
    int count = 1;                   ///< shots or blows
    float interval = 0.2f;
    float reach = 140;               ///< within which an enemy must be
    float angle = 360;               ///< of an area
    float speed = 0, life = 1;
    int pierce = 1;                  ///< how many a shot meets
    float blast = 0;
    float turning = 0;               ///< degrees in a second, towards its target
    std::string_view effect, flash;
    float scale = 1;
    int sound = 0, burstSound = 0;
};

ExtendedWeapon::Kind const ExtendedWeapon::kinds[] = {
    {.id = ExpandWeaponKind::Smoothbore, .speed = 300, .effect = "Shell", .scale = 1.4f, .sound = 6635},
    {.id = ExpandWeaponKind::PenetrationBullet, .speed = 340, .pierce = 4, .effect = "Shell", .sound = 6635},
    {.id = ExpandWeaponKind::ExplosionBullet, .speed = 260, .blast = 18, .effect = "Shell", .scale = 1.4f, .sound = 6635, .burstSound = 6628},
    {.id = ExpandWeaponKind::EnergyBall, .speed = 70, .life = 2.5f, .pierce = 8, .effect = "EnergyBall", .scale = 1.5f, .sound = 6623},
    {.id = ExpandWeaponKind::Missile, .speed = 130, .life = 3, .blast = 16, .turning = 220, .effect = "Missile", .scale = 1.4f, .sound = 6585, .burstSound = 6628},
    {.id = ExpandWeaponKind::MultiLockMissile, .count = 6, .interval = 0.12f, .speed = 130, .life = 3, .blast = 12, .turning = 240, .effect = "Missile", .sound = 6585, .burstSound = 6628},
    {.id = ExpandWeaponKind::Javelin, .count = 4, .interval = 0.2f, .speed = 170, .life = 3, .turning = 260, .effect = "Missile", .sound = 6627},
    {.id = ExpandWeaponKind::DiffusionBullet, .count = 3, .interval = 0.35f, .reach = 55, .angle = 60, .flash = "Scatter", .scale = 2, .sound = 6635},
    {.id = ExpandWeaponKind::FrontShockWave, .reach = 60, .angle = 70, .flash = "ShockWave_Front", .scale = 2, .sound = 6631},
    {.id = ExpandWeaponKind::PerimetryShockWave, .reach = 38, .flash = "ShockWave", .scale = 2, .sound = 6632},
    {.id = ExpandWeaponKind::AssaultArmor, .count = 3, .interval = 0.3f, .reach = 30, .flash = "AssaultArmor", .scale = 2, .sound = 6632},
    {.id = ExpandWeaponKind::RandomDance, .count = 4, .interval = 0.18f, .reach = 30, .angle = 180, .flash = "Dance", .scale = 2, .sound = 6560}};

ExtendedWeapon::ExtendedWeapon(ZurUnit& unit, Master::ExtendedWeaponRecord const& row, int slot)
    : unit(unit), row(row), slot(slot), coolTime(float(row.intialCoolime))
{
    auto const* found = std::ranges::find(kinds, row.programId, &Kind::id);
    kind = found == std::end(kinds) ? nullptr : found;
}

void ExtendedWeapon::Update(float seconds)
{
    if (state == State::Cooling)
        Cool(seconds);
    else if (state == State::Ready)
        Use();
    else if (state == State::Using && (next -= seconds) <= 0)
    {
        next = kind->interval;
        if (left-- > 0)
            Fire();
        else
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
    if (coolTime <= 0)
        state = kind && row.condtionType == ExtenddWaponConditonType::Cooltime ? State::Ready : State::Waiting;
    float const level = row.normalCoolime > 0 ? std::clamp(1 - coolTime / float(row.normalCoolime), 0.0f, 1.0f) : 1;
    unit.battle.hud->SetExpandWeaponSkillGauge(unit.UnitNumber(), slot, level);
}

/// A count that is complete too early begins anew.
void ExtendedWeapon::NoticeAttack()
{
    if (!kind || state == State::Ready || state == State::Using)
        return;
    if (row.condtionType == ExtenddWaponConditonType::Probability && unit.battle.dice.Between(0.0f, 100.0f) > float(row.attackRate))
        return;
    if (row.condtionType == ExtenddWaponConditonType::Count && ++attacks < row.attackCount)
        return;
    attacks = 0;
    if (state == State::Waiting)
        state = State::Ready;
}

std::vector<Enemy*> ExtendedWeapon::Found() const
{
    return EnemiesIn(unit.battle, Region::Fan(kind->reach, -kind->angle / 2, kind->angle / 2), PlaceTowards(unit.Position(), unit.Forward()));
}

void ExtendedWeapon::Use()
{
    if (Found().empty())
        return;
    state = State::Using;
    left = kind->count;
    next = 0;
    unit.record.counters.AddUseCount(slot == 0 ? CalcSkillType::UniqExWeapon : CalcSkillType::ExWeapon);
    unit.battle.hud->ShowExpandWeaponActivePopup(unit.UnitNumber());
    unit.battle.hud->SetExpandWeaponActiveAnim(unit.UnitNumber(), slot, true);
}

void ExtendedWeapon::Stop()
{
    if (state == State::Using)
        unit.battle.hud->SetExpandWeaponActiveAnim(unit.UnitNumber(), slot, false);
    state = State::Cooling;
    coolTime = float(row.normalCoolime);
}

void ExtendedWeapon::Fire()
{
    unit.battle.effects.Sound(kind->sound);
    auto const found = Found();
    if (kind->speed > 0)
    {
        // One after the other gets his share.
        if (!found.empty())
            Launch(*found[size_t(kind->count - left - 1) % found.size()]);
        return;
    }
    unit.battle.effects.Play(kind->flash, unit.Position(), {.way = unit.Forward(), .scale = kind->scale, .tint = unit.look.Glow()});
    for (auto* enemy : found)
        Strike(*enemy, unit.Position());
}

void ExtendedWeapon::Launch(Enemy& enemy)
{
    constexpr float MuzzleHeight = 11;
    Shot shot{.owner = unit.UnitNumber(), .position = unit.Position() + glm::vec3(0, MuzzleHeight, 0)};
    shot.way = glm::normalize(enemy.Position() + glm::vec3(0, 3, 0) - shot.position);
    shot.speed = kind->speed;
    shot.life = kind->life;
    shot.radius = 2;
    shot.effect = kind->effect;
    shot.scale = kind->scale;
    shot.tint = unit.look.Glow();
    if (kind->turning > 0)
    {
        shot.way = glm::normalize(shot.way * 0.3f + glm::vec3(0, 1, 0));
        shot.fly = SteerTo(&enemy, kind->turning);
    }
    shot.meet = [this, pierce = kind->pierce](Shot& flying, Enemy& met) mutable {
        if (kind->blast > 0)
            Burst(met.Position());
        else
            Strike(met, flying.position);
        return --pierce > 0;
    };
    unit.squad.shots.Fire(std::move(shot));
}

void ExtendedWeapon::Burst(glm::vec3 place)
{
    unit.battle.effects.Play("Explosion", place, {.scale = kind->blast / 12});
    unit.battle.effects.Sound(kind->burstSound);
    for (auto* enemy : EnemiesIn(unit.battle, Region::Circle(kind->blast), PlaceTowards(place, {0, 0, 1})))
        Strike(*enemy, place);
}

void ExtendedWeapon::Strike(Enemy& enemy, glm::vec3 from)
{
    bool const isMelee = kind->speed == 0;
    unit.attacker.StrikeWith({.skillType = CalcSkillType::ExWeapon, .attackType = isMelee ? CalcAttackType::Melee : CalcAttackType::Ranged, .isUniqueExWeapon = slot == 0},
                             enemy, from, AttackHitType::ZURExpandWeapon);
}

}
