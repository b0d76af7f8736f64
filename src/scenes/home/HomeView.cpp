#include "scenes/home/HomeView.h"

#include "app/scene/SceneManager.h"
#include "app/scene/ScreenContracts.h"
#include "app/scene/argument/BossRushSceneArgument.h"
#include "app/scene/argument/ConfigSceneArgument.h"
#include "app/scene/argument/DictionaryTopSceneArgument.h"
#include "app/scene/argument/EventTopSceneArgument.h"
#include "app/scene/argument/ExchangeShopTopSceneArgument.h"
#include "app/scene/argument/ExpeditionSceneArgument.h"
#include "app/scene/argument/FollowFollowerSceneArgument.h"
#include "app/scene/argument/GachaSceneArgument.h"
#include "app/scene/argument/HelpSceneArgument.h"
#include "app/scene/argument/HungerTopSceneArgument.h"
#include "app/scene/argument/LoginBonusSceneArgument.h"
#include "app/scene/argument/MailBoxSceneArgument.h"
#include "app/scene/argument/MissionSceneArgument.h"
#include "app/scene/argument/MyPageMainSceneArgument.h"
#include "app/scene/argument/OrganizeSceneArgument.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/scene/argument/ShopSceneArgument.h"
#include "app/scene/argument/StageSelectSceneArgument.h"
#include "app/scene/argument/WarehouseSceneArgument.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "data/system/SystemModel.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/home/CampaignWindow.h"
#include "scenes/home/HomeWays.h"
#include "scenes/notices/NoticesWindow.h"

namespace ziz {

namespace {

template <class TArgument>
void Open()
{
    SceneManager::Open<TArgument>({}, true);
}

/// Back from there leads home, wherever the player came from before.
template <class TArgument>
void OpenAfresh(TArgument argument)
{
    SceneManager::Instance().ClearTransitionHistory();
    SceneManager::Open(std::move(argument));
}

void OpenBeginnerMissions()
{
    MissionSceneArgument argument;
    argument.missionType = MissionType::Beginner;
    SceneManager::Open(std::move(argument), true);
}

void OpenShop()
{
    if (SystemModel::Instance().isShopMaintenance)
        return DialogManager::Open<AttentionMessageType1Window>("ショップ機能はメンテナンス中です。\nご迷惑をおかけし、申し訳ございません。").Forget();
    ShopSceneArgument argument;
    argument.tabType = ShopTabType::Recommend;
    argument.fromScene = Scenes::Home;
    OpenAfresh(std::move(argument));
}

void TellLater()
{
    DialogManager::Open<AttentionMessageType1Window>("この機能は準備中です。\nもうしばらくお待ちください。").Forget();
}

}

void HomeView::BindWays()
{
    std::pair<Ref<Button>, void (*)()> const ways[] = {
        {profileButton->Object().Get<Button>(), &Open<MyPageMainSceneArgument>},
        {helpButton, [] { SceneManager::OpenAbove<HelpSceneArgument>(); }},
        {configButton, &Open<ConfigSceneArgument>},
        {loginBonusButton, [] { SceneManager::OpenAbove<LoginBonusSceneArgument>(); }},
        {beginnerMissionButton, &OpenBeginnerMissions},
        {campaignButton, [] { DialogManager::Open<CampaignWindow>().Forget(); }},
        {wikiButton, &TellLater},
        {videoStreamingButton, &TellLater},
        {questButton, &Open<QuestTopSceneArgument>},
        {bossRushButton, &Open<BossRushSceneArgument>},
        {formationButton, &Open<OrganizeSceneArgument>},
        {hangerButton, &Open<HungerTopSceneArgument>},
        {gachaButton, [] { OpenAfresh(GachaSceneArgument()); }},
        {eventButton, &Open<EventTopSceneArgument>},
        {expeditionButton, &Open<ExpeditionSceneArgument>},
        {missionButton, &Open<MissionSceneArgument>},
        {albumButton, &Open<DictionaryTopSceneArgument>},
        {warehouseButton, &Open<WarehouseSceneArgument>},
        {friendButton, &Open<FollowFollowerSceneArgument>},
        {shopButton, &OpenShop},
        {exchangeButton, &Open<ExchangeShopTopSceneArgument>},
        {informationButton, [] { DialogManager::Open<NoticesWindow>().Forget(); }},
        {mailBoxButton, &Open<MailBoxSceneArgument>}};
    for (auto const& [button, open] : ways)
        button->onClick.Subscribe(*this, open);

}

void HomeView::OnWake()
{
    BindWays();
    bannerView->onChosen.Subscribe(*this, [this](size_t index) { HomeWays::FollowBanner(*Model().banners[index]); });
    menuBtn->onClick.Subscribe(*this, [this] { sideMenu->Toggle(); });
    headerBar->onMore.Subscribe(*this, [](Funds) { OpenShop(); });
    nextStageButton->onClick.Subscribe(*this, [this] {
        StageSelectSceneArgument argument;
        argument.onPrepareCallback = [id = Model().nextStage ? Model().nextStage->id : 0] {
            if (auto* stages = SceneManager::Instance().GetViewModel<StagePages>())
                stages->OpenStage(QuestType::Main, id);
        };
        SceneManager::Open(std::move(argument), true);
    });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts) { ShowNews(); });
}

