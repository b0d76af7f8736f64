#include "scenes/hangar/ListedUnits.h"

#include "data/pictures/PicturePaths.h"
#include "data/runtime/ListFilter.h"
#include "data/runtime/ListOrder.h"
#include "data/runtime/RuntimeData.h"
#include "master/event/Event.h"
#include "scenes/hangar/ListScene.h"
#include "ui/kit/Marks.h"

namespace ziz {

using data::rt::Character, data::rt::Weapon, data::rt::ZUR;

namespace {

/// The toggles of the lists, from the left.
enum PilotDisplay { PilotSkills = 1 };
enum ZurDisplay { ZurTraits = 1, ZurSkills };
enum WeaponDisplay { WeaponValues = 1, WeaponExtras, WeaponTraits };

std::string Number(std::optional<int> number)
{
    return number ? fmt::to_string(*number) : "";
}

std::string NewsOf(auto const& unit)
{
    return unit.UserData()->isNew ? "NEW" : unit.canExceedLimit() ? "限界突破" : "";
}

/// What it does in the squad on screen, where another pilot may help him.
std::optional<int> NumberInSquad(Character const& pilot, SquadPlaces const& places, LocalData::SortData const& sort)
{
    auto const place = std::ranges::find(places.Edited(), pilot.Id(), &LocalOrg::characterId);
    auto const support = place == places.Edited().end() ? nullptr : RuntimeData::Instance()->GetCharacter(place->supportId);
    if (!support)
        return SortNumber(pilot, sort);
    auto helped = pilot;
    helped.AdjustUnitParam(support->ParamBasic());
    return SortNumber(helped, sort);
}

std::string ServiceOf(Character const& pilot, SquadPlaces const& places)
{
    for (auto const& place : places.Edited())
        if (place.characterId == pilot.Id() || place.supportId == pilot.Id())
            return place.characterId == pilot.Id() ? "編成中" : "サポート中";
    return "";
}

std::string BonusOf(Character const& pilot, int eventId)
{
    int const bonus = Master::EventCharactersMaster::BonusOf(eventId, pilot.CharacterId());
    return bonus > 0 ? fmt::format("+{}%", bonus) : "";
}

ListedUnit Listed(Character const& pilot, ListSetting const& setting, ListAim const& aim, SquadPlaces const& places)
{
    auto const& master = pilot.MasterRow();
    return {.name = master.Name(),
            .note = fmt::format("{}　Lv {}", Marks::AlbumNumber(master.albumId, master.albumType), pilot.Level()),
            .picture = PicturePaths::Pilot(master, PilotPicture::IconSlot),
            .rarity = master.rarity,
            .color = Marks::BackColor(master.rarity),
            .number = Number(NumberInSquad(pilot, places, setting.sort)),
            .stars = pilot.ExceedLimitStage(),
            .hasGoldenStars = pilot.IsLeaderLevelSync(),
            .attribute = master.attribute,
            .attributeWorth = master.attributeCoef,
            .place = aim.isForSquad ? ServiceOf(pilot, places) : "",
            .news = NewsOf(pilot),
            .bonus = BonusOf(pilot, aim.eventId),
            .bonusIcon = PicturePaths::EventPoint(aim.eventId),
            .details = setting.display == PilotSkills ? SkillsOf(pilot) : std::vector<UnitDetail>()};
}

ListedUnit Listed(ZUR const& zur, ListSetting const& setting, ListAim const&, SquadPlaces const& places)
{
    auto const& master = zur.MasterRow();
    ListedUnit unit{.name = master.Name(),
                    .note = fmt::format("第{}世代", master.generation),
                    .picture = PicturePaths::Zur(master, ZurPicture::IconSlot),
                    .rarity = master.rarity,
                    .color = Marks::BackColor(master.rarity),
                    .number = Number(SortNumber(zur, setting.sort)),
                    .stars = zur.ExceedLimitStage(),
                    .emblem = setting.display == 0 ? PicturePaths::WeaponKind(master.weaponKind, WeaponKindPicture::Icon) : "",
                    .place = places.HasZur(zur.Id()) ? "編成中" : "",
                    .news = NewsOf(zur),
                    .isLocked = zur.UserData()->isLocked};
    if (setting.display == ZurTraits)
        unit.details = TraitsOf(zur);
    else if (setting.display == ZurSkills)
        unit.details = SkillsOf(zur);
    return unit;
}

std::vector<UnitDetail> ValuesOf(Weapon const& weapon)
{
    std::vector<UnitDetail> values;
    for (auto const& [name, value] : {std::pair("単発", weapon.Attack()), std::pair("毎秒", weapon.AttackRate()),
                                      std::pair("装弾", weapon.Capacity()), std::pair("射程", weapon.MasterRow().attackRange)})
        values.push_back({.name = name, .value = fmt::to_string(value)});
    return values;
}

/// Thousands have a letter, which is smaller and in a colour of its own.
std::string PowerOf(Weapon const& weapon)
{
    return GetKMBFormatText(weapon.FirePower(), true, "#FFDD00", 41);
}

ListedUnit Listed(Weapon const& weapon, ListSetting const& setting, ListAim const&, SquadPlaces const& places)
{
    auto const& master = weapon.MasterRow();
    auto const inSquad = RuntimeData::Instance()->GetZur(places.ZurWith(weapon.Id()));
    auto const zur = inSquad ? inSquad : CarrierOf(weapon.Id());
    auto const* carrier = zur ? &zur->MasterRow() : nullptr;
    ListedUnit unit{.name = master.Name(),
                    .note = fmt::format("Lv {}", weapon.Level()),
                    .picture = PicturePaths::Weapon(weapon.WeaponId(), WeaponPicture::IconS),
                    .rarity = master.rarity,
                    .color = Marks::LineColor(master.rarity),
                    .number = PowerOf(weapon),
                    .kind = OrDefault(Master::WeaponKindMaster::GetById(master.weaponKind)).name,
                    .emblem = carrier ? PicturePaths::Zur(*carrier, ZurPicture::IconS) : "",
                    .emblemRarity = carrier ? carrier->rarity : Rarity::N,
                    .place = places.HasWeapon(weapon.Id()) ? "編成中" : "",
                    .isLocked = weapon.UserData()->isLocked};
    if (setting.display == WeaponValues)
        unit.details = ValuesOf(weapon);
    else if (setting.display == WeaponExtras)
        unit.details = ExtrasOf(weapon);
    else if (setting.display == WeaponTraits)
        unit.details = TraitsOf(weapon);
    return unit;
}

template <class View>
std::vector<ListedUnit> List(std::vector<std::shared_ptr<View>> const& owned, ListSetting const& setting, ListAim const& aim, UnitTest<View> const& test)
{
    std::vector<std::shared_ptr<View>> shown;
    std::ranges::copy_if(owned, std::back_inserter(shown), [&](auto const& unit) {
        return unit->isValid() && (!test || test(*unit)) && data::rt::Passes(setting.filter, *unit);
    });
    SortUnits(shown, setting.sort);
    std::ranges::stable_partition(shown, [&](auto const& unit) { return unit->Id() == aim.chosen; });

    SquadPlaces const places;
    std::vector<ListedUnit> rows;
    for (auto const& unit : shown)
    {
        auto& row = rows.emplace_back(Listed(*unit, setting, aim, places));
        row.id = unit->Id();
        row.display = setting.display;
        row.isChosen = row.id == aim.chosen;
        row.isBarred = aim.isBarred && aim.isBarred(row.id);
    }
    return rows;
}

}

std::vector<ListedUnit> ListedPilots(ListSetting const& setting, ListAim const& aim, UnitTest<Character> const& test)
{
    return List(RuntimeData::Instance()->characters, setting, aim, test);
}

std::vector<ListedUnit> ListedZurs(ListSetting const& setting, ListAim const& aim)
{
    return List<ZUR>(RuntimeData::Instance()->zurs, setting, aim, {});
}

std::vector<ListedUnit> ListedWeapons(ListSetting const& setting, ListAim const& aim, UnitTest<Weapon> const& test)
{
    auto rows = List(RuntimeData::Instance()->weapons, setting, aim, test);
    for (auto& row : rows)
        row.isChosen &= row.display == 0;  // its frame would cover what is compared
    return rows;
}

}
