#include "scenes/simulation/SimulationScene.h"

#include "api/LoginSequence.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/SimulationMap.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "platform/content/Template.h"

namespace ziz {

Task<> SimulationScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    if (std::exchange(Argument().requireUserLogin, false))
        co_await LoginSequence::UserLogin();

    data::rt::OrganizeInfo::CheckSortie();
    auto const stage = data::rt::LastStage::Get();
    auto const map = stage ? RuntimeData::Instance()->simulationData.GetSimulationMap(stage->master.simulationId) : nullptr;
    if (!map)
        co_return LogError("No quest with a map is running.");

    view = LoadTemplate<SimulationView>("simulation/Map", Object());
    view->Prepare(*stage, map, Argument().isFromBattle);
}

void SimulationScene::Enter(bool)
{
    if (view)
        view->Enter();
    else
        SceneManager::Open<HomeSceneArgument>();
}

}
