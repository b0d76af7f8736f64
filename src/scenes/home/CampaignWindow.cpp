#include "scenes/home/CampaignWindow.h"

#include "api/Api.h"
#include "api/ProfileApi.h"
#include "data/quest/CampaignData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

void CampaignRow::Show(Master::CampaignRecord const* campaign)
{
    titleText->SetText(campaign->name);
    descriptionText->SetText(campaign->description);
    ExternalResources::Show(picture, fmt::format("Contents/Banner/Campaign/{}.png", campaign->id)).Forget();

    Ref<SceneObject> const plates[] = {stamina, playerExp, exp, credit, arms, item, upgrades};  // in the order of CampaignBoon
    for (auto const& plate : plates)
        plate->SetActive(false);
    for (auto const& [boon, text] : data::rt::Campaigns::MarksOf(*campaign))
    {
        auto const& plate = plates[size_t(boon)];
        plate->SetActive(true);
        plate->GetInChildren<Text>(true)->SetText(text);
    }
}

Task<> CampaignWindow::Load()
{
    co_await Api<ProfileApi>().CampaignInfo();
    auto const& running = RuntimeData::Instance()->campaignData.CampaignRecords;
    campaigns->Show(running);
    emptyText->SetActive(running.empty());
}

}
