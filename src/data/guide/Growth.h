// What makes pilots and ZURs stronger: what a step brings, and what it costs.
#pragma once

#include "data/guide/SkillPage.h"
#include "data/runtime/GeneralItem.h"
#include "data/runtime/ItemContainer.h"

namespace data::rt {

/// Whether fragments of a pilot can become general ones. Rarer ones would be wasted, and N only makes N.
constexpr bool MakesGeneral(Rarity given, Rarity wanted)
{
    return given == wanted || (given != Rarity::N && given < wanted);
}

/// So many fragments of a pilot make a general one. Six are worth one of the next rarity.
constexpr int FragmentsForOne(Rarity wanted, Rarity given)
{
    int needed = 1;
    for (int rarity = int(given); rarity < int(wanted); ++rarity)
        needed *= 6;
    return needed;
}

/// All of it has to be paid.
using Price = std::vector<ItemContainer>;
bool CanPay(Price const& price);

/// So many fragments of a unit's own or of those that stand in for them, in any mixture.
struct FragmentNeed
{
    int own = 0, general = 0;  ///< the items
    int amount = 0;

    int64_t Owned() const;
};

/// One of a unit's values before and after a step.
struct ValueChange
{
    std::string name, before, after;
};

/// What pilots gain with their levels.
std::vector<ValueChange> Compare(CharacterParameter const& before, CharacterParameter const& after);

/// The next level of a skill. At the highest one there is no `next`.
struct SkillStep
{
    SkillPage now, next;
    Price price;
};

/// One for each skill that the unit has.
std::vector<SkillStep> SkillStepsOf(Character const& pilot);
std::vector<SkillStep> SkillStepsOf(ZUR const& zur);

/// From a unit's limit-break stage to a higher one.
struct LimitBreak
{
    int stage = 0;
    std::vector<ValueChange> values;  ///< of pilots, at the highest level of each stage
    std::vector<SkillPage> skills;    ///< the first that gets another picture, before and after, at level 1; none if all keep theirs
    FragmentNeed fragments;
    Price price;                      ///< beside the fragments
};

LimitBreak LimitBreakOf(Character const& pilot, int stage);
LimitBreak LimitBreakOf(ZUR const& zur, int stage);

/// Of all ZURs only those with an assault cannon are loaded anew.
bool HasReload(Master::ZurRecord const& zur);

/// Why a ZUR has to stay as it is while it is out on a quest; empty if it isn't. `deed` is what is to be done with it, as in "強化".
std::string HindranceOnSortie(int64_t zurId, std::string_view deed);
/// The same also for the one that the player lends to others.
std::string HindranceInUse(int64_t zurId, std::string_view deed);

}
