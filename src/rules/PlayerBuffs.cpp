// Where a unit's buffs come from, and the conditions that only units know.
#include "rules/EnemyDamageCalcParams.h"
#include "rules/ListedStates.h"
#include "rules/Numbers.h"

namespace ziz::Battle {

namespace {

/// Before the hits of its skill: then it has no attack counts.
bool WorksBefore(Master::SkillEffect const& effect) { return effect.attackCountMin == -1 && effect.attackCountMax == -1; }

std::shared_ptr<BuffStartParam> MakeStart(Master::BaseSkillRecord const& node, Master::SkillEffect const& effect, std::shared_ptr<BuffStartParam> parent = {})
{
    auto start = std::make_shared<BuffStartParam>();
    start->startType = node.conditionKind;
    std::ranges::transform(node.ConditionParams(), start->values.begin(), [](int value) { return float(value); });
    start->minAttackCount = effect.attackCountMin;
    start->maxAttackCount = effect.attackCountMax;
    start->conditionNo = node.no;
    start->parent = std::move(parent);
    start->children = node.children;
    return start;
}

std::shared_ptr<BuffStartParam> MakeAlways()
{
    auto start = std::make_shared<BuffStartParam>();
    start->startType = SkillConditionKind::Always;
    return start;
}

}

void PlayerDamageCalcParams::SetBuffAtStartOfBattle()
{
    AddRandomProperties();
    for (auto const* passive : {&unit.pilotPassive, &unit.supportPassive, &unit.zurPassive1, &unit.zurPassive2})
        for (auto const& effect : passive->effects)
            AddSkillEffect(effect, true, CalcSkillType::Others, false);

    CheckBuffStartByAlways(nullptr, true);
    CheckBuffStartByCountry(nullptr);
    CheckBuffStartByAttribute(nullptr);
    CheckBuffStartByAbnormals(nullptr, true);
    CheckBuffStartByAbnormals(nullptr, false);
    CheckBuffStartByElement(nullptr, false);
    CheckBuffStartByElement(nullptr, true);
    RestoreActiveBuffs();
}

void PlayerDamageCalcParams::AddRandomProperties()
{
    applyDamage = 0;
    auto const always = MakeAlways();
    for (auto const* property : unit.randomProperties)
    {
        applyDamage += property->damageBuf;
        auto buff = MakeBuff({SkillParameterKind(property->parameterId), SkillTargetKind::Self,
                              {property->value1, property->value2, property->value3, property->value4, property->value5}}, always);
        buff->isPassive = true;
        AddActiveBuffList(buff);
    }
}

void PlayerDamageCalcParams::AddSkillEffect(Master::SkillEffect const& effect, bool isPassive, CalcSkillType cause, bool isBefore)
{
    if (WorksBefore(effect) != isBefore)
        return;

    for (auto const* root : effect.conditions)
    {
        auto const start = MakeStart(*root, effect);
        AddChildMarkers(*root, start, effect, isPassive, cause);

        bool const isOfSkill = cause == CalcSkillType::PilotSkill || cause == CalcSkillType::ZURSkill;
        bool const isEffect = isBefore || (isOfSkill && (start->Value(2) == 1000 || start->Value(2) == 1001));
        for (auto const* row : Master::AbnormalConditionMaster::GetById(root->effectId))
        {
            auto buff = MakeBuff(row->Effect(), start, cause);
            buff->duration = row->duration;
            buff->isPassive = isPassive;
            buff->isEffect = isEffect;
            buff->id = root->id;
            AddActiveBuffList(buff);
        }
    }
}

/// A marker for each condition below an operator: it tells its parent when it holds.
void PlayerDamageCalcParams::AddChildMarkers(Master::BaseSkillRecord const& node, std::shared_ptr<BuffStartParam> const& start,
                                             Master::SkillEffect const& effect, bool isPassive, CalcSkillType cause)
{
    for (auto const* child : node.children)
    {
        auto const childStart = MakeStart(*child, effect, start);
        AddChildMarkers(*child, childStart, effect, isPassive, cause);
        auto marker = MakeBuff({SkillParameterKind::NoOperation, SkillTargetKind::Self}, childStart, cause);
        marker->isPassive = isPassive;
        marker->id = node.id;
        AddActiveBuffList(marker);
    }
}

SkillStats const* PlayerDamageCalcParams::FindSkill(CalcSkillType skillType, bool isUniqueExWeapon) const
{
    switch (skillType)
    {
    case CalcSkillType::PilotSkill: return &unit.pilotSkill;
    case CalcSkillType::ZURSkill: return &unit.zurSkill;
    case CalcSkillType::ExWeapon:
        if (isUniqueExWeapon)
            return unit.uniqueExtendedWeapon.IsValid() ? &unit.uniqueExtendedWeapon : nullptr;
        return !unit.extendedWeapons.empty() && unit.extendedWeapons[0].IsValid() ? &unit.extendedWeapons[0] : nullptr;
    default: return nullptr;
    }
}

void PlayerDamageCalcParams::CollectSkills(CalcSkillType skillType, bool isUniqueExWeapon, bool isBefore)
{
    auto const* skill = FindSkill(skillType, isUniqueExWeapon);
    if (!skill)
        return;
    skillDamageCorrect = skill->damageBuff;
    auto const cause = isUniqueExWeapon && skillType == CalcSkillType::ExWeapon ? CalcSkillType::UniqExWeapon : skillType;
    for (auto const& effect : skill->effects)
        AddSkillEffect(effect, false, cause, isBefore);
}

/// Starts whether or not the pilot is of that country; that only decides how strong it is.
bool PlayerDamageCalcParams::CheckBuffStartByCountry(DamageCalcParams* target, bool isEffect)
{
    return StartMatching([&](BuffParam& buff) {
        auto const& start = *buff.startParam;
        if (start.startType != SkillConditionKind::Nationality)
            return false;
        bool const isOfCountry = start.Value(1) == unit.nationality;
        if (start.parent)
            return isOfCountry;
        buff.nationalityBuff = Factor(start.values[isOfCountry ? 1 : 2]);
        return true;
    }, target, isEffect);
}

bool PlayerDamageCalcParams::CheckBuffStartByAttribute(DamageCalcParams* target, bool isEffect)
{
    return StartMatching([&](BuffParam& buff) {
        return buff.startParam->startType == SkillConditionKind::Attribute && buff.startParam->Value(1) == int(unit.attribute);
    }, target, isEffect);
}

void PlayerDamageCalcParams::CheckBuffStartByElement(DamageCalcParams* target, bool isAfterAttack, bool isEffect)
{
    for (size_t i = 0; i < activeBuffs.size(); ++i)
    {
        Buff const buff = activeBuffs[i];
        auto const& start = *buff->startParam;
        bool const isByElement = start.startType == SkillConditionKind::AffectAttribute || start.startType == SkillConditionKind::NotAffectAttribute;
        if (!buff->IsOff() && isByElement && start.Value(2) == int(isAfterAttack) && CheckAffectAttribute(start, target))
            if (StartBuff(buff, target, isEffect))
                CollectAllBuffs();
    }
}

/// Those that the fighter suffers from, or that this unit's latest attack has inflicted.
bool PlayerDamageCalcParams::CheckAffectAttribute(BuffStartParam const& start, DamageCalcParams* target)
{
    bool const isOfThisAttack = start.Value(2) == 1;
    return CheckListed(start, 3, *this, target, surroundings, [&](DamageCalcParams const& record, int element) {
        return isOfThisAttack ? std::ranges::find(addedElements, element) != addedElements.end() : record.HasAttributeAbnormal(element);
    });
}

bool PlayerDamageCalcParams::CheckBuffStartByAttackRemain(int remains, bool isEffect)
{
    return StartMatching([&](BuffParam& buff) {
        auto const& start = *buff.startParam;
        return start.startType == SkillConditionKind::Ammo && start.Value(1) == remains && surroundings.dice.Hits(start.values[1] * 0.01f);
    }, nullptr, isEffect);
}

void PlayerDamageCalcParams::CheckHitAttack(EnemyDamageCalcParams& enemy, CalcSkillType skillType)
{
    int const skill = skillType == CalcSkillType::PilotSkill ? 1 : skillType == CalcSkillType::ZURSkill ? 2 : -1;
    StartMatching([&](BuffParam& buff) {
        auto const& start = *buff.startParam;
        int const critical = start.Value(2), colour = start.Value(3);
        return start.startType == SkillConditionKind::HitAttack && !buff.isEffect && start.Value(1) == skill
            && (critical == 0 || critical == (IsCritical ? 2 : 1)) && (colour == 0 || colour == int(enemy.Attribute));
    }, &enemy, false);
}

/// The states that come with the elements of an attack.
void PlayerDamageCalcParams::InflictElements(DamageCalcParams& target, float attackBaseDamage)
{
    addedElements.clear();
    for (size_t i = 0; i < buffs.allAttributeChange.size(); ++i)
    {
        if (buffs.allAttributeChange[i] <= 0)
            continue;
        auto const& element = Master::AttributeMaster::GetByIndexData(int(i));
        if (!surroundings.dice.Hits(element.grantRate * Factor(buffs[SkillParameterKind::AbnormalConditionGrantRateUp])))
            continue;
        addedElements.push_back(element.attributeGroupId);

        for (int number = 0; auto const* row : Master::AbnormalConditionMaster::GetById(element.abnormalConditionId))
        {
            auto const buff = MakeBuff(row->Effect(), MakeAlways(), CalcSkillType::Normal);
            auto state = std::make_shared<AbnormalParam>(*row, buff);
            SignState(*state, this);
            state->attackBaseDamage = attackBaseDamage;
            target.AddAbnormal(state, number++);
            buff->isMaxStacks = state->isMaxStacks;
        }
    }
}

/// Those that work before the hits of an active skill are told of with it, so that the states then found need no line of their own.
void PlayerDamageCalcParams::NoticeEarlyEffects(CalcSkillType skillType)
{
    if (skillType != CalcSkillType::PilotSkill && skillType != CalcSkillType::ZURSkill)
        return;
    if (auto const* skill = FindSkill(skillType, false); skill && std::ranges::any_of(skill->effects, WorksBefore))
        isShowEffectLog = true;
}

bool PlayerDamageCalcParams::CheckSkillBuffs(CalcSkillType skillType, DamageCalcParams* target, bool isUniqueExWeapon, int bulletRemain, bool isBefore)
{
    size_t const countBefore = activeBuffs.size();
    CollectSkills(skillType, isUniqueExWeapon, isBefore);
    bool const hasAdded = activeBuffs.size() > countBefore;
    weakestByState.clear();

    bool const isByBullets = CheckBuffStartByAttackRemain(bulletRemain, isBefore);
    bool isStarted = CheckBuffStartByAlways(target, false, isBefore);
    isStarted |= CheckBuffStartByCountry(target, isBefore);
    isStarted |= CheckBuffStartByAttribute(target, isBefore);
    CheckBuffStartByElement(target, false, isBefore);

    if (isBefore)
        NoticeEarlyEffects(skillType);
    if (isBefore && hasAdded)
    {
        if (CurrentHp > 0)
            CheckBuffStartByHP(float(CurrentHp) / float(MaxHp) * 100, true);
        CheckBuffStartByAbnormals(nullptr, true, true);
    }
    RestoreActiveBuffs();
    return isByBullets || isStarted;
}

}
