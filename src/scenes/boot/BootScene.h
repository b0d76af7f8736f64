// The first thing the player sees, while the program makes itself ready.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/BootSceneArgument.h"
#include "scenes/boot/BootView.h"

namespace ziz {

class BootScene : public SceneBase<BootSceneArgument>
{
public:
    /// Shows the developers' menu before the splash.
    static inline bool isDisplayBootMenu = false;

    BootScene();
    Task<> Initialize() override;
    void Enter(bool isSceneBack) override;

private:
    Task<> ShowSplash();

    Ref<BootView> view;
};

}
