// The first thing the player sees, while the program makes itself ready.
#pragma once

#include "app/scene/SceneBase.h"

namespace ziz {

struct BootSceneArgument : SceneArgumentOf<Scenes::Boot>
{
};

class BootScene : public SceneBase<BootSceneArgument>
{
public:
    BootScene();
    void Enter(bool isSceneBack) override;
};

}
