#include "app/scene/PlayStory.h"

#include "app/scene/SceneManager.h"
#include "master/quest/Story.h"

namespace ziz {

Master::StoryRecord FindStory(AdventureSceneArgument const& argument)
{
    auto const& input = argument.advInputData;
    int const id = input && input->scenarioId > 0 ? input->scenarioId : argument.storyMasterId;
    if (auto const* known = Master::StoryMaster::GetRecord(id))
        return *known;
    std::string_view label = input ? std::string_view(input->scenarioLabel) : "";
    if (label.starts_with('*'))
        label.remove_prefix(1);
    if (auto const* known = Master::StoryMaster::First(&Master::StoryRecord::label, label))
        return *known;
    return {.label = std::string(label), .isMiniAdv = argument.advInitialData && argument.advInitialData->advType == Adventure::ADVType::MiniADV};
}

namespace {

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

    if (opened->fromScene && !FindStory(*opened).isMiniAdv)
        SceneManager::Instance().AppendTransition(opened);
    else
        co_await ShowOver(opened);
    co_return co_await ended;
}

}
