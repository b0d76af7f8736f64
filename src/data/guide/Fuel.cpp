#include "data/guide/Fuel.h"

#include "data/runtime/RuntimeData.h"
#include "master/character/Stamina.h"

namespace data::rt {

int64_t MostIngotsForFuel(int fuelOfItems)
{
    auto const& status = ziz::RuntimeData::Instance()->userStatus;
    int64_t room = int64_t(UserStatus::StaminaLimit) - status.Stamina() - fuelOfItems;
    int64_t ingots = 0;
    while (ingots < status.Dia() && (room -= Master::StaminaChargeRateMaster::GetRate(status->staminaChargeCount + int(ingots) + 1)) >= 0)
        ++ingots;
    return ingots;
}

bool IsTooMuchFuel(int64_t added)
{
    return ziz::RuntimeData::Instance()->userStatus.Stamina() + added > UserStatus::StaminaLimit;
}

}
