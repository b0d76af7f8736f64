#include "scenes/title/TitleScene.h"

#include "app/scene/SceneManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "scenes/home/HomeScene.h"

namespace ziz {

Task<> TitleScene::Prepare(bool)
{
    Object().GetOrAdd<Canvas>();
    auto& sky = Object().AddChild("sky").Add<Image>();
    sky.SetColor({0.08f, 0.11f, 0.2f, 1});
    sky.rect.FillParent();

    auto& title = Object().AddChild("title").Add<Text>();
    title.SetText("QEVARRO");
    title.SetFontSize(160);
    title.SetAlignment(TextAlign::Center, TextVertical::Middle);
    title.rect.SetAnchors({0, 0.5f}, {1, 0.9f});
    title.rect.SetOffsets({0, 0}, {0, 0});

    auto& start = Object().AddChild("start").Add<Button>();
    start.SetText("TOUCH SCREEN");
    start.rect.SetAnchors({0.5f, 0.2f});
    start.rect.SetSize({700, 130});
    start.onClick.Subscribe(*this, [] { SceneManager::Open<HomeSceneArgument>({}, true); });
    co_return;
}

}
