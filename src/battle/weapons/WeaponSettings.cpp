#include "battle/weapons/WeaponSettings.h"

#include "platform/content/ContentRecord.h"

namespace ziz::Battle {

namespace {

struct WeaponSettings : ContentRecord<WeaponSettings>
{
    std::vector<WeaponSetting> weapons;

    FIELDS(WeaponSettings, weapons)
};

}

WeaponSetting const* WeaponSetting::Find(ExpandWeaponKind kind, int variation)
{
    static auto const settings = WeaponSettings::Load(ContentPath("battle/weapons.txt"));
    WeaponSetting const* found = nullptr;
    for (auto const& setting : settings->weapons)
        if (setting.kind == kind && (!found || setting.variation == variation))
            found = &setting;
    return found;
}

}
