#include "devkit/play/BetterWeapons.h"

#include "data/runtime/RuntimeData.h"

namespace ziz::devkit {

using data::rt::Weapon;

namespace {

int StrengthOf(Weapon const& weapon) { return weapon.FirePower() + weapon.Attack(); }

/// Strongest first.
std::vector<std::shared_ptr<Weapon>> FreeWeapons()
{
    auto const& runtime = *RuntimeData::Instance();
    auto free = runtime.weapons;
    std::erase_if(free, [&](auto const& weapon) {
        return weapon->cannotRecycle() || std::ranges::any_of(runtime.zurs, [&](auto const& zur) { return zur->UserWeaponId() == weapon->Id(); });
    });
    std::ranges::stable_sort(free, std::greater(), [](auto const& weapon) { return StrengthOf(*weapon); });
    return free;
}

}

std::vector<WeaponChoice> BetterWeapons(data::rt::Squad const& squad)
{
    auto const lent = RuntimeData::Instance()->userStatus->unitZurId;
    std::vector<WeaponChoice> chosen;
    auto free = FreeWeapons();
    for (auto const& unit : squad)
    {
        if (!unit.zur || unit.isLending || unit.zur->Id() == lent)
            continue;
        auto const fits = [&](auto const& weapon) { return weapon->MasterRow().weaponKind == unit.zur->MasterRow().weaponKind; };
        auto const best = std::ranges::find_if(free, fits);
        if (best == free.end() || StrengthOf(**best) <= StrengthOf(*unit.zur->GetWeapon()))
            continue;
        chosen.push_back({unit.zur->Id(), (*best)->Id()});
        free.erase(best);
    }
    return chosen;
}

}
