#include "scenes/unit/UnitSkills.h"

namespace ziz {

using data::rt::SkillPage, data::rt::SkillSlot;

static std::vector<SkillPage> SkillsIn(auto const& unit, std::initializer_list<SkillSlot> slots)
{
    std::vector<SkillPage> skills;
    for (auto const slot : slots)
        if (auto page = PageOf(unit, slot); !page.IsEmpty())
            skills.push_back(std::move(page));
    return skills;
}

std::vector<SkillPage> SkillsInOrder(data::rt::Character const& pilot)
{
    return SkillsIn(pilot, {SkillSlot::PilotSkill, SkillSlot::PilotPassive, SkillSlot::SupportPassive});
}

std::vector<SkillPage> SkillsInOrder(data::rt::ZUR const& zur)
{
    return SkillsIn(zur, {SkillSlot::ZurSkill, SkillSlot::ZurPassive1, SkillSlot::ZurPassive2});
}

}
