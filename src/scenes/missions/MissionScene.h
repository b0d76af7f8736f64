// What the player is to do, day by day and once, and what he gets for it.
#pragma once

#include "app/scene/SceneBase.h"
#include "scenes/missions/MissionView.h"

namespace ziz {

class MissionScene : public SceneBase<MissionSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    void GoBack();

    Ref<MissionView> view;
};

}
