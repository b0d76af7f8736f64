#include "scenes/home/HomeScene.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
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
#include "app/scene/argument/MailBoxSceneArgument.h"
#include "app/scene/argument/MissionSceneArgument.h"
#include "app/scene/argument/MyPageMainSceneArgument.h"
#include "app/scene/argument/OrganizeSceneArgument.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/scene/argument/ShopSceneArgument.h"
#include "app/scene/argument/TitleSceneArgument.h"
#include "app/scene/argument/WarehouseSceneArgument.h"
#include "app/window/WindowUtility.h"
#include "data/runtime/RuntimeData.h"
#include "platform/content/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"

namespace ziz {

namespace {

struct Entry
{
    std::string_view name;
    void (*open)();
};

template <class TArgument>
void Open()
{
    SceneManager::Open<TArgument>({}, true);
}

constexpr Entry entries[] = {
    {"albumButton", &Open<DictionaryTopSceneArgument>},
    {"bossRushButton", &Open<BossRushSceneArgument>},
    {"configButton", &Open<ConfigSceneArgument>},
    {"eventButton", &Open<EventTopSceneArgument>},
    {"exchangeButton", &Open<ExchangeShopTopSceneArgument>},
    {"expeditionButton", &Open<ExpeditionSceneArgument>},
    {"formationButton", &Open<OrganizeSceneArgument>},
    {"friendButton", &Open<FollowFollowerSceneArgument>},
    {"gachaButton", &Open<GachaSceneArgument>},
    {"hangerButton", &Open<HungerTopSceneArgument>},
    {"helpButton", [] { SceneManager::OpenAbove<HelpSceneArgument>(); }},
    {"mailBoxButton", &Open<MailBoxSceneArgument>},
    {"missionButton", &Open<MissionSceneArgument>},
    {"profileButton", &Open<MyPageMainSceneArgument>},
    {"questButton", &Open<QuestTopSceneArgument>},
    {"shopButton", &Open<ShopSceneArgument>},
    {"warehouseButton", &Open<WarehouseSceneArgument>}};

void ShowPlayer(SceneObject const& view)
{
    auto const* data = RuntimeData::Instance();
    if (!data)
        return;
    auto const& status = data->userStatus;
    view.FindDeep("charaName")->Get<Text>()->SetText(status->playerName);
    view.FindDeep("charaLv")->GetInChildren<Text>(true)->SetText(std::to_string(status.playerLevel()));
    auto const share = float(status.playerExpLevel()) / float(std::max(status.playerExpNextLevel(), 1));
    view.FindDeep("lvGauge")->Find("fill")->Get<Image>()->SetFillAmount(share);
}

}

Task<> HomeScene::Prepare(bool)
{
    Object().GetOrAdd<Canvas>();
    auto& view = LoadTemplate("home/Home", Object());
    ShowPlayer(view);
    for (auto const& [name, open] : entries)
        view.FindDeep(name)->Get<Button>()->onClick.Subscribe(*this, open);
    for (auto name : {"beginnerMissionButton", "campaignButton", "informationButton", "loginBonusButton", "menuBtn", "menuButton",
                      "nextStageButton", "videoStreamingButton", "wikiButton"})
        view.FindDeep(name)->Get<Button>()->onClick.Subscribe(*this, [] { WindowUtility::Show(Notice::OmitItem).Forget(); });

    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::LastResort, [] {
        SceneManager::Instance().ClearTransitionHistory();
        SceneManager::Open<TitleSceneArgument>({}, true);
        return true;
    });
    co_return;
}

}
