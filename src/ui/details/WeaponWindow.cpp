#include "ui/details/WeaponWindow.h"

#include "app/window/DialogManager.h"
#include "data/guide/Figures.h"
#include "data/pictures/PicturePaths.h"
#include "data/tracking/EngagementManager.h"
#include "framework/assets/ExternalResources.h"
#include "ui/details/PropertyWindow.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(PropertyCell)
CONTENT_COMPONENT(WeaponWindow)

namespace {

/// What a prize has better than others of its kind is red.
Color ColorOf(bool isAward) { return ParseColor(isAward ? "loss" : "sand").value(); }

}

void PropertyCell::OnWake()
{
    Object().Get<Button>()->onClick.Subscribe(*this, [this] { DialogManager::Open<PropertyWindow>(shown).Forget(); });
}

void PropertyCell::Show(data::rt::PropertyPage const& page, std::string figure, bool isAward)
{
    shown = page;
    ExternalResources::Show(icon, page.icon).Forget();
    propertyName->SetText(page.name);
    value->SetText(std::move(figure));
    value->SetColor(ColorOf(isAward));
    crown->SetActive(isAward);
    SetActive(true);
}

void WeaponWindow::Prepare(std::vector<std::shared_ptr<data::rt::Weapon>> weapons, int64_t first)
{
    showSeType = SEType::OpenWeaponParameter;
    if (weapons.empty())
        return pages->SetActive(false);
    Tracking::EngagementManager::Instance().Track("[Display]weapon_parameter");
    auto const found = std::ranges::find(weapons, first, [](auto const& weapon) { return weapon->Id(); });
    pages->Open(weapons.size(), found == weapons.end() ? 0 : size_t(found - weapons.begin()), [this, weapons](size_t page) { Show(*weapons[page]); });
}

void WeaponWindow::Prepare(int weaponId)
{
    showSeType = SEType::OpenWeaponParameter;
    Tracking::EngagementManager::Instance().Track("[Display]weapon_parameter");
    pages->SetActive(false);
    auto const& weapon = Master::OrDefault(Master::WeaponMaster::GetById(weaponId));
    ShowKind(weapon);
    level->SetText("lv1");
    firePower->SetText(std::to_string(int(weapon.firePoweMin())));
    attack->SetText(std::to_string(weapon.attackMin()));
    attackRate->SetText(std::to_string(weapon.attackRateMin));
    reload->SetText(std::to_string(weapon.reloadMin));
    capacity->SetText(std::to_string(weapon.capacityMin));
}

/// What all weapons of its kind share.
void WeaponWindow::ShowKind(Master::WeaponRecord const& weapon)
{
    ExternalResources::Show(weaponImage, PicturePaths::Weapon(weapon.id, WeaponPicture::IconM)).Forget();
    rarity->SetSprite(Marks::Letters(weapon.rarity));
    textName->SetText(weapon.Name());
    range->SetText(std::to_string(weapon.attackRange));
    reloadTime->SetActive(weapon.majorKind == WeaponMajorKind::Ranged);
    crown->SetActive(false);
    noProperties->SetActive(true);
    noExtendedWeapons->SetActive(true);
    for (auto const& cells : {properties, extendedWeapons})
        for (auto const& cell : cells)
            cell->SetActive(false);
}

void WeaponWindow::Show(data::rt::Weapon const& weapon)
{
    ShowKind(weapon.MasterRow());
    bool const isAward = weapon.UserData() && weapon.UserData()->award;
    level->SetText(fmt::format("lv{}", weapon.Level()));
    firePower->SetText(std::to_string(weapon.FirePower()));
    attack->SetText(std::to_string(weapon.Attack()));
    attack->SetColor(ColorOf(isAward));
    attackRate->SetText(std::to_string(weapon.AttackRate()));
    reload->SetText(std::to_string(weapon.Reload()));
    capacity->SetText(std::to_string(weapon.Capacity()));
    crown->SetActive(isAward);

    auto const owned = weapon.RandomProperties();
    for (size_t i = 0; i < std::min(owned.size(), properties.size()); ++i)
        properties[i]->Show(data::rt::PageOf(*owned[i]), data::rt::PropertyFigure(owned[i]->value()), owned[i]->award);
    noProperties->SetActive(owned.empty());
    size_t place = 0;
    for (auto const* extended : {weapon.UniqueExtendedWeapon(), weapon.ExtendedWeapon_1()})
        if (extended && place < extendedWeapons.size())
            extendedWeapons[place++]->Show(data::rt::PageOf(*extended));
    noExtendedWeapons->SetActive(place == 0);
}

}
