#include "scenes/home/HomeScene.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/ConfigSceneArgument.h"
#include "app/scene/argument/DictionaryTopSceneArgument.h"
#include "app/scene/argument/FollowFollowerSceneArgument.h"
#include "app/scene/argument/GachaSceneArgument.h"
#include "app/scene/argument/HelpSceneArgument.h"
#include "app/scene/argument/HungerTopSceneArgument.h"
#include "app/scene/argument/MailBoxSceneArgument.h"
#include "app/scene/argument/MissionSceneArgument.h"
#include "app/scene/argument/OrganizeSceneArgument.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/scene/argument/ShopSceneArgument.h"
#include "app/scene/argument/TitleSceneArgument.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/LayoutGroups.h"
#include "platform/ui/ScrollRect.h"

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
    {"出撃", &Open<QuestTopSceneArgument>},
    {"格納庫", &Open<HungerTopSceneArgument>},
    {"編成", &Open<OrganizeSceneArgument>},
    {"召集", &Open<GachaSceneArgument>},
    {"ショップ", &Open<ShopSceneArgument>},
    {"ミッション", &Open<MissionSceneArgument>},
    {"プレゼント", &Open<MailBoxSceneArgument>},
    {"フレンド", &Open<FollowFollowerSceneArgument>},
    {"図鑑", &Open<DictionaryTopSceneArgument>},
    {"設定", &Open<ConfigSceneArgument>},
    {"ヘルプ", [] { SceneManager::OpenAbove<HelpSceneArgument>(); }}};

}

Task<> HomeScene::Prepare(bool)
{
    Object().GetOrAdd<Canvas>();
    auto& wall = Object().AddChild("wall").Add<Image>();
    wall.SetColor({0.13f, 0.16f, 0.22f, 1});
    wall.rect.FillParent();

    auto& greeting = Object().AddChild("greeting").Add<Text>();
    greeting.SetText("出撃準備はいいですか、隊長？");
    greeting.SetFontSize(56);
    greeting.rect.SetAnchors({0, 1}, {1, 1});
    greeting.rect.SetOffsets({80, -160}, {-80, -40});

    auto& list = Object().AddChild("menu").Add<ScrollRect>();
    list.horizontal = false;
    list.rect.SetAnchors({0, 0}, {0.45f, 1});
    list.rect.SetOffsets({80, 60}, {0, -200});
    for (auto const& [name, open] : entries)
    {
        auto& entry = list.Content().AddChild(std::string(name)).Add<Button>();
        entry.SetText(std::string(name));
        entry.onClick.Subscribe(*this, open);
    }

    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::LastResort, [] {
        SceneManager::Instance().ClearTransitionHistory();
        SceneManager::Open<TitleSceneArgument>({}, true);
        return true;
    });
    co_return;
}

}
