#pragma once

#include "app/scene/SceneBase.h"

namespace ziz {

struct TitleSceneArgument : SceneArgumentOf<Scenes::Title>
{
    bool reboot = false;
};

class TitleScene : public SceneBase<TitleSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
