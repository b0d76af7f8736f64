#include "data/runtime/GachaData.h"

#include "data/runtime/RuntimeData.h"
#include "data/system/ServerConstants.h"
#include "platform/Log.h"
#include "utility/Sequences.h"

namespace data::rt {

namespace {

DateTime EndOf(Master::GachaRecord const& gacha, DateTime registrationDate)
{
    if (gacha.limitedRegistrationDuration > 0)
        return registrationDate + std::chrono::seconds(gacha.limitedRegistrationDuration);
    return gacha.ignoreEndDate == 1 ? DateTime() : gacha.EndDate();
}

}

Gacha::Gacha(Master::GachaRecord const& master, GachaProbabilities probabilities, DateTime registrationDate)
    : master(master), probabilities(std::move(probabilities)), EndDate(EndOf(master, registrationDate))
{
}

std::map<Rarity, Master::GachaLineupMaster::Rows> Gacha::RarityLineup() const
{
    std::map<Rarity, Master::GachaLineupMaster::Rows> lineup;
    for (auto const* row : Lineup())
        lineup[row->rarity()].push_back(row);
    return lineup;
}

std::vector<GachaPickupId> Gacha::PickupIds() const
{
    std::vector<GachaPickupId> ids = {{master.pickupCharacter_0, master.pickupCharacterBonus_0}, {master.pickupCharacter_1, master.pickupCharacterBonus_1},
                                      {master.pickupCharacter_2, master.pickupCharacterBonus_2}, {master.pickupCharacter_3, master.pickupCharacterBonus_3},
                                      {master.pickupCharacter_4, master.pickupCharacterBonus_4}};
    std::erase_if(ids, [](auto const& pickup) { return pickup.PickupId <= 0; });
    for (auto& pickup : ids)
        pickup.BonusId = std::max(pickup.BonusId, 0);
    return ids;
}

float Gacha::GetRarityRates(Rarity rarity) const
{
    switch (rarity)
    {
    case Rarity::SSR: return probabilities.overall.ssr;
    case Rarity::SR: return probabilities.overall.sr;
    case Rarity::R: return probabilities.overall.r;
    case Rarity::N: return probabilities.overall.n;
    default: return 0;
    }
}

std::vector<GachaProbability> const& Gacha::GetRarityCharacterProbabilities(Rarity rarity, bool isPickup) const
{
    static std::vector<GachaProbability> const none;
    switch (rarity)
    {
    case Rarity::SSR: return isPickup ? probabilities.ssrPickups : probabilities.ssr;
    case Rarity::SR: return isPickup ? probabilities.srPickups : probabilities.sr;
    case Rarity::R: return isPickup ? probabilities.rPickups : probabilities.r;
    case Rarity::N: return isPickup ? probabilities.nPickups : probabilities.n;
    default: return none;
    }
}

std::vector<GachaProbability> Gacha::GetPickupProbabilities() const
{
    std::vector<GachaProbability> pickups;
    for (auto rarity : {Rarity::SSR, Rarity::SR, Rarity::R, Rarity::N})
        std::ranges::copy(GetRarityCharacterProbabilities(rarity, true), std::back_inserter(pickups));
    return pickups;
}

std::shared_ptr<Item> Gacha::Ticket() const
{
    auto const& constants = ServerConstants::Instance();
    int const one = master.Ticket() > 0 ? master.Ticket() : constants.gachaTicket1;
    switch (master.billingType)
    {
    case GachaBillingType::Dia: return RuntimeData::Instance()->itemData.GetItem(constants.gachaTicket1);
    case GachaBillingType::Ticket: return RuntimeData::Instance()->itemData.GetItem(one);
    case GachaBillingType::PickupTicket: return RuntimeData::Instance()->itemData.GetItem(constants.pickupTicket);
    default: return nullptr;
    }
}

void GachaData::Take(std::vector<int> const& ids, std::vector<GachaProbabilities> const& probabilities, DateTime registrationDate)
{
    Gachas.clear();
    for (int id : ids)
    {
        auto const* master = Master::GachaMaster::GetById(id);
        auto const* told = FirstWith(probabilities, id, &GachaProbabilities::gachaId);
        if (master)
            Gachas.push_back(std::make_shared<Gacha>(*master, told ? *told : GachaProbabilities{}, registrationDate));
        else
            LogError("【データ不整合】【gachaId:{} の【ガチャデータ】が見つかりませんでした", id);
    }
}

std::shared_ptr<Gacha> GachaData::getGacha(int gachaId) const
{
    auto found = std::ranges::find(Gachas, gachaId, [](auto const& gacha) { return gacha->master.id; });
    return found == Gachas.end() ? nullptr : *found;
}

}
