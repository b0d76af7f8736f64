#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/HomeSceneArgument.h"

namespace ziz {

class HomeScene : public SceneBase<HomeSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
