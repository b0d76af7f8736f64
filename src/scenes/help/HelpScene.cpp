#include "scenes/help/HelpScene.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"

namespace ziz {

Task<> HelpScene::Prepare(bool)
{
    Model().LoadPages(Argument().helpId);
    Object().GetOrAdd<Canvas>();
    auto& view = LoadTemplate<HelpView>("help/Help", Object());
    view.onClose.Subscribe(*this, [this] {
        auto& scenes = SceneManager::Instance();
        scenes.UnloadTransition(scenes.Current()->Identifier(), Object());
    });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::AboveWindows, [&view] {
        view.onClose.Send();
        return true;
    });
    view.Prepare();
    co_return;
}

void HelpScene::OnDestroy()
{
    if (Argument().endCallback)
        Argument().endCallback();
}

}
