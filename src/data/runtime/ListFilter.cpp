#include "data/runtime/ListFilter.h"

#include "data/runtime/ItemData.h"
#include "data/runtime/Zur.h"
#include "data/system/ServerClock.h"
#include "utility/Sequences.h"

namespace data::rt {

namespace {

bool AllowsRarity(FilterData const& filter, Rarity rarity)
{
    return filter.Allows(FilterKind::Rarity, ToString(rarity));
}

bool AllowsGender(FilterData const& filter, Gender gender)
{
    return (gender != Gender::Female && filter.Allows(FilterKind::Gender, "男性"))
        || (gender != Gender::Male && filter.Allows(FilterKind::Gender, "女性"));
}

/// One of them is enough.
bool AllowsNationality(FilterData const& filter, FilterKind kind, std::span<int const> nationalities)
{
    return filter.Allows(kind, {}) || std::ranges::any_of(nationalities, [&](int id) {
        auto const* nationality = Master::NationalityMaster::GetById(id);
        return nationality && filter.Allows(kind, nationality->name);
    });
}

bool AllowsWeaponKind(FilterData const& filter, FilterKind kind, int weaponKind)
{
    return filter.Allows(kind, OrDefault(Master::WeaponKindMaster::GetById(weaponKind)).name);
}

/// Without a skill it passes as long as all kinds do.
template <class Unit, class Skill>
bool AllowsSkill(FilterData const& filter, FilterKind kind, Unit const& unit, Skill const* (Unit::*skillOf)() const)
{
    if (filter.Allows(kind, {}))
        return true;
    auto const* skill = (unit.*skillOf)();
    return skill && filter.Allows(kind, skill->MajorKind().name, skill->MinorKind().name);
}

/// One of them is enough. Those that have none are a criterion of their own.
bool AllowsExtendedWeapons(FilterData const& filter, Weapon const& weapon)
{
    auto const allows = [&](FilterKind kind, Master::ExtendedWeaponRecord const* extended) {
        return extended && filter.Allows(kind, extended->majorKind().name, extended->minorKind().name);
    };
    auto const *first = weapon.ExtendedWeapon_1(), *unique = weapon.UniqueExtendedWeapon();
    if (!first && !unique)
        return filter.Allows(FilterKind::NoExtendedWeapon, {});
    return allows(FilterKind::ExtendedWeapon, first) || allows(FilterKind::UniqueExtendedWeapon, unique);
}

/// One of them is enough.
template <class Unit>
bool AllowsProperties(FilterData const& filter, Unit const& unit)
{
    constexpr auto criterion = FilterKind::RandomProperty;
    return filter.Allows(criterion, {}) || std::ranges::any_of(unit.RandomProperties(), [&](auto const* property) {
        return filter.Allows(criterion, OrDefault(Master::RandomPropertyFilterMaster::GetById(property->filterKindId())).name, property->kindName());
    });
}

/// Items without a group of their own stand under the first of their category.
bool AllowsItem(FilterData const& filter, FilterKind kind, Master::ItemRecord const& item)
{
    static constexpr std::pair<ItemKind, std::string_view> consumables[] = {
        {ItemKind::Stamina, "燃料回復"}, {ItemKind::QuestTicket, "出撃チケット"}, {ItemKind::GachaTicket, "召集チケット"},
        {ItemKind::RandomPresentBox, "ランダム支給箱"}};
    static constexpr std::pair<ItemKind, std::string_view> materials[] = {
        {ItemKind::CharacterExceedLimit, "操縦士上限解放"}, {ItemKind::ZurExceedLimit, "機体上限解放"}, {ItemKind::GachaMaterial, "一般募集"}};

    auto part = [&](auto const& groups, std::string_view first) {
        auto const* group = FirstWith(groups, item.itemKind, &std::pair<ItemKind, std::string_view>::first);
        return group ? group->second : first;
    };
    switch (item.itemCategory)
    {
    case ItemCategory::Parts: return filter.Allows(kind, "パーツ", "機体の欠片");
    case ItemCategory::Material: return filter.Allows(kind, "素材", part(materials, "スキル強化"));
    default: return filter.Allows(kind, "消費アイテム", part(consumables, kind == FilterKind::MailConsumptionItem ? "資金" : "燃料回復"));
    }
}

/// Where each category is a criterion of its own.
bool AllowsCategory(FilterData const& filter, Master::ItemRecord const& item)
{
    switch (item.itemCategory)
    {
    case ItemCategory::Parts: return filter.Allows(FilterKind::Parts, "機体の欠片");
    case ItemCategory::Material: return filter.Allows(FilterKind::Material, "素材");
    default:
        return filter.Allows(FilterKind::ConsumptionItems, item.itemKind == ItemKind::QuestTicket   ? "出撃チケット"
                                                           : item.itemKind == ItemKind::GachaTicket ? "召集チケット"
                                                                                                    : "燃料回復");
    }
}

}

bool Passes(FilterData const& filter, Master::CharacterRecord const& pilot)
{
    return AllowsRarity(filter, pilot.rarity)
        && filter.Allows(FilterKind::MainCategory, fmt::to_string(int(pilot.attribute)))
        && AllowsNationality(filter, FilterKind::Nationality, pilot.nationalities())
        && filter.Allows(FilterKind::ExceedLimit, fmt::to_string(pilot.exceedLimitStage));
}

bool Passes(FilterData const& filter, Master::ZurRecord const& zur)
{
    return AllowsRarity(filter, zur.rarity)
        && filter.Allows(FilterKind::Generation, fmt::format("第{}", zur.generation))
        && AllowsNationality(filter, FilterKind::CountryOfOrigin, zur.nationalities())
        && AllowsWeaponKind(filter, FilterKind::EquipWeaponKind, zur.weaponKind)
        && filter.Allows(FilterKind::ExceedLimit, fmt::to_string(zur.exceedLimitStage));
}

bool Passes(FilterData const& filter, Master::WeaponRecord const& weapon)
{
    return AllowsRarity(filter, weapon.rarity)
        && AllowsWeaponKind(filter, FilterKind::WeaponKind, weapon.weaponKind)
        && AllowsNationality(filter, FilterKind::CountryOfOrigin, weapon.nationalities());
}

bool Passes(FilterData const& filter, Master::ItemRecord const& item)
{
    return AllowsItem(filter, FilterKind::ItemCategory, item) && AllowsRarity(filter, item.rarity);
}

bool Passes(FilterData const& filter, Character const& pilot)
{
    return Passes(filter, pilot.MasterRow())
        && AllowsSkill(filter, FilterKind::CharacterSkill, pilot, &Character::characterSkill)
        && AllowsSkill(filter, FilterKind::PassiveSkill, pilot, &Character::passiveSkill)
        && AllowsSkill(filter, FilterKind::ExPassiveSkill, pilot, &Character::exPassiveSkill);
}

bool Passes(FilterData const& filter, ZUR const& zur)
{
    return Passes(filter, zur.MasterRow())
        && AllowsSkill(filter, FilterKind::ZurSkill, zur, &ZUR::ZurSkill)
        && (AllowsSkill(filter, FilterKind::PassiveSkill, zur, &ZUR::passiveSkill_1)
            || AllowsSkill(filter, FilterKind::PassiveSkill, zur, &ZUR::passiveSkill_2))
        && AllowsProperties(filter, zur);
}

bool Passes(FilterData const& filter, Weapon const& weapon)
{
    return Passes(filter, weapon.MasterRow())
        && AllowsExtendedWeapons(filter, weapon)
        && AllowsProperties(filter, weapon);
}

/// Days count whole: 3 days and 23 hours are 3.
bool Passes(FilterData const& filter, Item const& item)
{
    auto const isEnding = [&] { return item.ExpireDate() != DateTime() && item.ExpireDate() - ServerClock::NetworkDate() < std::chrono::days(4); };
    return Passes(filter, item.MasterRow()) && (!filter.IsOn(FilterKind::ExpiredDay) || isEnding());
}

bool Passes(FilterData const& filter, PlayerResource const& picture)
{
    return AllowsGender(filter, picture.gender)
        && AllowsNationality(filter, FilterKind::Nationality, picture.nationalities)
        && AllowsRarity(filter, picture.rarity);
}

bool Passes(FilterData const& filter, ItemContainer const& present)
{
    constexpr auto other = FilterKind::MailConsumptionItem;
    auto const allows = [&](std::string_view consumable) {
        return filter.Allows(other, "消費アイテム", consumable) && filter.Allows(FilterKind::ConsumptionItems, consumable);
    };
    switch (present.itemType)
    {
    case ItemContainerType::Character: return filter.Allows(FilterKind::Character, "操縦士");
    case ItemContainerType::Zur: return filter.Allows(FilterKind::Zur, "機体");
    case ItemContainerType::Weapon: return AllowsWeaponKind(filter, FilterKind::WeaponKind, OrDefault(present.Weapon()).weaponKind);
    case ItemContainerType::Item: return AllowsItem(filter, other, OrDefault(present.Item())) && AllowsCategory(filter, OrDefault(present.Item()));
    case ItemContainerType::Money: return allows("資金");
    case ItemContainerType::Dia:
    case ItemContainerType::DiaPaid: return allows("インゴット");
    case ItemContainerType::Stamina: return allows("燃料回復");
    default: return true;
    }
}

}
