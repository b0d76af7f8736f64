// The damage that units do to enemies.
#include "rules/PlayerDamageCalcParams.h"

#include "rules/EnemyDamageCalcParams.h"
#include "rules/Numbers.h"

namespace ziz::Battle {

using enum SkillParameterKind;

namespace {

constexpr float DigitAdjustment = 0.005f;

/// Defence divides, but a twentieth always gets through.
float DivideByDefence(float base, float defence)
{
    return std::min(std::max(base / std::max(defence, 1.0f), base * 0.05f), base);
}

int RoundToInt(float value) { return ToInt(RoundHalfEven(value)); }

struct SkillFactors
{
    float perLevel = 0;
    SkillParameterKind buff{};
    CalcSkillType cause;  ///< for conditions that count
};

SkillFactors FactorsOf(CalcSkillType skill)
{
    switch (skill)
    {
    case CalcSkillType::PilotSkill: return {0.002f, PilotSkillDamageBuff, skill};
    case CalcSkillType::ZURSkill: return {0.001f, ZURSkillDamageBuff, skill};
    case CalcSkillType::ExWeapon:
    case CalcSkillType::Vorlakin: return {0.001f, ExWeaponDamageBuff, CalcSkillType::ExWeapon};
    default: return {.cause = skill};
    }
}

CalcAttackType SideOf(SkillStats const& skill, CalcSkillType type, int attackCount, CalcAttackType asked)
{
    auto side = [](bool isMelee) { return isMelee ? CalcAttackType::Melee : CalcAttackType::Ranged; };
    switch (type)
    {
    case CalcSkillType::PilotSkill:
    case CalcSkillType::ZURSkill:
        if (skill.isMeleeAttack.empty())
            return asked;
        return side(skill.isMeleeAttack[size_t(std::clamp(attackCount, 1, int(skill.isMeleeAttack.size())) - 1)]);
    case CalcSkillType::ExWeapon: return side(skill.weaponKind != WeaponMajorKind::Ranged);
    case CalcSkillType::Vorlakin: return CalcAttackType::Melee;
    default: return asked;
    }
}

}

PlayerDamageCalcParams::PlayerDamageCalcParams(UnitStats const& unit, Surroundings& surroundings, CombatOwner& owner)
    : DamageCalcParams(surroundings, owner), unit(unit), standardAttack(unit.standardAttack)
{
    Level = unit.level;
    AttackTypeMelee = float(unit.fighting);
    AttackTypeRanged = float(unit.shooting);
    HitRate = float(unit.hit);
    AvoidanceRate = float(unit.avoidance);
    CriticalHitRate = float(unit.criticalRatio);
    CriticalCorrect = float(unit.criticalDamage);
    Attribute = unit.attribute;
    AttributeCoef = float(unit.attributeCoef);
    Attack = float(unit.attack);
    Abnormal = {float(unit.abnormalStatus), float(unit.abnormalStatusMin), float(unit.abnormalStatusMax)};
    SetCurrentUserHpParam(unit.maxHp, unit.currentHp);
}

void PlayerDamageCalcParams::SetLeaderLevelSync(AttributeType leaderAttribute, int leaderLevel)
{
    if (!unit.isLent && !unit.isGate && unit.attribute == leaderAttribute)
        LeaderCorrectionValue = std::max(leaderLevel - unit.level, 0);
}

void PlayerDamageCalcParams::CheckBeforeHit(DamageCalcParams* target)
{
    CheckBuffStartByCountry(target);
    CheckBuffStartByAttribute(target);
    CheckBuffStartByElement(target, false);
}

void PlayerDamageCalcParams::CheckCounts(CalcSkillType cause, DamageCalcParams& target, int attackCount)
{
    for (auto upType : {BuffStartCountUpType::Action, BuffStartCountUpType::Hit})
    {
        CheckBuffStartByCounts(SkillConditionKind::AttackCount, cause, upType, target, attackCount);
        if (IsCritical)
            CheckBuffStartByCounts(SkillConditionKind::CriticalCount, cause, upType, target, attackCount);
    }
}

DamageResult PlayerDamageCalcParams::CalcNormalDamage(EnemyDamageCalcParams& enemy, NormalHit const& hit)
{
    CheckBeforeHit(&enemy);
    PreJudgementCriticalOccur();
    bool const isHit = IsHit(enemy);

    Dealt dealt;
    AttributeEffect element{};
    if (isHit)
    {
        bool const isMelee = hit.attackType == CalcAttackType::Melee;
        AttackType = (isMelee ? AttackTypeMelee : AttackTypeRanged)
                   * Factor(buffs[isMelee ? FightingBuff : ShootingBuff] + buffs[AllTypeBuff] + buffs[AttackTypeBuff]);
        AttackBaseDamage = AttackType * (Attack * Factor(buffs[AttackBuff])) * DigitAdjustment;
        element = NormalizeAttributeChange();

        float damage = DivideByDefence(AttackBaseDamage, enemy.Defense * Factor(enemy.buffs[DefenseBuff]));
        damage = calcRandom() * (damage * calcLevelDifference(enemy) * Factor(applyDamage + buffs[ApplyDamageBuff]));
        dealt = FinishDamage(enemy, hit.attackType, std::max(RoundHalfEven(damage), 0.0f), hit.vsShield, hit.attackPower);

        if (isMelee)
            SetAddDamage(dealt.damage, CalcAttackType::Melee);
        CheckCounts(CalcSkillType::Normal, enemy, hit.attackCount);
        InflictElements(enemy, AttackType * (Factor(buffs[AttackBuff]) * float(standardAttack)) * DigitAdjustment);
        CheckBuffStartByElement(&enemy, true);
    }

    int const shown = PassBarriers(enemy, dealt.damage, false);
    counters.AddDamage(CalcSkillType::Normal, isHit, shown);
    surroundings.CountDamage(shown);

    return {.IsHit = isHit,
            .IsMelee = hit.attackType == CalcAttackType::Melee,
            .IsCritical = IsCritical,
            .FromZur = true,
            .ActualDamageValue = shown,
            .IsShieldReduced = dealt.isShieldReduced,
            .AttributeDamage = element,
            .Effectiveness = GetEffectiveness(Attribute, enemy.Attribute),
            .ActualBarrierDamageValue = dealt.damage - shown,
            .IsMotionChangeAttack = hit.isMotionChange};
}

DamageResult PlayerDamageCalcParams::CalcSkillDamage(EnemyDamageCalcParams& enemy, SkillHit const& hit)
{
    isSkillDamage = hit.skillType == CalcSkillType::PilotSkill || hit.skillType == CalcSkillType::ZURSkill;
    CollectSkills(hit.skillType, hit.isUniqueExWeapon, true);
    CheckBuffStartByAlways(&enemy);
    CheckBeforeHit(&enemy);
    PreJudgementCriticalOccur();
    bool const isHit = IsHit(enemy);

    auto const* skill = FindSkill(hit.skillType, hit.isUniqueExWeapon);
    auto const factors = FactorsOf(hit.skillType);
    bool const isRobot = hit.skillType == CalcSkillType::Vorlakin;
    auto side = hit.attackType;
    Dealt dealt;
    AttributeEffect element{};
    if (isHit)
    {
        static SkillStats const none;
        side = SideOf(skill ? *skill : none, hit.skillType, hit.attackCount, hit.attackType);
        bool const isMelee = side == CalcAttackType::Melee;
        AttackType = (isMelee ? AttackTypeMelee : AttackTypeRanged) * Factor(buffs[isMelee ? FightingBuff : ShootingBuff] + buffs[AllTypeBuff]);
        if (isRobot)
            skillDamageCorrect = buffs.Sum(ExtendedWeaponVorlakin, hit.skillAttackExWeapon ? 3 : 2);

        CollectSkills(hit.skillType, hit.isUniqueExWeapon, false);
        CheckBuffStartByAlways(&enemy);
        CheckBuffStartByCountry(&enemy);
        CheckBuffStartByAttribute(&enemy);
        isShowEffectLog = isShowEffectLog || !isRobot;

        float const kindFactor = factors.perLevel > 0 ? Factor(buffs[factors.buff]) : 1;
        AttackBaseDamage = kindFactor * (AttackType * (Factor(buffs[AttackBuff]) * float(standardAttack))) * DigitAdjustment;
        element = NormalizeAttributeChange();

        float damage = DivideByDefence(AttackBaseDamage, enemy.SpecialDefense * Factor(enemy.buffs[SpecialDefenseBuff]));
        damage = (1 + float(Level) * factors.perLevel)
               * (calcRandom() * (damage * calcLevelDifference(enemy) * Factor(skillDamageCorrect + buffs[SkillDamageBuff])));
        dealt = FinishDamage(enemy, side, std::max(RoundHalfEven(damage), 0.0f), hit.vsShield, hit.attackPower);
        SkillDamage = float(dealt.damage);

        if (!hit.isContinuousDamage)
            CheckCounts(factors.cause, enemy, hit.attackCount);
        CheckHitAttack(enemy, hit.skillType);
        InflictElements(enemy, AttackBaseDamage);
        CheckBuffStartByElement(&enemy, true);
    }

    int const shown = PassBarriers(enemy, dealt.damage, hit.skillType == CalcSkillType::DotDamage);
    bool const isUnique = hit.isUniqueExWeapon && hit.skillType == CalcSkillType::ExWeapon;
    counters.AddDamage(isUnique ? CalcSkillType::UniqExWeapon : hit.skillType, isHit, shown);
    surroundings.CountDamage(shown);
    isSkillDamage = false;
    isUpdateStack = true;

    return {.IsHit = isHit,
            .IsMelee = (hit.isUpdateAttackType ? hit.attackType : side) == CalcAttackType::Melee && !isRobot,
            .IsCritical = IsCritical,
            .IsSkill = true,
            .FromZur = true,
            .ActualDamageValue = shown,
            .IsShieldReduced = dealt.isShieldReduced,
            .AttributeDamage = element,
            .ActualBarrierDamageValue = dealt.damage - shown};
}

PlayerDamageCalcParams::Dealt PlayerDamageCalcParams::FinishDamage(EnemyDamageCalcParams const& enemy, CalcAttackType attackType, float damage,
                                                                   bool vsShield, float attackPower) const
{
    bool const isShielded = vsShield && buffs[ShieldPenetrate] <= 0;
    float const shield = isShielded ? std::clamp(1 - enemy.ShieldReduce * 0.01f, 0.0f, 1.0f) : 1;

    damage = calcCriticalMultiply() * damage * calcDamageMultiply() * calcDamageReduce(enemy, int(attackType)) * shield;
    damage = calcAttributeCorrect(enemy, ChangeAttributes(damage));
    return {RoundToInt((attackPower > 0 ? attackPower * 0.0001f : 1) * damage), shield < 1};
}

int PlayerDamageCalcParams::PassBarriers(EnemyDamageCalcParams& enemy, int damage, bool isDotDamage)
{
    float const passed = std::ceil(calcBarrierDamage(enemy, float(damage)));
    int const shown = ToInt(std::ceil(calcAttributeBarrierDamage(enemy, passed, isDotDamage)));
    RestoreActiveBuffs();
    return shown;
}

/// All elements together take no more than the whole damage. One of them marks the attack if they take half of it.
AttributeEffect PlayerDamageCalcParams::NormalizeAttributeChange()
{
    auto& shares = buffs.attributeChange;
    auto sumUp = [&] { return shares[0] + shares[1] + shares[2] + shares[3]; };
    float sum = sumUp();
    if (sum > 100)
    {
        float const scale = 100 / sum;
        for (float& share : shares)
            share *= scale;
        sum = sumUp();
    }
    if (sum < 50)
        return AttributeEffect::Normal;

    auto const most = std::ranges::max_element(shares);
    auto const positive = std::ranges::count_if(shares, [](float share) { return share > 0; });
    bool const isTie = positive > 1 && std::ranges::count(shares, *most) == positive;
    return isTie ? AttributeEffect::Normal : AttributeEffect(most - shares.begin() + 1);
}

float PlayerDamageCalcParams::ChangeAttributes(float damage) const
{
    float share = 0, changed = 0;
    for (size_t i = 0; i < buffs.attributeChange.size(); ++i)
    {
        share += buffs.attributeChange[i];
        changed += buffs.attributeChange[i] * 0.01f * damage * Factor(buffs.attributeChangeBuff[i]);
    }
    return (1 - share * 0.01f) * damage + changed;
}

AttributeEffect PlayerDamageCalcParams::GetAttackAttribute()
{
    CollectAllBuffs();
    return NormalizeAttributeChange();
}

void PlayerDamageCalcParams::StartSkill()
{
    isSameAvoidSkill = isSameAddTimeSkill = false;
    counters.InitDotDamageFlag();
}

void PlayerDamageCalcParams::EndSkill()
{
    isShowEffectLog = false;
    counters.InitDotDamageFlag();
}

}
