#include "scenes/home/CampaignWindow.h"

#include "api/Api.h"
#include "api/ProfileApi.h"
#include "data/quest/CampaignData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

std::string CampaignRow::Advantage(int ratio, bool isCost)
{
    int const change = ratio - 100;
    return (isCost ? change < 0 : change > 0) ? fmt::format("{:+}%", change) : std::string();
}

void CampaignRow::Show(Master::CampaignRecord const* campaign)
{
    titleText->SetText(campaign->name);
    descriptionText->SetText(campaign->description);
    ExternalResources::Show(picture, fmt::format("Contents/Banner/Campaign/{}.png", campaign->id)).Forget();

    std::pair<Ref<SceneObject>, int> const plates[] = {
        {stamina, campaign->playerStaminaRatio}, {playerExp, campaign->playerExpRatio}, {exp, campaign->characterExpRatio},
        {credit, campaign->moneyRatio}, {arms, campaign->WeaponDropRate}, {item, campaign->itemAmountRate}, {upgrades, campaign->skillUpAmountRate}};
    for (auto const& [plate, ratio] : plates)
    {
        auto text = Advantage(ratio, plate == stamina);
        plate->SetActive(!text.empty());
        plate->GetInChildren<Text>(true)->SetText(std::move(text));
    }
}

Task<> CampaignWindow::Prepare()
{
    co_await Api<ProfileApi>().CampaignInfo();
    auto const& running = RuntimeData::Instance()->campaignData.CampaignRecords;
    campaigns->Show(running);
    emptyText->SetActive(running.empty());
}

}
