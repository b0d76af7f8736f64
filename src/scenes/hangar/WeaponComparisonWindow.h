// Before a ZUR gets another weapon: the one that it carries beside the one that it would carry.
#pragma once

#include "app/window/GeneralWindow.h"
#include "scenes/hangar/UnitDetails.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// One of the weapon's values.
class WeaponComparisonValue : public Component
{
public:
    /// `better` is above 0 where it gains by the change, below 0 where it loses.
    void Show(std::string name, int value, int better, bool isAward);

private:
    Ref<Text> label, number;
    Ref<Image> arrow;

    FIELDS(WeaponComparisonValue, label, number, arrow)
};

class WeaponComparisonListItem : public Component
{
public:
    /// Without another one nothing is compared.
    void Show(data::rt::Weapon const& weapon, data::rt::Weapon const* compared = nullptr);

private:
    Ref<Image> frame, icon;
    Ref<Text> weaponName, level;
    Ref<SceneObject> crown;        ///< its attack is better than that of others of its kind
    Ref<RowList<WeaponComparisonValue>> values;
    Ref<DetailPanel> details;

    FIELDS(WeaponComparisonListItem, frame, icon, weaponName, level, crown, values, details)
};

class WeaponComparisonWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "hangar/WeaponComparison";

    WeaponComparisonWindow() { showSeType = SEType::OpenWeaponParameter; }

    /// Ids of the player's. A weapon that the ZUR carries already gives way to the one it was built with.
    void Prepare(int64_t zur, int64_t weapon);

private:
    Ref<WeaponComparisonListItem> now, next;

    FIELDS(WeaponComparisonWindow, now, next)
};

}
