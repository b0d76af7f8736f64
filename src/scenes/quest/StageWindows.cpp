#include "scenes/quest/StageWindows.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "data/guide/Owned.h"
#include "data/quest/QuestMainData.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

CONTENT_COMPONENT(StageRewardsWindow)
CONTENT_COMPONENT(ChallengePurchase)

void StageRewardsWindow::Prepare(std::vector<data::rt::StageReward> given, std::vector<data::rt::StageReward> dropped)
{
    rewards->Show(given);
    drops->Show(dropped);
    rewardPart->SetActive(!given.empty());
    dropPart->SetActive(!dropped.empty());
}

void ChallengePurchase::Prepare()
{
    showSeType = SEType::Warning;
    auto const& runtime = *RuntimeData::Instance();
    challengePurchaseLimit->SetText(fmt::format("あと{}回", runtime.questMainData.purchasesLeft()));
    int const cost = ServerConstants::Instance().paidChallengesPrice;
    nowDia->SetText(fmt::to_string(runtime.userStatus.Dia()));
    nowDia->SetColor(ParseColor(runtime.userStatus.Dia() < cost ? "loss" : "sand").value());
    price->SetText(fmt::to_string(cost));
}

void ChallengePurchase::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
        Buy().EndWith(Token()).Forget();
    else
        GeneralWindow::OnPressed(code);
}

/// Who has too few ingots can only leave.
Task<> ChallengePurchase::Buy()
{
    WindowWork const work(*this);
    data::rt::ItemContainer const cost{ItemContainerType::Dia, 0, ServerConstants::Instance().paidChallengesPrice};
    if (data::rt::Shortage(cost) > 0)
        co_return;
    auto const bought = co_await Api<QuestApi>().MainQuestHardModePurchases();
    GeneralWindow::OnPressed(bought ? WindowResult::Ok : WindowResult::Cancel);
}

}
