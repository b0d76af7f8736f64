#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "scenes/home/HomeView.h"

namespace ziz {

class HomeScene : public SceneBase<HomeSceneArgument, HomeViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;

private:
    void MakeView();

    Ref<HomeView> view;
};

}
