// What every change of screens looks like.
#pragma once

#include "framework/scene/SceneManager.h"

namespace ziz {

class GameSceneHooks : public Modules::Scene::SceneHooks
{
public:
    Task<> TransitionStart(Modules::Scene::Argument argument, bool isSceneBack) override;
    Task<> TransitionFinish(Modules::Scene::Argument argument, bool isSceneBack) override;
    void SceneChanged(Scenes shown) override;
    void SceneMissing(Scenes scene) override;

private:
    Modules::Scene::Argument target;
    bool wasOnTitle = false;
};

}
