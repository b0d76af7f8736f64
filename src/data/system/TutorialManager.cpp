#include "data/system/TutorialManager.h"

#include "master/shop/Gacha.h"

namespace ziz {

int TutorialManager::GetTutorialGachaId()
{
    auto const* gacha = Master::GachaMaster::First([](auto const& row) {
        return row.billingType == GachaBillingType::Dia && row.ignoreEndDate > 0 && row.limitedRegistrationDuration == 0;
    });
    return gacha ? gacha->id : 0;
}

}
