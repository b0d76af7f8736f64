#include "rules/EnemyDamageCalcParams.h"

#include "rules/Numbers.h"
#include "rules/PlayerDamageCalcParams.h"

namespace ziz::Battle {

using enum SkillParameterKind;

EnemyDamageCalcParams::EnemyDamageCalcParams(EnemyStats const& enemy, Surroundings& surroundings, CombatOwner& owner)
    : DamageCalcParams(surroundings, owner), enemy(enemy), SpecialDefense(float(enemy.specialDefence)), ShieldReduce(float(enemy.shield))
{
    Level = enemy.level;
    Attack = float(enemy.attack);
    Defense = float(enemy.defence);
    HitRate = float(enemy.hit);
    AvoidanceRate = float(enemy.avoid);
    CriticalHitRate = float(enemy.criticalRate);
    CriticalCorrect = float(enemy.criticalDamage);
    Abnormal = {float(enemy.abnormalStatus), float(enemy.abnormalStatusMin), float(enemy.abnormalStatusMax)};
    AbnormalResist = float(enemy.abnormalStatusRegist);
    Attribute = enemy.attribute;
    AttributeCoef = float(enemy.attributeCoef);
    SetCurrentUserHpParam(enemy.hp, enemy.hp);
}

void EnemyDamageCalcParams::SetBuffAtStartOfBattle()
{
    auto const skills = enemy.skillSetGroupId ? Master::EnemySkillRelationDataMaster::GetByGroupId(enemy.skillSetGroupId)
                                              : Master::EnemySkillRelationDataMaster::Rows();
    for (auto const* skill : skills)
    {
        if (skill->skillCategory != EnemySkillCategory::PassiveSkill)
            continue;
        for (auto const* condition : skill->BaseSkillSet())
            for (auto const* row : Master::AbnormalConditionMaster::GetById(condition->effectId))
            {
                auto start = std::make_shared<BuffStartParam>();
                start->startType = condition->conditionKind;
                std::ranges::transform(condition->ConditionParams(), start->values.begin(), [](int value) { return float(value); });
                auto buff = MakeBuff(row->Effect(), start);
                buff->duration = row->duration;
                buff->isPassive = true;
                AddActiveBuffList(buff);
            }
    }
    CheckBuffStartByAlways(nullptr, true);
    RestoreActiveBuffs();
}

/// What all rows of the attack bring besides damage works on the enemy itself, or on the unit that it hits.
void EnemyDamageCalcParams::StartAttackBuffs(DamageCalcParams& target, int attackKind)
{
    auto const always = std::make_shared<BuffStartParam>();
    always->startType = SkillConditionKind::Always;
    for (auto const& action : enemy.actions)
    {
        if (action->attackKind != attackKind)
            continue;
        for (auto const& effect : action->Effects())
        {
            auto const buff = MakeBuff(effect, always);
            bool const isForSelf = effect.target == SkillTargetKind::Self || effect.target == SkillTargetKind::Friend;
            if (isForSelf || buff->Is(SkillParameterKind::ApplyAbnormal))
                AddActiveBuffList(buff);
            else
                GiveBuff(target, buff);
        }
    }
    CheckBuffStartByAlways(&target);
}

DamageResult EnemyDamageCalcParams::CalcEnemyToPlayerDamage(PlayerDamageCalcParams& target, DamageType damageType, int attackKind, bool isDotDamage)
{
    AttackBaseDamage = Attack * Factor(buffs[AttackBuff]);
    StartAttackBuffs(target, attackKind);
    PreJudgementCriticalOccur();
    bool const isHit = IsHit(target);

    float damage = 0;
    if (isHit)
    {
        auto action = std::ranges::find(enemy.actions, attackKind, &Master::EnemyActionSetRecord::attackKind);
        float const actionValue = action == enemy.actions.end() ? 0 : float((*action)->actionValue);
        damage = std::max(Attack * Factor(buffs[AttackBuff]) * Factor(actionValue + buffs[ActionDamageBuff]), 0.0f)
               * calcLevelDifference(target) * calcRandom() * calcCriticalMultiply() * calcDamageMultiply()
               * calcDamageReduce(target, int(damageType));
        damage = calcAttributeCorrect(target, damage);
    }

    float const passed = calcBarrierDamage(target, damage);
    float const lost = calcAttributeBarrierDamage(target, passed, isDotDamage);
    RestoreActiveBuffs();

    return {.IsHit = isHit,
            .IsMelee = true,
            .IsCritical = IsCritical,
            .FromZur = enemy.type == EnemyType::ZUR_Base_NoSkill_NoEXWeapon,
            .ActualDamageValue = ToInt(RoundHalfEven(lost)),
            .Effectiveness = GetEffectiveness(Attribute, target.Attribute),
            .ActualBarrierDamageValue = ToInt(RoundHalfEven(passed - lost)),
            .IsPenetrationBarrier = isDotDamage};
}

}
