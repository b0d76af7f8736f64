#include "scenes/collection/CollectedThings.h"

#include "data/local/SortBy.h"
#include "data/pictures/PicturePaths.h"
#include "master/LimitStages.h"
#include "master/character/Character.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"
#include "ui/kit/Marks.h"

namespace ziz {

using data::rt::Catalogue, data::rt::DictionaryElement;

namespace {

void Describe(CollectedThing& thing, Master::CharacterRecord const& pilot)
{
    auto const best = pilot.CalcBaseParameter(pilot.levelMax);
    thing.rarity = pilot.rarity;
    thing.attribute = pilot.attribute;
    thing.note = Marks::AlbumNumber(pilot.albumId, pilot.albumType);
    thing.attributeWorth = pilot.attributeCoef;
    thing.picture = PicturePaths::Pilot(pilot, PilotPicture::Stand);
    for (int const value : {pilot.attributeCoef, best.fighting, best.shooting, best.hit, best.avoidance, best.hp, pilot.stamina()})
        thing.worth.push_back(float(value));
}

void Describe(CollectedThing& thing, Master::ZurRecord const& zur)
{
    auto const [durable, mobility, reload] = zur.exceedLimitStageMaxParameters();
    thing.rarity = zur.rarity;
    thing.note = fmt::format("第{}世代", zur.generation);
    thing.picture = PicturePaths::Zur(zur, ZurPicture::Illust);
    for (int const value : {zur.generation, durable, mobility, zur.stamina()})
        thing.worth.push_back(float(value));
}

void Describe(CollectedThing& thing, Master::WeaponRecord const& weapon)
{
    thing.rarity = weapon.rarity;
    thing.picture = PicturePaths::Weapon(weapon.id, WeaponPicture::IconM);
    thing.worth.push_back(weapon.firePoweMax());
    for (int const value : {weapon.attackMax(), weapon.attackRateMax, weapon.reloadMax, weapon.capacityMax, weapon.attackRange})
        thing.worth.push_back(float(value));
}

/// Where it comes from, as far as that lies on the continent.
template <class Row>
Row SeenFrom(int continent, Row row)
{
    int Master::Nationalities::*places[] = {&Row::nationality1, &Row::nationality2, &Row::nationality3, &Row::nationality4};
    auto const all = row.nationalityInfos();
    for (auto place : places)
        row.*place = 0;
    size_t count = 0;
    for (auto const* country : all)
        if (country->continent == continent)
            row.*places[count++] = country->id;
    return row;
}

template <class Row>
bool IsChosen(Row const& row, CollectionChoice const& choice)
{
    if (choice.continent == 0)
        return data::rt::Passes(choice.filter, row);
    return row.containSevenContinents(choice.continent) && data::rt::Passes(choice.filter, SeenFrom(choice.continent, row));
}

template <class Row>
bool Fill(CollectedThing& thing, Row const* row, CollectionChoice const& choice)
{
    if (!row || !IsChosen(*row, choice))
        return false;
    thing.worth = {0, 0, float(int(row->rarity))};
    Describe(thing, *row);
    return true;
}

/// False if the player doesn't want to see it.
bool Fill(Catalogue catalogue, CollectedThing& thing, CollectionChoice const& choice)
{
    switch (catalogue)
    {
    case Catalogue::Characters: return Fill(thing, Master::CharacterMaster::GetById(thing.id, Master::LastLimitStage), choice);
    case Catalogue::Zurs: return Fill(thing, Master::ZurMaster::GetById(thing.id, Master::LastLimitStage), choice);
    case Catalogue::Weapons: return Fill(thing, Master::WeaponMaster::GetById(thing.id), choice);
    default: thing.picture = PicturePaths::ExtendedWeapon(thing.id); return true;
    }
}

/// What is equal stays in the order of the encyclopedia, whichever way the list is turned.
void Sort(std::vector<CollectedThing>& things, LocalData::SortData const& sort)
{
    constexpr int byNumber = 0, byDate = 1;
    if (sort.index == byNumber && !sort.IsAscending())
        std::ranges::reverse(things);
    if (sort.index > byDate)
        SortBy(sort, things, [&](CollectedThing const& thing) { return size_t(sort.index) < thing.worth.size() ? thing.worth[size_t(sort.index)] : 0; });
    if (sort.index == byDate)
    {
        SortBy(sort, things, [](CollectedThing const& thing) { return thing.metAt.ticks; });
        std::ranges::stable_partition(things, &CollectedThing::IsMet);
    }
}

}

std::vector<CollectedThing> CollectedThings(Catalogue catalogue, CollectionChoice const& choice)
{
    bool const onlyMet = choice.filter.IsOn(FilterKind::InPossession);
    std::vector<CollectedThing> things;
    for (auto const& element : data::rt::Dictionary(catalogue).elements)
    {
        if (onlyMet && !element.acquired)
            continue;
        CollectedThing thing{.id = element.masterId, .name = element.name, .number = fmt::format("No.{}", element.number)};
        // Whatever the player has ever had counts, also if nobody wrote down when.
        if (element.acquired)
            thing.metAt = std::max(element.acquired->acquisitionDate.Date(), UnixEpoch);
        if (Fill(catalogue, thing, choice))
            things.push_back(std::move(thing));
    }
    Sort(things, choice.sort);
    return things;
}

}
