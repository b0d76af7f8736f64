// Where home's buttons lead.
#include "app/scene/Ways.h"
#include "app/scene/argument/BossRushSceneArgument.h"
#include "app/scene/argument/ConfigSceneArgument.h"
#include "app/scene/argument/DictionaryTopSceneArgument.h"
#include "app/scene/argument/EventTopSceneArgument.h"
#include "app/scene/argument/ExchangeShopTopSceneArgument.h"
#include "app/scene/argument/ExpeditionSceneArgument.h"
#include "app/scene/argument/FollowFollowerSceneArgument.h"
#include "app/scene/argument/HelpSceneArgument.h"
#include "app/scene/argument/HungerTopSceneArgument.h"
#include "app/scene/argument/LoginBonusSceneArgument.h"
#include "app/scene/argument/MailBoxSceneArgument.h"
#include "app/scene/argument/MissionSceneArgument.h"
#include "app/scene/argument/MyPageMainSceneArgument.h"
#include "app/scene/argument/OrganizeSceneArgument.h"
#include "app/scene/argument/WarehouseSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "app/window/DialogManager.h"
#include "data/system/SystemModel.h"
#include "platform/Browser.h"
#include "scenes/ResumeQuest.h"
#include "scenes/home/CampaignWindow.h"
#include "scenes/home/HomeView.h"
#include "scenes/notices/NoticesWindow.h"

namespace ziz {

namespace {

/// Is heard only by its own window.
void OpenCampaigns()
{
    SoundUtility::KeepSilent();
    DialogManager::Open<CampaignWindow>().Forget();
}

/// A closed shop is heard only by the window that says so.
void OpenShop()
{
    if (SystemModel::Instance().isShopMaintenance)
        SoundUtility::KeepSilent();
    Ways::Shop(ShopTabType::Recommend);
}

void OpenBeginnerMissions()
{
    MissionSceneArgument argument;
    argument.missionType = MissionType::Beginner;
    Ways::To(std::move(argument));
}

}

void HomeView::BindWays()
{
    std::pair<Ref<Button>, void (*)()> const ways[] = {
        {profileButton->Object().Get<Button>(), &Ways::To<MyPageMainSceneArgument>},
        {helpButton, [] { SceneManager::OpenAbove<HelpSceneArgument>(); }},
        {configButton, &Ways::To<ConfigSceneArgument>},
        {loginBonusButton, [] { SceneManager::OpenAbove<LoginBonusSceneArgument>(); }},
        {beginnerMissionButton, &OpenBeginnerMissions},
        {campaignButton, &OpenCampaigns},
        {wikiButton, [] { OpenInBrowser(SystemModel::Instance().urls.strategy); }},
        {videoStreamingButton, [] { OpenInBrowser(SystemModel::Instance().urls.video); }},
        {questButton, [] { GoToQuests([] { Ways::Quests(QuestType::Main); }).Forget(); }},
        {formationButton, &Ways::To<OrganizeSceneArgument>},
        {hangerButton, &Ways::To<HungerTopSceneArgument>},
        {gachaButton, [] { Ways::Gacha(); }},
        {eventButton, &Ways::To<EventTopSceneArgument>},
        {expeditionButton, &Ways::To<ExpeditionSceneArgument>},
        {missionButton, &Ways::To<MissionSceneArgument>},
        {albumButton, &Ways::To<DictionaryTopSceneArgument>},
        {warehouseButton, &Ways::To<WarehouseSceneArgument>},
        {friendButton, &Ways::To<FollowFollowerSceneArgument>},
        {shopButton, &OpenShop},
        {exchangeButton, &Ways::To<ExchangeShopTopSceneArgument>},
        {informationButton, [] { DialogManager::Open<NoticesWindow>().Forget(); }},
        {mailBoxButton, &Ways::To<MailBoxSceneArgument>}};
    for (auto const& [button, open] : ways)
        button->onClick.Subscribe(*this, open);
    nextStageButton->onClick.Subscribe(*this, [this] {
        GoToQuests([id = Model().nextStage->id] { Ways::Stage(QuestType::Main, id, WayBack::Before); }).Forget();
    });
    bossRushButton->onClick.Subscribe(*this, [this] {
        BossRushSceneArgument argument;
        argument.bossRushId = Model().bossRush->id;
        argument.lastScore = -1;
        Ways::To(std::move(argument));
    });
}

}
