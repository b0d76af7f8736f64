#include "scenes/collection/CollectedWeaponWindow.h"

#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "master/mecha/Weapon.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(CollectedWeaponWindow)

using data::rt::PropertyPage;

namespace {

/// Weapons that share an entry share their properties: the strongest and the weakest of them tell all.
std::vector<Master::RandomPropertyTableRecord const*> PropertiesOf(Master::WeaponRecord const& strongest)
{
    auto const* weakest = &strongest;
    for (auto const* weapon : Master::WeaponMaster::GetAllRecords())
        if (weapon->dictionaryNumber == strongest.dictionaryNumber && weapon->attackMax() < weakest->attackMax())
            weakest = weapon;
    auto table = Master::WeaponRandomPropertyMaster::GetByTableId(strongest.randomPropertyTableId);
    if (weakest->randomPropertyTableId != strongest.randomPropertyTableId)
        for (auto const* row : Master::WeaponRandomPropertyMaster::GetByTableId(weakest->randomPropertyTableId))
            table.push_back(row);
    return table;
}

/// One of each kind, whatever its variants.
std::vector<PropertyPage> PossibleExtendedWeapons(Master::WeaponRecord const& weapon)
{
    std::map<int, Master::ExtendedWeaponRecord const*> kinds;
    if (auto const* own = Master::ExtendedWeaponMaster::GetById(weapon.uniqueExtendedWeaponId))
        kinds.emplace(own->minorKindId, own);
    for (auto const* one : weapon.extendedWeapons())
        kinds.emplace(one->minorKindId, one);

    std::vector<PropertyPage> pages;
    for (auto const& [kind, one] : kinds)
        pages.push_back(data::rt::PageOf(*one));
    return pages;
}

}

void CollectedWeaponWindow::Prepare(int weaponId)
{
    auto const& weapon = Master::OrDefault(Master::WeaponMaster::GetById(weaponId));
    ExternalResources::Show(weaponImage, PicturePaths::Weapon(weapon.id, WeaponPicture::IconM)).Forget();
    rarity->SetSprite(Marks::Letters(weapon.rarity));
    title->SetText(weapon.Name());
    description->SetText(weapon.flavorText());
    ShowNumbers(weapon);

    auto possible = data::rt::PossibleProperties(PropertiesOf(weapon));
    for (auto& page : PossibleExtendedWeapons(weapon))
        possible.push_back(std::move(page));
    properties->Show(possible, [](PropertyCell& cell, PropertyPage const& page) { cell.Show(page, std::string(page.kind)); });
    ways->Show({ItemContainerType::Weapon, weapon.id, 1});
    pages->Initialize(0, [this](int chosen, int) {
        propertyPage->SetActive(chosen == 0);
        ways->SetActive(chosen == 1);
    });
}

void CollectedWeaponWindow::ShowNumbers(Master::WeaponRecord const& weapon)
{
    struct Number
    {
        std::string name;
        int value = 0;
        std::string_view note = {};
    };
    constexpr std::string_view grown = "<size=30>(最大時)</size>";
    Number const best[] = {{"火力", int(weapon.firePoweMax()), grown}, {"単発攻撃力", weapon.attackMax(), grown}, {"秒間攻撃回数", weapon.attackRateMax},
                           {"リロード時間", weapon.reloadMax}, {"装弾数", weapon.capacityMax}, {"射程距離", weapon.attackRange}};
    numbers->Show(best, [](UnitValue& row, Number const& one) { row.Show(one.name, one.value, one.note); });
}

}
