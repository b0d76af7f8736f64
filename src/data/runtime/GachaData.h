// The gachas that are open for the player, with the chances that the server tells.
#pragma once

#include "data/runtime/ItemData.h"
#include "data/user/GachaRecords.h"
#include "master/shop/Gacha.h"

namespace data::rt {

struct GachaPickupId
{
    int PickupId = 0;  ///< a pilot
    int BonusId = 0;
};

class Gacha
{
public:
    Gacha(Master::GachaRecord const& master, GachaProbabilities probabilities, DateTime registrationDate);

    Master::GachaRecord const& master;
    GachaProbabilities const probabilities;
    DateTime const EndDate;  ///< for this player; none if it never ends

    std::string gachaImage() const { return fmt::format("Outgame_Gacha_PickUp_{}.png", master.imageId); }
    std::string gachaBannerImage() const { return fmt::format("Outgame_Gacha_PickUp_{}_Banner.png", master.imageId); }

    auto Lineup() const { return Master::GachaLineupMaster::GetByGachaId(master.id); }
    std::map<Rarity, Master::GachaLineupMaster::Rows> RarityLineup() const;
    std::vector<GachaPickupId> PickupIds() const;

    /// The chances that the game's tables give to each rarity.
    Master::GachaProbabilityRecord const& RarityRates() const { return OrDefault(Master::GachaProbabilityMaster::GetById(master.rarityTableId)); }

    /// In percent; 0 for `Random`.
    float GetRarityRates(Rarity rarity) const;
    std::vector<GachaProbability> const& GetRarityCharacterProbabilities(Rarity rarity, bool isPickup) const;
    /// The rarest first.
    std::vector<GachaProbability> GetPickupProbabilities() const;

    /// What pays for it beside dia; null for none.
    std::shared_ptr<Item> Ticket() const;
};

class GachaData
{
public:
    /// In the server's order.
    void Take(std::vector<int> const& ids, std::vector<GachaProbabilities> const& probabilities, DateTime registrationDate);

    std::vector<std::shared_ptr<Gacha>> Gachas;

    /// Null if it is not open.
    std::shared_ptr<Gacha> getGacha(int gachaId) const;
    int MainGachaId() const { return Gachas.empty() ? 0 : Gachas.front()->master.id; }
};

}
