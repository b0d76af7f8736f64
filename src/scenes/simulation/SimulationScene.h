#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/SimulationSceneArgument.h"
#include "scenes/simulation/SimulationView.h"

namespace ziz {

class SimulationScene : public SceneBase<SimulationSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    /// Also after a story or a shop over the map, which then goes on.
    void Enter(bool isSceneBack) override;

private:
    Ref<SimulationView> view;
};

}
