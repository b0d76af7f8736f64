#include "scenes/home/HomeView.h"

#include "app/scene/Ways.h"
#include "data/quest/CampaignData.h"
#include "data/quest/StageNumber.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "data/system/SystemModel.h"
#include "data/system/TutorialManager.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/ResumeQuest.h"
#include "scenes/home/HomeArrival.h"
#include "scenes/home/HomeWays.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

void HomeView::OnWake()
{
    BindWays();
    bannerView->onChosen.Subscribe(*this, [this](size_t index) { HomeWays::FollowBanner(*Model().banners[index]); });
    menuBtn->onClick.Subscribe(*this, [this] { sideMenu->Toggle(); });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts) { ShowNews(); });
}

void HomeView::OnUpdate()
{
    infoMark->SetActive(sideMenu->HasNews());
    int const back = sideMenu->CountBack();
    if (std::exchange(expeditionsBack, back) != back)
        homeMenu->ShowNews();
}

void HomeView::Prepare()
{
    isNew = true;
    hasSeenHelp = false;
    hasLeftQuest = IsQuestInterrupted();
    Model().Load(ServerClock::NetworkDate());
    profileButton->Show();
    std::vector<std::string> pictures;
    for (auto const* banner : Model().banners)
        pictures.push_back(fmt::format("Contents/Banner/Home/{}.png", banner->resourcePath));
    bannerView->Show(pictures);

    auto const& system = SystemModel::Instance();
    wikiButton->SetActive(!system.isReview && !system.urls.strategy.empty());
    videoStreamingButton->SetActive(!system.isReview && !system.urls.video.empty());
    bossRushButton->SetActive(Model().bossRush != nullptr);
    ShowPilot();
    ShowNextStage();
    ShowGacha();
    ShowEvent();
    ShowNews();
}

void HomeView::Enter()
{
    Welcome().EndWith(Token()).Forget();
    if (!std::exchange(isNew, false))
        CatchUp().EndWith(Token()).Forget();
}

/// Who is here for the first time is shown around. When he comes back from that, or at once, he is asked about a quest that he left.
Task<> HomeView::Welcome()
{
    constexpr int homeHelp = 1;
    bool const isShownAround = co_await ScreenHeader::OfferNewHelp(homeHelp);
    if (isShownAround)
        hasSeenHelp = true;
    else if (std::exchange(hasLeftQuest, false))
        DecideOnInterruptedQuest(hasSeenHelp).Forget();
}

Task<> HomeView::CatchUp()
{
    co_await UpdateHome(InBackground);
    ShowNews();
}

/// Whom the player has chosen, if he has him. Newcomers are met by the operator.
void HomeView::ShowPilot()
{
    auto const& runtime = *RuntimeData::Instance();
    auto const chosen = runtime.userStatus.PlayerStaffResource().masterId;
    auto found = std::ranges::find(runtime.characters, chosen, [](auto const& one) { return one->CharacterId(); });
    bool const isThere = found != runtime.characters.end() && TutorialManager::Instance().IsEnd();
    homeCharacter->SetActive(isThere);
    homeCharacterParameter->SetActive(isThere);
    if (!isThere)
        return;
    homeCharacter->Show(**found);
    homeCharacterParameter->Show(**found);
}

void HomeView::ShowNextStage()
{
    auto const* stage = Model().nextStage;
    nextStageButton->SetActive(stage && TutorialManager::Instance().IsEnd());
    if (!stage)
        return;
    stageIDText->SetText(data::rt::StageNumber(*stage));
    stageCleared->SetActive(Model().isNextStageCleared);
}

void HomeView::ShowGacha()
{
    auto const* gacha = TutorialManager::Instance().IsEnd() ? Model().gacha : nullptr;
    advertisedGacha->SetActive(gacha);
    plainGacha->SetActive(!gacha);
    if (!gacha)
        return;
    ExternalResources::Show(gachaPicture, fmt::format("Contents/Gacha/HomeBanner/{}.png", gacha->resourcePath)).Forget();
    gachaEnd->SetText(fmt::format("{:%Y/%-m/%-d %H:%M}まで", gacha->displayEndDate));
}

/// An event's shop may still be open when the event itself is over.
void HomeView::ShowEvent()
{
    auto const* event = Model().event;
    eventButton->SetActive(event && TutorialManager::Instance().IsEnd());
    if (!event)
        return;
    auto const& pictures = Master::OrDefault(Master::EventIllustSetMaster::GetById(event->illustSetId));
    Log("illustPath: {}", pictures.homeButtonBanner);
    ExternalResources::Show(eventPicture, pictures.homeButtonBanner).Forget();

    auto const now = ServerClock::NetworkDate();
    auto const end = event->EndDate();
    bool const isOver = end <= now;
    eventPeriod->SetText(isOver ? "交換期間" : fmt::format("{:%F} ~ {:%F}", event->StartDate(), end));
    eventLeft->SetText(isOver ? "" : fmt::format("あと{}日", std::chrono::floor<std::chrono::days>(end - now).count()));
}

void HomeView::ShowNews()
{
    homeMenu->ShowNews();
    campaignButton->SetActive(!RuntimeData::Instance()->campaignData.CampaignRecords.empty());
    beginnerMissionButton->SetActive(!std::ranges::all_of(data::rt::MissionsOf(MissionType::Beginner), &data::rt::Mission::isRecieved));
}

}
