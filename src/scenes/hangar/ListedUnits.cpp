#include "scenes/hangar/ListedUnits.h"

#include "data/pictures/PicturePaths.h"
#include "data/runtime/ListFilter.h"
#include "data/runtime/ListOrder.h"
#include "data/runtime/RuntimeData.h"
#include "ui/kit/Marks.h"

namespace ziz {

using LocalData::FilterData, LocalData::SortData;
using data::rt::Character, data::rt::Weapon, data::rt::ZUR;

namespace {

std::string SquadOf(auto isMember)
{
    for (auto const& squad : RuntimeData::Instance()->groups)
        if (std::ranges::any_of(squad.units, isMember))
            return squad.GroupName();
    return "";
}

ListedUnit Listed(Character const& pilot, SortData const& sort)
{
    auto const& master = pilot.MasterRow();
    return {.id = pilot.Id(),
            .name = master.Name(),
            .note = fmt::format("Lv {}", pilot.Level()),
            .picture = PicturePaths::Pilot(master, PilotPicture::IconSlot),
            .rarity = master.rarity,
            .color = Marks::BackColor(master.rarity),
            .number = SortNumber(pilot, sort),
            .stars = pilot.ExceedLimitStage(),
            .attribute = master.attribute,
            .place = SquadOf([&](auto const& unit) { return unit.character && unit.character->Id() == pilot.Id(); }),
            .isNew = pilot.UserData()->isNew};
}

ListedUnit Listed(ZUR const& zur, SortData const& sort)
{
    auto const& master = zur.MasterRow();
    return {.id = zur.Id(),
            .name = master.Name(),
            .note = fmt::format("第{}世代", master.generation),
            .picture = PicturePaths::Zur(master, ZurPicture::IconSlot),
            .rarity = master.rarity,
            .color = Marks::BackColor(master.rarity),
            .number = SortNumber(zur, sort),
            .stars = zur.ExceedLimitStage(),
            .emblem = PicturePaths::WeaponKind(master.weaponKind, WeaponKindPicture::Icon),
            .place = SquadOf([&](auto const& unit) { return unit.zur && unit.zur->Id() == zur.Id(); }),
            .isLocked = zur.UserData()->isLocked,
            .isNew = zur.UserData()->isNew};
}

ListedUnit Listed(Weapon const& weapon, SortData const&)
{
    auto const& master = weapon.MasterRow();
    auto const& zurs = RuntimeData::Instance()->zurs;
    auto const carrier = std::ranges::find(zurs, weapon.Id(), [](auto const& zur) { return zur->UserWeaponId(); });
    return {.id = weapon.Id(),
            .name = master.Name(),
            .note = fmt::format("{}  Lv {}", OrDefault(Master::WeaponKindMaster::GetById(master.weaponKind)).name, weapon.Level()),
            .picture = PicturePaths::Weapon(weapon.WeaponId(), WeaponPicture::IconS),
            .rarity = master.rarity,
            .color = Marks::LineColor(master.rarity),
            .number = weapon.FirePower(),
            .emblem = carrier == zurs.end() ? "" : PicturePaths::Zur((*carrier)->MasterRow(), ZurPicture::IconS),
            .isLocked = weapon.UserData()->isLocked,
            .isNew = weapon.UserData()->isNew};
}

template <class View>
std::vector<ListedUnit> List(std::vector<std::shared_ptr<View>> const& owned, FilterData const& filter, SortData const& sort, int64_t chosen,
                             std::function<bool(View const&)> const& test = {})
{
    std::vector<std::shared_ptr<View>> shown;
    std::ranges::copy_if(owned, std::back_inserter(shown), [&](auto const& unit) {
        return unit->isValid() && (!test || test(*unit)) && data::rt::Passes(filter, unit->MasterRow());
    });
    SortUnits(shown, sort);
    std::ranges::stable_partition(shown, [&](auto const& unit) { return unit->Id() == chosen; });
    std::vector<ListedUnit> rows;
    for (auto const& unit : shown)
        rows.push_back(Listed(*unit, sort)), rows.back().isChosen = unit->Id() == chosen;
    return rows;
}

}

std::vector<ListedUnit> ListedPilots(FilterData const& filter, SortData const& sort, int64_t chosen, std::function<bool(Character const&)> const& test)
{
    return List(RuntimeData::Instance()->characters, filter, sort, chosen, test);
}

std::vector<ListedUnit> ListedZurs(FilterData const& filter, SortData const& sort, int64_t chosen)
{
    return List(RuntimeData::Instance()->zurs, filter, sort, chosen);
}

std::vector<ListedUnit> ListedWeapons(FilterData const& filter, SortData const& sort, int64_t chosen, std::function<bool(Weapon const&)> const& test)
{
    return List(RuntimeData::Instance()->weapons, filter, sort, chosen, test);
}

}
