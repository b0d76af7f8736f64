#include "rules/UnitStats.h"

#include "master/skill/AbnormalCondition.h"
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

namespace {

void SetPilot(UnitStats& stats, Master::CharacterRecord const& pilot, int level, CharacterParameter const& grown)
{
    stats.characterId = pilot.characterId;
    stats.nationality = pilot.nationality1;
    stats.attribute = pilot.attribute;
    stats.attributeCoef = pilot.attributeCoef;
    stats.level = level;
    stats.fighting = grown.fighting;
    stats.shooting = grown.shooting;
    stats.hit = grown.hit;
    stats.avoidance = grown.avoidance;
    stats.criticalRatio = grown.criticalRatio;
    stats.criticalDamage = grown.criticalDamage;
    stats.abnormalStatus = pilot.PromoteLevel(level, pilot.abnormalStatusMin, pilot.abnormalStatusMax);
    stats.abnormalStatusMin = pilot.abnormalStatusMin;
    stats.abnormalStatusMax = pilot.abnormalStatusMax;
}

void SetWeapon(UnitStats& stats, Master::WeaponRecord const& weapon, Master::ZurRecord const& zur, int reload, int capacity)
{
    stats.weaponKind = weapon.weaponKind;
    stats.attackRange = float(weapon.attackRange);
    stats.targetRange = float(weapon.targetRange);
    stats.attackSpeed = float(weapon.attackSpeed % 100 + zur.attackSpeed % 100) * 0.01f;
    stats.capacity = capacity;
    stats.reload = float(reload);
    stats.fasterReload = zur.reload;
    stats.moveSpeed = zur.zurAgentMoveSpeed;
    stats.followSpeed = zur.allyZurAdditionalSpeed;
    stats.bulletSpeed = weapon.bulletSpeed;
    stats.bulletDuration = weapon.bulletDuration;

    stats.model = Master::OrDefault(zur.model()).model;
    stats.weaponModel = Master::OrDefault(Master::WeaponModelMaster::GetById(weapon.modelId)).model;
    auto const& hands = Master::ZurWeaponSettingMaster::GetByWeaponId(zur.zurId, weapon.id);
    stats.hold = hands.holdType;
    stats.rightGrip = hands.right;
    stats.leftGrip = hands.left;
}

/// In the hand it may look like another of its kind.
void SetSkin(UnitStats& stats, Master::WeaponRecord const* skin)
{
    auto const* look = skin && skin->weaponKind == stats.weaponKind ? Master::WeaponModelMaster::GetById(skin->modelId) : nullptr;
    if (look)
        stats.weaponModel = look->model;
}

/// A passive skill may have a unit strike with its blade as with another kind, and hold it otherwise.
void SetMotions(UnitStats& stats)
{
    using data::rt::GripType;
    using data::rt::HoldType;
    if (!stats.IsMelee())
        return;
    for (auto const* passive : {&stats.pilotPassive, &stats.zurPassive1, &stats.zurPassive2})
        for (auto const& effect : passive->effects)
            for (auto const* root : effect.conditions)
                for (auto const* row : Master::AbnormalConditionMaster::GetById(root->effectId))
                    if (row->paramId1 == SkillParameterKind::MotionChange)
                    {
                        stats.motionKind = int(row->value1_1);
                        stats.hold = row->value1_2 != 0 ? HoldType::Both : HoldType::Right;
                        stats.rightGrip = stats.leftGrip = row->value1_3 != 0 ? GripType::Underhand : GripType::Overhand;
                        return;
                    }
}

template <class Stats, class Record>
void SetSkill(Stats& stats, Record const* skill)
{
    if (skill)
        stats = StatsOf(*skill);
}

}

UnitStats StatsOf(data::rt::Unit const& unit)
{
    auto const& pilot = *unit.character;
    auto const& zur = *unit.zur;
    auto const weapon = zur.GetWeapon();

    UnitStats stats{.isLent = unit.isLending, .attack = weapon->Attack(), .standardAttack = weapon->standardAttack(), .unit = unit};
    SetPilot(stats, pilot.MasterRow(), pilot.Level(), pilot.ParamTotal());
    SetWeapon(stats, weapon->MasterRow(), zur.MasterRow(), weapon->Reload(), weapon->Capacity());
    SetSkin(stats, Master::WeaponMaster::GetById(zur.SkinWeaponId()));
    stats.baseHp = stats.maxHp = stats.currentHp = ToInt(float(int64_t(pilot.HPMax()) * zur.Durable()) * 0.01f);

    stats.randomProperties = weapon->RandomProperties();
    for (auto const* property : zur.RandomProperties())
        stats.randomProperties.push_back(property);

    SetSkill(stats.pilotSkill, pilot.characterSkill());
    SetSkill(stats.zurSkill, zur.ZurSkill());
    SetSkill(stats.pilotPassive, pilot.passiveSkill());
    SetSkill(stats.zurPassive1, zur.passiveSkill_1());
    SetSkill(stats.zurPassive2, zur.passiveSkill_2());
    if (unit.supportCharacter)
        SetSkill(stats.supportPassive, unit.supportCharacter->exPassiveSkill());
    SetMotions(stats);
    SetSkill(stats.uniqueExtendedWeapon, weapon->UniqueExtendedWeapon());
    if (auto const* mounted = weapon->ExtendedWeapon_1())
        stats.extendedWeapons.push_back(StatsOf(*mounted));
    return stats;
}

UnitStats StatsOf(Master::CharacterRecord const& pilot, int level, Master::ZurRecord const& zur, Master::WeaponRecord const& weapon, int weaponLevel)
{
    auto const grown = pilot.CalcBaseParameter(level);
    auto const& attack = Master::OrDefault(weapon.getWeaponAttackTable(weaponLevel));

    UnitStats stats{.attack = attack.attack, .standardAttack = attack.standardAttack};
    SetPilot(stats, pilot, level, grown);
    SetWeapon(stats, weapon, zur, weapon.reloadMin, weapon.capacityMin);
    stats.baseHp = stats.maxHp = stats.currentHp = ToInt(float(grown.hp) * float(zur.durable) * 0.01f);

    int const pilotStage = pilot.exceedLimitStage, zurStage = zur.exceedLimitStage;
    SetSkill(stats.pilotSkill, Master::CharacterSkillMaster::GetBySkillId(pilot.characterSkillId, pilotStage, 1));
    SetSkill(stats.zurSkill, Master::ZurSkillMaster::GetBySkillId(zur.zurSkillId, zurStage, 1));
    SetSkill(stats.pilotPassive, Master::PassiveSkillMaster::GetBySkillId(pilot.passiveSkillId, pilotStage, 1));
    SetSkill(stats.zurPassive1, Master::PassiveSkillMaster::GetBySkillId(zur.passiveSkillId_1, zurStage, 1));
    SetSkill(stats.zurPassive2, Master::PassiveSkillMaster::GetBySkillId(zur.passiveSkillId_2, zurStage, 1));
    SetMotions(stats);
    return stats;
}

}
