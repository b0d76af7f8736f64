#include "scenes/boot/BootScene.h"

#include "app/scene/SceneManager.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Text.h"
#include "scenes/title/TitleScene.h"

namespace ziz {

BootScene::BootScene()
{
    Object().Add<Canvas>();
    auto& logo = Object().AddChild("logo").Add<Text>();
    logo.SetText("QEVARRO");
    logo.SetFontSize(96);
    logo.SetAlignment(TextAlign::Center, TextVertical::Middle);
    logo.rect.FillParent();
}

void BootScene::Enter(bool)
{
    [](CancelToken token) -> Task<> {
        co_await RealSeconds(0.5, token);
        SceneManager::Open<TitleSceneArgument>();
    }(Token()).Forget();
}

}
