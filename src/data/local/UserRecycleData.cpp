#include "data/local/UserRecycleData.h"

#include "utility/Sequences.h"

namespace ziz::LocalData {

AutoRecycleSetting const* UserRecycleData::GetByRarity(Rarity rarity) const
{
    return FirstWith(data, rarity, &AutoRecycleSetting::rarity);
}

void UserRecycleData::Set(Rarity rarity, bool enabled, int level)
{
    auto* setting = FirstWith(data, rarity, &AutoRecycleSetting::rarity);
    if (!setting)
        setting = &data.emplace_back();
    *setting = {rarity, enabled, level};
}

}
