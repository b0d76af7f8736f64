#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "scenes/home/HomeView.h"

namespace ziz {

class HomeScene : public SceneBase<HomeSceneArgument, HomeViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    /// Leads on to a quest that is being repeated in the background.
    void Enter(bool isSceneBack) override;

private:
    Ref<HomeView> view;
};

}