void HomeView::OnUpdate()
{
    infoMark->SetActive(sideMenu->HasNews());
}

void HomeView::Prepare()
{
    Model().Load(ServerClock::NetworkDate());
    profileButton->Show();
    std::vector<std::string> pictures;
    for (auto const* banner : Model().banners)
        pictures.push_back(fmt::format("Contents/Banner/Home/{}.png", banner->resourcePath));
    bannerView->Show(std::move(pictures));
    ShowPilot();
    ShowNextStage();
    ShowOffers();
    ShowNews();
}

/// Whom the player has chosen, if he has him.
void HomeView::ShowPilot()
{
    auto const& runtime = *RuntimeData::Instance();
    auto const chosen = runtime.userStatus.PlayerStaffResource().masterId;
    auto found = std::ranges::find(runtime.characters, chosen, [](auto const& one) { return one->CharacterId(); });
    bool isThere = found != runtime.characters.end();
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
    nextStageButton->SetActive(stage != nullptr);
    if (!stage)
        return;
    auto const& chapter = Master::OrDefault(Master::QuestChapterMaster::GetById(stage->chapterId));
    stageIDText->SetText(fmt::format("{}-{}", chapter.chapterNumber, stage->stageNumber));
    stageName->SetText(stage->subtitle);
    stageCleared->SetActive(Model().isNextStageCleared);
}

void HomeView::ShowOffers()
{
    auto const date = [](DateTime moment) {
        auto parts = moment.Parts();
        return fmt::format("{}/{}", parts.month, parts.day);
    };

    auto const* gacha = Model().gacha;
    gachaButton->SetActive(gacha != nullptr);
    if (gacha)
    {
        ExternalResources::Show(gachaPicture, fmt::format("Contents/Gacha/HomeBanner/{}.png", gacha->resourcePath)).Forget();
        gachaEnd->SetText(date(gacha->displayEndDate) + "まで");
    }

    auto const* event = Model().event;
    eventButton->SetActive(event != nullptr);
    if (event)
    {
        auto const& pictures = Master::OrDefault(Master::EventIllustSetMaster::GetById(event->illustSetId));
        ExternalResources::Show(eventPicture, pictures.homeButtonBanner).Forget();
        auto const left = std::chrono::floor<std::chrono::days>(event->EndDate() - ServerClock::NetworkDate()).count();
        eventPeriod->SetText(left < 0 ? "交換期間" : fmt::format("{} ~ {}", date(event->StartDate()), date(event->EndDate())));
        bool const isNear = left >= 0 && left < 100;
        eventLeft->SetText(isNear ? fmt::format("あと{}日", left) : "");
    }
}

void HomeView::ShowNews()
{
    homeMenu->ShowNews();
    auto const missions = data::rt::MissionsOf(MissionType::Beginner);
    auto const finished = std::ranges::count_if(missions, [](auto const& mission) { return mission.isAchieved() && !mission.isRecieved(); });
    auto& badge = *beginnerMissionButton->Object().FindDeep("badge");
    badge.SetActive(finished > 0);
    badge.GetInChildren<Text>(true)->SetText(fmt::to_string(finished));
}

}
