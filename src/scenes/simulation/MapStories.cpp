#include "scenes/simulation/MapStories.h"

#include "data/quest/LastStage.h"
#include "data/quest/SimulationMap.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

Task<> PlayMapStories(Scenes shown, SimulationAdvCondition condition, int param1)
{
    auto const map = RuntimeData::Instance()->simulationData.map;
    auto const stage = data::rt::LastStage::Get();
    if (!map || !stage || !stage->TellsStories(map->firstTimeClear))
        co_return;
    for (auto* story : map->StoriesFor(condition, param1))
    {
        story->isPlayed = true;
        AdventureSceneArgument argument;
        argument.fromScene = shown;
        argument.scenarioType = Adventure::ScenarioType::Simulation;
        argument.storyMasterId = story->master.storyId;
        argument.advInitialData.emplace();
        argument.advInitialData->callType = Adventure::ADVCallType::Simulation;
        argument.advInputData.emplace();
        argument.advInputData->scenarioId = story->master.storyId;
        co_await PlayStory(std::move(argument));
    }
}

}
