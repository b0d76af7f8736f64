#include "scenes/home/HomeScene.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/BackgroundRepeatSceneArgument.h"
#include "app/scene/argument/TitleSceneArgument.h"
#include "app/sound/Sounds.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/runtime/RuntimeData.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"

namespace ziz {

namespace {

Task<> OpenRepeat()
{
    co_await Until([] { return !SceneManager::Instance().IsTransition(); });
    BackgroundRepeatSceneArgument argument;
    argument.fromScene = Scenes::Home;
    argument.bgmMasterId = Sounds::Bgm_TacticsStory;
    SceneManager::Open(std::move(argument));
}

}

/// It is loaded in advance, when there is no player yet.
Task<> HomeScene::Prepare(bool)
{
    if (!view)
    {
        Object().GetOrAdd<Canvas>();
        view = LoadTemplate<HomeView>("home/Home", Object());
        BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::LastResort, [] {
            SceneManager::Instance().ClearTransitionHistory();
            SceneManager::Open<TitleSceneArgument>({}, true);
            return true;
        });
    }
    view->Prepare();
    Argument().displayTips = false;
    co_return;
}

void HomeScene::Enter(bool)
{
    auto const* runtime = RuntimeData::Instance();
    if (runtime && runtime->backgroundRepeatData.state >= data::rt::BackgroundRepeatState::RepeatStart)
        OpenRepeat().EndWith(Token()).Forget();
}

}
