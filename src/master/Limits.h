// Finds the numbers and dates in master rows that would make a weapon useless, a draw empty or a stage unwinnable.
#pragma once

#include "master/TableBase.h"

namespace ziz::Master {

/// Says what is wrong, row by row. Each line of `rules` tells what the cells of a column may be:
///
///     WeaponData.attackRange is 1 or more
///     AttributeData.grantRate is 0 to 1
///     BattleSpawnerData.delayMin is at most delayMax
///     StoryData.parentId is not id
///     BattleDropData.weight adds up by dropTableId             (in each table something can be drawn)
///     CharacterSkillData.level counts from 1 by skillId+rank   (row after row, without gaps)
///     WeaponAttackTableData.level climbs from 1 by attackId    (the same, but rows may share a number)
///     WeaponData.reloadMin is 1 or more if majorKind Ranged    (`unless`: for all others)
///     ShopMoneyProductData.limit is 1 or more | ID:{id} 購入限度:{limit}  (said of the rows that break it)
///     *.endDate is a date                                      (or nothing, in any table)
std::vector<std::string> FindBrokenLimits(std::span<TableBase const* const> tables, std::string_view rules);

}
