// What is to be told of a skill at one rank and level, whoever has it.
#pragma once

#include "data/runtime/Character.h"
#include "data/runtime/Zur.h"

namespace data::rt {

/// The places for skills that pilots and machines have.
ENUM(SkillSlot, PilotSkill, PilotPassive, SupportPassive, ZurSkill, ZurPassive1, ZurPassive2)
LABELS(SkillSlot, {SkillSlot::PilotSkill, "操縦士スキル"}, {SkillSlot::PilotPassive, "操縦士パッシブ"}, {SkillSlot::SupportPassive, "EXパッシブ"},
       {SkillSlot::ZurSkill, "機体スキル"}, {SkillSlot::ZurPassive1, "機体パッシブ"}, {SkillSlot::ZurPassive2, "機体パッシブ"})

struct SkillPage
{
    SkillSlot slot{};
    int skillId = 0;  ///< 0: the place is empty
    int rank = 0;     ///< the limit-break stage that gives it, from 1
    int level = 0;

    std::string name, description, simpleDescription;
    std::string icon;   ///< the path of its picture
    std::string movie;  ///< the path of a film that shows it; empty without one

    bool IsEmpty() const { return skillId == 0; }
};

/// Ranks and levels that it doesn't have count as the nearest.
SkillPage PageOf(SkillSlot slot, int skillId, int rank, int level);
/// As their owner has it now.
SkillPage PageOf(Character const& pilot, SkillSlot slot);
SkillPage PageOf(ZUR const& zur, SkillSlot slot);
/// Of all skills that it has; of a pilot's, only those in such places.
std::vector<SkillPage> PagesOf(Character const& pilot,
                               std::initializer_list<SkillSlot> slots = {SkillSlot::PilotSkill, SkillSlot::PilotPassive, SkillSlot::SupportPassive});
std::vector<SkillPage> PagesOf(ZUR const& zur);

/// 0 if there is no such skill.
int HighestRank(SkillSlot slot, int skillId);

/// "Movies/SkillPreview/…", or empty if the tables name no film.
std::string PreviewMovie(std::string_view folder, std::string_view name);

}
