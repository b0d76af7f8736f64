#include "scenes/home/HomeScene.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/LayoutGroups.h"
#include "platform/ui/ScrollRect.h"
#include "scenes/help/HelpScene.h"
#include "scenes/title/TitleScene.h"

namespace ziz {

namespace {

void Choose(std::string_view entry, Text& greeting)
{
    if (entry == "ヘルプ")
        SceneManager::Instance().AppendTransition(std::make_shared<HelpSceneArgument>());
    else
        greeting.SetText(fmt::format("{}はまだ準備中です。", entry));
}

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
    for (auto name : {"出撃", "格納庫", "編成", "召集", "ショップ", "ミッション", "プレゼント", "フレンド", "図鑑", "設定", "ヘルプ", "お知らせ"})
    {
        auto& entry = list.Content().AddChild(name).Add<Button>();
        entry.SetText(name);
        entry.onClick.Subscribe(*this, [&greeting, name] { Choose(name, greeting); });
    }

    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::LastResort, [] {
        SceneManager::Instance().ClearTransitionHistory();
        SceneManager::Open<TitleSceneArgument>({}, true);
        return true;
    });
    co_return;
}

}
