#include "master/character/Stamina.h"

namespace ziz::Master {

int StaminaChargeRateMaster::GetRate(int number)
{
    auto const& rows = GetAllRecords();
    return rows.at(std::min(size_t(std::max(number, 0)), rows.size()) - 1)->chargeRate;
}

float StaminaConsumptionRateMaster::GetRate(int number)
{
    float rate = 1;
    for (auto const* row : GetAllRecords())
    {
        if (row->usesNumber > number)
            break;
        rate = row->consumptionRate;
    }
    return rate;
}

}
