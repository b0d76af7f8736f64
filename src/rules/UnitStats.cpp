#include "rules/UnitStats.h"

#include "master/skill/SkillProgram.h"
#include "rules/Numbers.h"

namespace ziz::Battle {

namespace {

/// Pilots' and ZURs' skills are told by the same columns.
template <class Record>
SkillStats ActiveSkill(Record const& skill)
{
    SkillStats stats{.id = skill.id, .skillId = skill.skillId, .isShowLog = skill.isShowLog, .damageBuff = skill.damageBuff, .effects = skill.Effects()};

    auto const* program = Master::SkillProgramMaster::GetSkillData(skill.programId, skill.rank, skill.level);
    auto attacks = program ? program->AttackDataSets() : Master::SkillAttackSetMaster::Rows();
    std::ranges::stable_sort(attacks, {}, &Master::SkillAttackSetRecord::number);
    for (auto const* attack : attacks)
        stats.isMeleeAttack.push_back(attack->isMeleeLook);
    return stats;
}

}

SkillStats StatsOf(Master::CharacterSkillRecord const& skill) { return ActiveSkill(skill); }
SkillStats StatsOf(Master::ZurSkillRecord const& skill) { return ActiveSkill(skill); }

SkillStats StatsOf(Master::ExtendedWeaponRecord const& weapon)
{
    return {.id = weapon.id, .skillId = weapon.id, .damageBuff = float(weapon.damageBuff), .weaponKind = weapon.weaponKind, .effects = weapon.effects()};
}

PassiveSkillStats StatsOf(Master::PassiveSkillRecord const& skill) { return {skill.id, skill.isShowLog, skill.Effects()}; }

UnitStats StatsOf(Master::CharacterRecord const& pilot, int level, Master::ZurRecord const& zur, Master::WeaponRecord const& weapon, int weaponLevel)
{
    auto const grown = pilot.CalcBaseParameter(level);
    auto const& attack = Master::OrDefault(weapon.getWeaponAttackTable(weaponLevel));

    UnitStats unit{.characterId = pilot.characterId,
                   .nationality = pilot.nationality1,
                   .attribute = pilot.attribute,
                   .attributeCoef = pilot.attributeCoef,
                   .level = level,
                   .fighting = grown.fighting,
                   .shooting = grown.shooting,
                   .hit = grown.hit,
                   .avoidance = grown.avoidance,
                   .criticalRatio = grown.criticalRatio,
                   .criticalDamage = grown.criticalDamage,
                   .abnormalStatus = pilot.PromoteLevel(level, pilot.abnormalStatusMin, pilot.abnormalStatusMax),
                   .abnormalStatusMin = pilot.abnormalStatusMin,
                   .abnormalStatusMax = pilot.abnormalStatusMax,
                   .attack = attack.attack,
                   .standardAttack = attack.standardAttack,
                   .weaponKind = weapon.weaponKind,
                   .attackRange = float(weapon.attackRange),
                   .targetRange = float(weapon.targetRange),
                   .attackSpeed = float(weapon.attackSpeed % 100 + zur.attackSpeed % 100) * 0.01f,
                   .capacity = weapon.capacityMin,
                   .reload = float(weapon.reloadMin) * (1 - float(zur.reload) * 0.01f),
                   .moveSpeed = zur.zurAgentMoveSpeed};
    unit.baseHp = unit.maxHp = unit.currentHp = ToInt(float(grown.hp) * float(zur.durable) * 0.01f);

    if (auto const* skill = Master::CharacterSkillMaster::GetBySkillId(pilot.characterSkillId, pilot.exceedLimitStage, 1))
        unit.pilotSkill = StatsOf(*skill);
    if (auto const* skill = Master::ZurSkillMaster::GetBySkillId(zur.zurSkillId, zur.exceedLimitStage, 1))
        unit.zurSkill = StatsOf(*skill);

    auto setPassive = [](PassiveSkillStats& passive, int skillId, int stage) {
        if (auto const* skill = Master::PassiveSkillMaster::GetBySkillId(skillId, stage, 1))
            passive = StatsOf(*skill);
    };
    setPassive(unit.pilotPassive, pilot.passiveSkillId, pilot.exceedLimitStage);
    setPassive(unit.zurPassive1, zur.passiveSkillId_1, zur.exceedLimitStage);
    setPassive(unit.zurPassive2, zur.passiveSkillId_2, zur.exceedLimitStage);
    return unit;
}

}
