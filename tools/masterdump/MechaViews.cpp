/*
 * Describes ZURs and weapons with their strength, costs, skills and random properties. A ZUR has
 * several rows, one for each limit-break stage, so its view first settles on one row and then
 * takes all that depends on the stage from there. A weapon has a single row, found by its id. Both
 * views share the listing of random properties, and both need a number that their table has.
 */
#include "Views.h"

#include "master/mecha/RandomProperty.h"
#include "master/mecha/ZurLimitBreak.h"

namespace ziz::Master {

namespace {

// A template because ZURs and weapons keep these rows in tables of their own; it needs only rows
// that lead to a property with a name and a value. Without rows the result is "none".
template <class Rows>
std::string RandomProperties(Rows const& rows)
{
    std::vector<std::string> texts;
    for (auto const* row : rows)
    {
        auto const& property = row->ranomProperty();
        texts.push_back(fmt::format("{} {}", property.name(), property.value()));
    }
    return Joined(std::move(texts));
}

void PrintWorth(WeaponRecord const& weapon)
{
    Line(1, "Attack {} to {}, fire power {} to {}, range {}, finds targets at {}", weapon.attackMin(), weapon.attackMax(),
         weapon.firePoweMin(), weapon.firePoweMax(), weapon.attackRange, weapon.targetRange);
    // Shots, rate of fire and reloading are printed for ranged weapons only.
    if (weapon.majorKind == WeaponMajorKind::Ranged)
        Line(1, "{} to {} shots, {} to {} a second, reloaded in {} to {} s", weapon.capacityMin, weapon.capacityMax,
             weapon.attackRateMin, weapon.attackRateMax, weapon.reloadMin, weapon.reloadMax);
}

}

void PrintZur(int number, Wanted const& wanted)
{
    auto const stages = ZurMaster::GetByZurId(number);
    // Rank 0 means that none was asked for, and takes the first row. A rank that this ZUR lacks
    // gives null here, and the next line falls back to the last row: with stages 1 to 5, asking
    // for 9 shows stage 5. There must be at least one row, or front() and back() have nothing to
    // return.
    auto const* row = wanted.rank ? ZurMaster::GetById(number, wanted.rank) : stages.front();
    auto const& zur = row ? *row : *stages.back();

    Line(0, "ZUR {}: {}, {}, generation {}, from {}, limit-break stage {} of {}", number, zur.Name(), ToString(zur.rarity),
         zur.generation, Countries(zur), zur.exceedLimitStage, zur.exceedLimitStageMax());
    Line(1, "{}", zur.description());
    for (auto const& stage : zur.ExceedLimits())
        Line(1, "Stage {}: durability {}, mobility {}, reload {}", stage.stage, stage.durable, stage.mobility, stage.reload);
    // The costs are found through the material id of the chosen row, and each row names the stage
    // that it leads to.
    for (auto const* cost : ZurExceedLimitMaterialMaster::GetByExceedLimitId(zur.exceedLimitMaterialId))
        Line(1, "Limit break to stage {}: {}, {}", cost->stage, Amount(ItemContainerType::Money, 0, cost->money),
             Amount(cost->itemId, cost->itemAmount));

    Line(1, "Carries {}, comes with {}", OrDefault(WeaponKindMaster::GetById(zur.weaponKind)).name,
         OrDefault(WeaponMaster::GetById(zur.defaultWeaponId)).Name());
    Line(1, "A sortie takes {}", Amount(ItemContainerType::Stamina, 0, zur.stamina()));
    // Amount gives an empty text for an item id of 0 or less, and Joined turns that into "none".
    Line(1, "Taken apart into {}", Joined({Amount(zur.rerollItemId, zur.rerollItemAmount)}));
    // An id of 0 or less marks an empty skill slot. The limit-break stage serves as the skill's
    // rank, so a skill without that rank makes SkillLine throw and ends the output.
    for (int skill : {zur.zurSkillId, zur.passiveSkillId_1, zur.passiveSkillId_2})
        if (skill > 0)
            Line(1, "{}", SkillLine(skill, zur.exceedLimitStage));
    Line(1, "Random properties: {}", RandomProperties(ZurRandomPropertyMaster::GetByTableId(zur.randomPropertyTableId)));
}

void PrintWeapon(int number, Wanted const&)
{
    auto const& weapon = *WeaponMaster::GetById(number);
    Line(0, "Weapon {}: {}, {} {}, from {}", number, weapon.Name(), ToString(weapon.rarity),
         OrDefault(WeaponKindMaster::GetById(weapon.weaponKind)).name, Countries(weapon));
    Line(1, "{}", weapon.flavorText());
    PrintWorth(weapon);
    for (auto const* row : weapon.weaponAttackTable())
        Line(1, "Level {}: attack {}, weight {}{}", row->level, row->attack, row->weight, row->award ? ", crowned" : "");

    for (auto const* mounted : weapon.extendedWeapons())
        Line(1, "Extended weapon {}: {}: {}", mounted->id, mounted->Name(), mounted->description());
    // This extended weapon is found by the weapon's own uniqueExtendedWeaponId, apart from the
    // list above; without such a row the line is left out.
    if (auto const* own = ExtendedWeaponMaster::GetById(weapon.uniqueExtendedWeaponId))
        Line(1, "Always with extended weapon {}: {}: {}", own->id, own->Name(), own->description());
    Line(1, "Random properties: {}", RandomProperties(WeaponRandomPropertyMaster::GetByTableId(weapon.randomPropertyTableId)));
}

}
