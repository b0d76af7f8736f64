// Where home's buttons lead.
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
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "platform/Browser.h"
#include "scenes/ResumeQuest.h"
#include "scenes/home/CampaignWindow.h"
#include "scenes/home/HomeView.h"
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

void OpenGacha()
{
    GachaSceneArgument argument;
    argument.gachaId = RuntimeData::Instance()->gachaData.MainGachaId();
    OpenAfresh(std::move(argument));
}

void OpenShop()
{
    if (SystemModel::Instance().isShopMaintenance)
        return WindowUtility::Show(Notice::ShopMaintenance).Forget();
    ShopSceneArgument argument;
    argument.tabType = ShopTabType::Recommend;
    argument.fromScene = Scenes::Home;
    OpenAfresh(std::move(argument));
}

Task<> OpenQuests()
{
    bool const isFree = co_await MayLeaveInterruptedQuest();
    if (isFree)
        Open<QuestTopSceneArgument>();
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
        {wikiButton, [] { OpenInBrowser(SystemModel::Instance().urls.strategy); }},
        {videoStreamingButton, [] { OpenInBrowser(SystemModel::Instance().urls.video); }},
        {questButton, [] { OpenQuests().Forget(); }},
        {formationButton, &Open<OrganizeSceneArgument>},
        {hangerButton, &Open<HungerTopSceneArgument>},
        {gachaButton, &OpenGacha},
        {eventButton, &Open<EventTopSceneArgument>},
        {expeditionButton, &Open<ExpeditionSceneArgument>},
        {missionButton, &Open<MissionSceneArgument>},
        {albumButton, &Open<DictionaryTopSceneArgument>},
        {warehouseButton, &Open<WarehouseSceneArgument>},
        {friendButton, &Open<FollowFollowerSceneArgument>},
        {shopButton, &OpenShop},
        {exchangeButton, &Open<ExchangeShopTopSceneArgument>},
        {informationButton, [] { DialogManager::OpenError<NoticesWindow>().Forget(); }},
        {mailBoxButton, &Open<MailBoxSceneArgument>}};
    for (auto const& [button, open] : ways)
        button->onClick.Subscribe(*this, open);
    nextStageButton->OnClick(*this, &HomeView::OpenNextStage);
    bossRushButton->onClick.Subscribe(*this, [this] {
        BossRushSceneArgument argument;
        argument.bossRushId = Model().bossRush->id;
        argument.lastScore = -1;
        SceneManager::Open(std::move(argument));
    });
    headerBar->onMore.Subscribe(*this, [](Funds) { OpenShop(); });
}

Task<> HomeView::OpenNextStage()
{
    StageSelectSceneArgument argument;
    argument.onPrepareCallback = [id = Model().nextStage->id] {
        if (auto* stages = SceneManager::Instance().GetViewModel<StagePages>())
            stages->OpenStage(QuestType::Main, id);
    };
    bool const isFree = co_await MayLeaveInterruptedQuest();
    if (isFree)
        SceneManager::Open(std::move(argument));
}

}
