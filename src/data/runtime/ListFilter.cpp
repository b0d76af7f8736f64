#include "data/runtime/ListFilter.h"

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

/// Items without a group of their own stand under the first of their category.
bool AllowsItem(FilterData const& filter, FilterKind kind, Master::ItemRecord const& item)
{
    static constexpr std::pair<ItemKind, std::string_view> consumables[] = {
        {ItemKind::QuestTicket, "出撃チケット"}, {ItemKind::GachaTicket, "召集チケット"}, {ItemKind::RandomPresentBox, "ランダム支給箱"}};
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
    default: return filter.Allows(kind, "消費アイテム", part(consumables, "燃料回復"));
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

bool Passes(FilterData const& filter, PlayerResource const& picture)
{
    return AllowsGender(filter, picture.gender)
        && AllowsNationality(filter, FilterKind::Nationality, picture.nationalities)
        && AllowsRarity(filter, picture.rarity);
}

bool Passes(FilterData const& filter, ItemContainer const& present)
{
    constexpr auto other = FilterKind::MailConsumptionItem;
    switch (present.itemType)
    {
    case ItemContainerType::Character: return filter.Allows(FilterKind::Character, "操縦士");
    case ItemContainerType::Zur: return filter.Allows(FilterKind::Zur, "機体");
    case ItemContainerType::Weapon: return AllowsWeaponKind(filter, FilterKind::WeaponKind, OrDefault(present.Weapon()).weaponKind);
    case ItemContainerType::Item: return AllowsItem(filter, other, OrDefault(present.Item()));
    case ItemContainerType::Money: return filter.Allows(other, "消費アイテム", "資金");
    case ItemContainerType::Dia:
    case ItemContainerType::DiaPaid: return filter.Allows(other, "消費アイテム", "インゴット");
    case ItemContainerType::Stamina: return filter.Allows(other, "消費アイテム", "燃料回復");
    default: return true;
    }
}

}
