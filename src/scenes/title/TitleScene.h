#pragma once

#include "app/scene/SceneBase.h"
#include "platform/ui/Button.h"

namespace ziz {

struct TitleSceneArgument : SceneArgumentOf<Scenes::Title>
{
    bool reboot = false;
};

class TitleScene : public SceneBase<TitleSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    void MakeView();
    Task<> Start();

    Ref<Button> startButton;
};

}
