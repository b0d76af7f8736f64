// What makes pilots and ZURs stronger: what a step brings, and what it costs.
#pragma once

#include "data/guide/SkillPage.h"
#include "data/runtime/ItemContainer.h"

namespace data::rt {

/// Items that stand in for those of any pilot or ZUR of a rarity. Each is the first of a row that goes from N to SSR.
enum class GeneralItem { PilotFragment = 991, ZurFragment = 995, TraitFragment = 6'000'008 };

constexpr int GeneralItemId(GeneralItem kind, Rarity rarity)
{
    return int(kind) + std::clamp(int(rarity), int(Rarity::N), int(Rarity::SSR)) - int(Rarity::N);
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
    std::vector<SkillPage> skills;    ///< those that get better or are new
    bool hasNewSkill = false;
    FragmentNeed fragments;
    Price price;                      ///< beside the fragments

    bool CanBePaid() const { return fragments.Owned() >= fragments.amount && CanPay(price); }
};

LimitBreak LimitBreakOf(Character const& pilot, int stage);
LimitBreak LimitBreakOf(ZUR const& zur, int stage);

/// Why a ZUR has to stay as it is while it is out on a quest; empty if it isn't. `deed` is what is to be done with it, as in "強化".
std::string HindranceOnSortie(int64_t zurId, std::string_view deed);
/// The same also for the one that the player lends to others.
std::string HindranceInUse(int64_t zurId, std::string_view deed);

}
