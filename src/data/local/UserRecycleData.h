#pragma once

#include "data/user/MechaRecords.h"
#include "framework/store/LocalData.h"
#include "master/Enums.h"

namespace ziz::LocalData {

/// Whether weapons of a rarity are recycled by themselves, and up to which level.
struct AutoRecycleSetting
{
    Rarity rarity = Rarity::N;
    bool enabled = false;
    int level = 1;

    FIELDS(AutoRecycleSetting, rarity, enabled, level)
};

struct UserRecycleData : Record<UserRecycleData>
{
    static constexpr std::string_view FileName = "UserRecycleData";

    std::vector<AutoRecycleSetting> data = {{Rarity::N}, {Rarity::R}, {Rarity::SR}, {Rarity::SSR}};

    AutoRecycleSetting const* GetByRarity(Rarity rarity) const;
    void Set(Rarity rarity, bool enabled, int level);

    /// Whether a weapon that the player has just got is to be recycled. A locked one never is.
    bool CanRecycle(UserWeapon const& weapon) const;

    FIELDS(UserRecycleData, data)
};

}
