#include "data/system/TutorialManager.h"

#include "data/system/SystemModel.h"
#include "master/shop/Gacha.h"

namespace ziz {

void TutorialManager::OnCreate()
{
    SystemModel::Instance().onReturnToTitle.Subscribe(*this, [this] { step = TutorialStep::Init; });
}

void TutorialManager::Update(int reached)
{
    if (reached > 0 && !IsEnd())
        step = reached;
}

int TutorialManager::GetTutorialGachaId()
{
    auto const* gacha = Master::GachaMaster::First([](auto const& row) {
        return row.billingType == GachaBillingType::Dia && row.ignoreEndDate > 0 && row.limitedRegistrationDuration == 0;
    });
    return gacha ? gacha->id : 0;
}

}
