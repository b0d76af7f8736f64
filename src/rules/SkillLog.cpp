#include "rules/SkillLog.h"

namespace ziz::Battle {

namespace {

using Effects = std::vector<Master::SkillEffect>;

Master::BaseSkillRecord const* Find(Effects const& effects, int baseSkillId)
{
    for (auto const& effect : effects)
        for (auto const* condition : effect.conditions)
            if (condition->id == baseSkillId)
                return condition;
    return nullptr;
}

struct Source
{
    LogSkillType type = LogSkillType::None;
    bool isShown = false;
};

Source SourceOf(UnitStats const& unit, int baseSkillId, bool isEffect)
{
    using enum LogSkillType;
    if (isEffect)
        for (auto const& [type, skill] : {std::pair(PilotActive, &unit.pilotSkill), std::pair(ZurActive, &unit.zurSkill)})
            if (auto const* condition = Find(skill->effects, baseSkillId))
                return {type, condition->isShowEffectLog};

    struct { LogSkillType type; PassiveSkillStats const* skill; } const passives[] = {
        {PilotPassive, &unit.pilotPassive}, {PilotExPassive, &unit.supportPassive},
        {ZurPassive1, &unit.zurPassive1}, {ZurPassive2, &unit.zurPassive2}};
    for (auto const& [type, skill] : passives)
        if (Find(skill->effects, baseSkillId))
            return {type, skill->isShowLog};
    return {};
}

/// It inflicts a state that does nothing by itself.
bool IsWithoutEffect(BuffParam const& buff)
{
    if (!buff.Is(SkillParameterKind::ApplyAbnormal) || buff.IntValue(1) <= 0)
        return false;
    return std::ranges::any_of(Master::AbnormalConditionMaster::GetById(buff.IntValue(1)),
                               [](auto const* row) { return row->paramId1 == SkillParameterKind::NoOperation; });
}

}

std::optional<SkillLog::Line> SkillLog::Tell(UnitStats const& unit, LogSkillStatus status, BuffParam const& buff)
{
    if (buff.id == 0 || buff.isMaxStacks || buff.Is(SkillParameterKind::NoOperation))
        return {};

    bool const isStart = status == LogSkillStatus::SkillStart || status == LogSkillStatus::EffectApply;
    auto const start = std::ranges::find(told, buff.id, &std::pair<int, UnitStats const*>::first);
    bool const wasTold = start != told.end();
    bool const isIgnored = ignored.contains(buff.abnormalID);
    if (isStart ? isIgnored : !wasTold)
        return {};

    auto const& shown = isStart ? unit : *start->second;
    bool const isEffect = status == LogSkillStatus::EffectApply || status == LogSkillStatus::EffectFinish;
    auto const source = SourceOf(shown, buff.id, isEffect);
    if (!source.isShown || IsWithoutEffect(buff))
        return {};

    if (!isStart)
        told.erase(start);
    else if (!wasTold)
        told.emplace_back(buff.id, &unit);
    return Line{shown.unitNumber, source.type, status};
}

}
