#include "app/scene/PlayStory.h"

#include "app/scene/SceneManager.h"
#include "master/quest/Story.h"

namespace ziz {

namespace {

bool IsMini(AdventureSceneArgument const& argument)
{
    auto const& input = argument.advInputData;
    int const id = input && input->scenarioId ? input->scenarioId : argument.storyMasterId;
    auto const* story = Master::StoryMaster::GetRecord(id);
    if (!story && input)
        story = Master::StoryMaster::First(&Master::StoryRecord::label, input->scenarioLabel);
    return story ? story->isMiniAdv : argument.advInitialData && argument.advInitialData->advType == Adventure::ADVType::MiniADV;
}

/// The shown screen stays as it is.
Task<> ShowOver(std::shared_ptr<AdventureSceneArgument> argument)
{
    auto& scenes = SceneManager::Instance();
    Modules::Scene::Argument const opened = std::move(argument);
    auto const instance = co_await scenes.Append(opened);
    if (!instance || !instance->Scene())
        throw std::runtime_error("the screen of stories did not open");
    try
    {
        co_await instance->Scene()->Prepare(false);
        instance->Scene()->Enter(false);
    }
    catch (...)
    {
        scenes.UnloadAppendScene(instance.Get());
        throw;
    }
}

}

Task<Adventure::ResultCode> PlayStory(AdventureSceneArgument argument, std::function<void()> started)
{
    using enum Adventure::ResultCode;
    Completion<Adventure::ResultCode> ended;
    auto const opened = std::make_shared<AdventureSceneArgument>(std::move(argument));
    opened->finishAdventureCallback = [=, told = opened->finishAdventureCallback](Adventure::ResultCode code) {
        if (told)
            told(code);
        if (code == Start && started)
            started();
        else if (code == Skip || code == End || code == Faild)
            ended.Set(code);
    };

    if (opened->fromScene && !IsMini(*opened))
        SceneManager::Instance().AppendTransition(opened);
    else
        co_await ShowOver(opened);
    co_return co_await ended;
}

}
