// How likely a gacha gives what. What is told to players is what is drawn by.
#pragma once

#include "data/user/GachaRecords.h"
#include "master/shop/Gacha.h"
#include "server/PlayerData.h"

namespace server {

class GachaOdds
{
public:
    explicit GachaOdds(Master::GachaRecord const& gacha);

    GachaProbabilities Tell() const;

    /// `isSure`: the draw that gives the rarity which the gacha promises.
    Master::GachaLineupRecord const& Draw(bool isSure) const;

private:
    struct Entry
    {
        Master::GachaLineupRecord const* row;
        Rarity rarity;
        bool isPickup;
        double chance = 0;
    };

    double ChanceAbove(Entry const& entry, Rarity lowest) const;

    Master::GachaRecord const& gacha;
    std::vector<Entry> entries;
};

}
