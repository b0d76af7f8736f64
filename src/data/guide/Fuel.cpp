#include "data/guide/Fuel.h"

#include "data/runtime/RuntimeData.h"
#include "data/runtime/WarehouseRules.h"
#include "master/character/Stamina.h"

namespace data::rt {

static UserStatus const& Status() { return ziz::RuntimeData::Instance()->userStatus; }

int64_t MostIngotsForFuel(int fuelOfItems)
{
    auto const& status = Status();
    int64_t room = int64_t(UserStatus::StaminaLimit) - status.Stamina() - fuelOfItems;
    int64_t ingots = 0;
    while (ingots < status.Dia() && (room -= Master::StaminaChargeRateMaster::GetRate(status->staminaChargeCount + int(ingots) + 1)) >= 0)
        ++ingots;
    return ingots;
}

bool IsTooMuchFuel(int64_t added)
{
    return Status().Stamina() + added > UserStatus::StaminaLimit;
}

FuelChoice::FuelChoice(int missing)
{
    for (auto const& item : ziz::RuntimeData::Instance()->itemData.getItems(ItemKind::Stamina))
        if (!IsExpired(*item))
            rows.push_back({item});
    std::ranges::stable_sort(rows, {}, [](Row const& row) { return std::pair(row.item->ExpireDate(), row.item->MasterRow().param_1); });

    int const wanted = std::max(missing, 1);
    for (auto& row : rows)
        while (row.count < row.item->amount() && OfItems() < wanted)
            ++row.count;
    int64_t const most = MostIngotsForFuel();
    while (ingots < most && Total() < missing)
        ++ingots;
}

int FuelChoice::OfItems() const
{
    int total = 0;
    for (auto const& row : rows)
        total += row.Fuel();
    return total;
}

int FuelChoice::OfIngots() const { return Status().CalcStaminaChargeTotal(ingots); }

std::string FuelChoice::Text() const
{
    if (Total() == 0)
        return {};
    std::string const spent = ingots == 0      ? "燃料回復アイテムを"
                              : OfItems() == 0 ? fmt::format("インゴットを{}個", ingots)
                                               : fmt::format("選択している燃料回復アイテムとインゴット{}個を", ingots);
    return fmt::format("{}使用して燃料を{}回復します。", spent, Total());
}

}
