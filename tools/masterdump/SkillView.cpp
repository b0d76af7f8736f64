/*
 * Describes pilot, ZUR and passive skills, which lie in three tables with different record types.
 * A lookup by number, rank and level tries the tables in turn and hands the row to a generic
 * visitor, and overloads on the record type supply the words that differ. Both the full view and
 * the one-line form used by other views go through this lookup.
 */
#include "Views.h"

#include "master/skill/CharacterSkill.h"
#include "master/skill/PassiveSkill.h"
#include "master/skill/ZurSkill.h"

namespace ziz::Master {

namespace {

// The row's static type picks the overload, so a further kind of skill needs its own KindOf and
// Use as well as a branch in VisitSkill.
std::string_view KindOf(CharacterSkillRecord const&) { return "Pilot skill"; }
std::string_view KindOf(ZurSkillRecord const&) { return "ZUR skill"; }
std::string_view KindOf(PassiveSkillRecord const&) { return "Passive skill"; }

std::string Use(CharacterSkillRecord const& skill)
{
    return fmt::format("Ready after {} s, then every {} s; damage +{}%", skill.conditionParam1, skill.conditionParam2, skill.damageBuff);
}

std::string Use(ZurSkillRecord const& skill)
{
    return fmt::format("Ready by {} ({}%, {} attacks, {} bullets), first after {} s, then every {} s; damage +{}%",
                       Word(skill.condtionType), skill.attackRate, skill.attackCount, skill.remindBullets, skill.intialCoolime,
                       skill.normalCoolime, skill.damageBuff);
}

std::string Use(PassiveSkillRecord const&) { return "Always at work"; }

/// Calls `visit` with the skill's row, whichever table has it.
template <class Visit>
void VisitSkill(int number, int rank, int level, Visit visit)
{
    // The first table with the row wins and the others are not asked. The visitor is compiled for
    // all three record types, so it may use only what they have in common or what is overloaded.
    // It runs once, or not at all when the lookup throws.
    if (auto const* skill = CharacterSkillMaster::GetBySkillId(number, rank, level))
        visit(*skill);
    else if (auto const* skill = ZurSkillMaster::GetBySkillId(number, rank, level))
        visit(*skill);
    else if (auto const* skill = PassiveSkillMaster::GetBySkillId(number, rank, level))
        visit(*skill);
    else
        throw std::runtime_error(fmt::format("Skill {} has no rank {} with level {}.", number, rank, level));
}

void PrintCost(SkillStrengthenRecord const& cost)
{
    // A cost row is kept under the level that the skill leaves: skillLevel 3 prints "To level 4".
    // Unused item slots give empty texts, which Joined drops.
    Line(1, "To level {}: {}", cost.skillLevel + 1,
         Joined({Amount(ItemContainerType::Money, 0, cost.money), Amount(cost.itemId_1, cost.itemAmount_1),
                 Amount(cost.itemId_2, cost.itemAmount_2), Amount(cost.itemId_3, cost.itemAmount_3),
                 Amount(cost.itemId_4, cost.itemAmount_4)}));
}

}

std::vector<int> GetSkillNumbers()
{
    auto numbers = NumbersOf<CharacterSkillMaster, &CharacterSkillRecord::skillId>();
    // NumbersOf removes repeats within one table only. A number found in two tables would be
    // listed twice, and VisitSkill would show the first table's skill both times.
    for (auto const& more : {NumbersOf<ZurSkillMaster, &ZurSkillRecord::skillId>(), NumbersOf<PassiveSkillMaster, &PassiveSkillRecord::skillId>()})
        numbers.insert(numbers.end(), more.begin(), more.end());
    return numbers;
}

std::string SkillLine(int number, int rank)
{
    std::string line;
    // The visitor returns nothing, so the text leaves through the captured line. Level 1 is fixed
    // here; only the rank comes from the caller.
    VisitSkill(number, rank, 1, [&](auto const& skill) {
        line = fmt::format("{} {}: {}: {}", KindOf(skill), number, skill.Name(), OrDefault(skill.Description()).description);
    });
    return line;
}

void PrintSkill(int number, Wanted const& wanted)
{
    // Rank and level are 0 when not asked for and are raised to 1 here: --level 5 alone looks for
    // rank 1 at level 5.
    VisitSkill(number, std::max(wanted.rank, 1), std::max(wanted.level, 1), [&](auto const& skill) {
        Line(0, "{} {}: {}, rank {}, level {}", KindOf(skill), number, skill.Name(), skill.rank, skill.level);
        Line(1, "{}", OrDefault(skill.Description()).description);
        Line(1, "{}", Use(skill));
        for (auto const& effect : skill.Effects())
            PrintEffect(1, effect);
        // The cost of the next level is printed only if there is a row for the present one.
        if (auto const* cost = skill.GetStrengthen(skill.level))
            PrintCost(*cost);
    });
}

}
