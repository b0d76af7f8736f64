// What a hit of a unit does, whichever of its weapons and skills lands it.
#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "rules/EnemyDamageCalcParams.h"

namespace ziz::Battle {

/// Of what is no normal weapon. Enemies show those themselves.
static void ShowHit(ZurUnit const& unit, Enemy const& enemy, glm::vec3 way, bool isMelee, HitLook const& look = {})
{
    auto const effect = !look.effect.empty() ? look.effect : isMelee ? "Cut" : "Hit";
    auto const seen = glm::angleAxis(glm::radians(look.turn), glm::vec3(0, 1, 0)) * -way;
    // Whoever has fallen may be gone at once.
    unit.battle.effects.PlayAmongMany(effect, MiddleOf(enemy), {.way = seen, .scale = 1.5f * enemy.Stats().ModelScale(), .tint = unit.look.Glow()},
                                      enemy.IsDead() ? nullptr : enemy.Object());
}

/// Its shield covers some degrees to both sides of its front.
bool Attacker::IsShielded(Enemy const& enemy, glm::vec3 from) const
{
    auto const way = GroundWay(from - enemy.Position()), front = GroundWay(enemy.Forward());
    return enemy.HasShield() && glm::dot(way, front) > std::cos(glm::radians(unit.battle.tuning.destroyerShieldAngle));
}

bool Attacker::Land(DamageResult const& result, Enemy& enemy, AttackHitType type)
{
    auto const done = enemy.ApplyDamage(result);
    AfterHit(enemy, type, done.IsDead);
    unit.record.counters.defeatEnemies += done.IsDead;
    return done.IsDead;
}

bool Attacker::Strike(Enemy& enemy, glm::vec3 from, glm::vec3 way, int attackCount)
{
    auto& record = unit.record;
    auto result = record.CalcNormalDamage(enemy.Record(), {.attackType = IsMelee() ? CalcAttackType::Melee : CalcAttackType::Ranged, .vsShield = IsShielded(enemy, from),
                                                           .attackCount = attackCount, .attackPower = style ? style->power : 10000, .isMotionChange = style != nullptr});
    if (!result.IsHit)
    {
        unit.battle.hud->PopMiss(enemy);
        return false;
    }

    result.Direction = way;
    result.IsMelee = IsMelee();
    if (result.IsMelee && !enemy.IsArmoured())
        unit.look.Splash();
    bool isDead = Land(result, enemy, AttackHitType::Normal);
    if (style)
    {
        ShowHit(unit, enemy, way, IsMelee(), {style->hitEffect});
        unit.battle.effects.Sound(style->hitSound);
    }
    auto const further = record.TakeAddDamages();
    if (isDead)
        return true;
    for (size_t i = 0; i < further.size() && !isDead; ++i)
        isDead = Land(further[i], enemy, AttackHitType::ZURExpandWeapon);
    record.counters.AddUseDotDamage();
    return true;
}

bool Attacker::StrikeWith(PlayerDamageCalcParams::SkillHit hit, Enemy& enemy, glm::vec3 from, AttackHitType type, HitLook const& look)
{
    auto& record = unit.record;
    bool const isMelee = hit.attackType == CalcAttackType::Melee;
    hit.vsShield = hit.vsShield && IsShielded(enemy, from);
    auto result = record.CalcSkillDamage(enemy.Record(), hit);
    if (!result.IsHit)
    {
        unit.battle.hud->PopMiss(enemy);
        return false;
    }

    result.Direction = GroundWay(enemy.Position() - from);
    unit.battle.lockOns.Hit(&enemy, look.marks);
    bool const isDead = Land(result, enemy, type);
    if (!enemy.IsArmoured() && !look.isInBlast)
        ShowHit(unit, enemy, result.Direction, isMelee, look);
    if (!isDead)
        record.counters.AddUseDotDamage();
    return true;
}

void Attacker::AfterHit(Enemy& enemy, AttackHitType type, bool isDead)
{
    if (type == AttackHitType::Normal)
        unit.skills.NoticeHit();
    if (hitStop && IsMelee() && type != AttackHitType::ZURExpandWeapon && unit.IsPosession())
        unit.battle.hitStops.Start(*hitStop, unit, &enemy);
    if (isDead)
    {
        if (target == Target(&enemy))
            target = nullptr;
        return;
    }
    // A gun turns to whoever its shots meet first.
    auto* present = MainTarget();
    if (type == AttackHitType::Normal && !IsMelee() && &enemy != present)
        if (float const distance = DistanceTo(unit.Position(), enemy); distance <= Sight() && (!present || distance < DistanceTo(unit.Position(), *present)))
            target = &enemy;
}

}
