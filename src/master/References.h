// Finds the numbers, keys and names in master rows that lead nowhere.
#pragma once

#include "master/TableBase.h"

namespace ziz::Master {

/// Says what is wrong, row by row. Each line of `rules` tells which table a column means:
///
///     CharacterSkillData.nameId -> CharacterSkillNameData
///     CharacterSkillData.baseSkillId_# -> BaseSkillData         (# is any digit)
///     CharacterSkillData.programId -> SkillProgramData.skillId  (a column other than `id`)
///     ZurData.generation+rarity -> ZurStaminaData.generation+rarity  (columns that name a row together)
///     BattleDropData.itemId -> ItemData if itemType Item
///     HomeBannerData.actionParam -> EventData behind Event,     (of "Event,12,List" the 12)
///     StoryData.label -> story/*.txt                            (a file of `content`)
///
/// Numbers below 1 and empty texts name nothing.
std::vector<std::string> FindDeadReferences(std::span<TableBase const* const> tables, std::string_view rules, std::filesystem::path const& content = "content");

}
