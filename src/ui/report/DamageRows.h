// What a unit did in a battle, by the ways to attack that it has: for the results and for the battle's own report.
#pragma once

#include "data/quest/SortieData.h"
#include "rules/DamageReport.h"

namespace ziz {

struct DamageRow
{
    std::string name;
    std::string icon;  ///< the path of its picture
    Battle::DamageHealDetail detail;
    int share = 0;     ///< percent of all that the unit did
};

/// The shares of those who fought together add up to 100, or are all 0.
std::vector<DamageRow> DamageRowsOf(Battle::CharacterReport const& report, data::rt::Character const& pilot, data::rt::ZUR const& zur);

/// Each in whole percent of all, rounded up; the largest gives back what is too much.
std::vector<int> SharesOf(std::vector<int64_t> const& amounts);

}
