// A weapon of the encyclopedia: what it is at its best, what it can have, and where it is to be had.
#pragma once

#include "scenes/collection/WhereToGet.h"
#include "scenes/unit/UnitPage.h"
#include "ui/Tabs.h"
#include "ui/details/WeaponWindow.h"

namespace ziz {

class CollectedWeaponWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "collection/Weapon";

    CollectedWeaponWindow() { showSeType = SEType::OpenWeaponParameter; }
    void Prepare(int weaponId);

protected:
    SEType ButtonSE(WindowResult) const override { return SEType::BackButton; }

private:
    void ShowNumbers(Master::WeaponRecord const& weapon);

    Ref<Image> weaponImage, rarity;
    Ref<Text> title, description;
    Ref<RowList<UnitValue>> numbers;
    Ref<TabToggleController> pages;
    Ref<RowList<PropertyCell>> properties;
    Ref<SceneObject> propertyPage;
    Ref<WhereToGet> ways;

    FIELDS(CollectedWeaponWindow, weaponImage, rarity, title, description, numbers, pages, properties, propertyPage, ways)
};

}
