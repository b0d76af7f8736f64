// The first thing the player sees, while the program makes itself ready.
#pragma once

#include "app/scene/SceneBase.h"

namespace ziz {

struct BootSceneArgument : SceneArgumentOf<Scenes::Boot>
{
    BootSceneArgument() { displayLetterBox = false; }
    std::vector<Scenes> PreLoadScenes() const override { return {Scenes::Title}; }
};

class BootScene : public SceneBase<BootSceneArgument>
{
public:
    BootScene();
    Task<> Initialize() override;
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;

private:
    Task<> ShowLogo();
    void OpenTitle();
};

}
