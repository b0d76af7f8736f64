#pragma once

#include "app/scene/SceneBase.h"

namespace ziz {

struct HomeSceneArgument : SceneArgumentOf<Scenes::Home>
{
};

class HomeScene : public SceneBase<HomeSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
