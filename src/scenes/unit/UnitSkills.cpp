#include "scenes/unit/UnitSkills.h"

namespace ziz {

using data::rt::SkillPage, data::rt::SkillSlot;

namespace {

/// Each place for a skill, with the column of the tables that fills it.
template <class Row>
using Places = std::initializer_list<std::pair<SkillSlot, int Row::*>>;

template <class Unit, class Row>
std::vector<SkillPage> InOrder(Unit const& unit, std::vector<Row const*> const& stages, Places<Row> const& places)
{
    std::vector<SkillPage> pages;
    for (auto const& [slot, skillId] : places)
    {
        auto page = PageOf(unit, slot);
        for (auto const* stage : stages)
            if (page.IsEmpty() && stage->exceedLimitStage > unit.ExceedLimitStage() && stage->*skillId != 0)
            {
                page = PageOf(slot, stage->*skillId, stage->exceedLimitStage, 1);
                page.level = 0;
            }
        if (!page.IsEmpty())
            pages.push_back(std::move(page));
    }
    return pages;
}

}

std::vector<SkillPage> SkillsInOrder(data::rt::Character const& pilot)
{
    using Row = Master::CharacterRecord;
    return InOrder<data::rt::Character, Row>(pilot, Master::CharacterMaster::GetByCharacterId(pilot.CharacterId()),
                                             {{SkillSlot::PilotSkill, &Row::characterSkillId},
                                              {SkillSlot::PilotPassive, &Row::passiveSkillId},
                                              {SkillSlot::SupportPassive, &Row::exPassiveSkillId}});
}

std::vector<SkillPage> SkillsInOrder(data::rt::ZUR const& zur)
{
    using Row = Master::ZurRecord;
    return InOrder<data::rt::ZUR, Row>(zur, Master::ZurMaster::GetByZurId(zur.ZurId()),
                                       {{SkillSlot::ZurSkill, &Row::zurSkillId},
                                        {SkillSlot::ZurPassive1, &Row::passiveSkillId_1},
                                        {SkillSlot::ZurPassive2, &Row::passiveSkillId_2}});
}

}
