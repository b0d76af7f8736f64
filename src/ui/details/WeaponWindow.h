// A weapon's numbers, its random properties and its extended weapons.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/guide/PropertyPage.h"
#include "data/runtime/Weapon.h"
#include "platform/ui/Image.h"
#include "ui/kit/PageTurner.h"

namespace ziz {

/// A touch tells more of the property or the extended weapon.
class PropertyCell : public Component
{
public:
    void Show(data::rt::PropertyPage const& page, std::string value = "", bool isAward = false);

private:
    void OnWake() override;

    data::rt::PropertyPage shown;
    Ref<Image> icon, crown;
    Ref<Text> propertyName, value;

    FIELDS(PropertyCell, icon, crown, propertyName, value)
};

class WeaponWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Weapon";

    /// The player's own, through which he can step.
    void Prepare(std::vector<std::shared_ptr<data::rt::Weapon>> weapons, int64_t first);
    /// One that nobody owns, at its first level.
    void Prepare(int weaponId);

private:
    void Show(data::rt::Weapon const& weapon);
    void ShowKind(Master::WeaponRecord const& weapon);

    Ref<Image> weaponImage, rarity, crown;
    Ref<Text> textName, level, firePower, attack, attackRate, reload, capacity, range;
    Ref<SceneObject> reloadTime, noProperties, noExtendedWeapons;
    Ref<PageTurner> pages;
    std::vector<Ref<PropertyCell>> properties, extendedWeapons;

    FIELDS(WeaponWindow, weaponImage, rarity, crown, textName, level, firePower, attack, attackRate, reload, capacity, range, reloadTime,
           noProperties, noExtendedWeapons, pages, properties, extendedWeapons)
};

}
