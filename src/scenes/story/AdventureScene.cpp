#include "scenes/story/AdventureScene.h"

#include "app/scene/SceneManager.h"
#include "platform/Wait.h"

namespace ziz {

void AdventureScene::Enter(bool)
{
    Play().EndWith(Token()).Forget();
}

Task<> AdventureScene::Play()
{
    auto finish = Argument().finishAdventureCallback;
    if (!finish)
        finish = [](Adventure::ResultCode) {};

    finish(Adventure::ResultCode::Start);
    co_await Until([] { return !SceneManager::Instance().IsTransition(); });
    Unload();
    finish(Adventure::ResultCode::End);
}

/// A few words ran over a screen that never left.
void AdventureScene::Unload()
{
    auto& scenes = SceneManager::Instance();
    auto const& argument = Argument();
    bool isMini = argument.advInitialData && argument.advInitialData->advType == Adventure::ADVType::MiniADV;
    if (argument.fromScene && !isMini)
        scenes.UnloadTransition(*argument.fromScene, Object());
    else
        scenes.UnloadAppendScene(scenes.FindAppendSceneInstance(Object()));
}

}
