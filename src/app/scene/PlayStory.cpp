#include "app/scene/PlayStory.h"

#include "app/scene/SceneManager.h"
#include "app/scene/UntilCalm.h"
#include "framework/application/BlockInput.h"
#include "master/quest/Story.h"
#include "platform/Log.h"

namespace ziz {

Master::StoryRecord FindStory(AdventureSceneArgument const& argument)
{
    auto const& input = argument.advInputData;
    int const id = input && input->scenarioId > 0 ? input->scenarioId : argument.storyMasterId;
    if (auto const* known = Master::StoryMaster::GetRecord(id))
        return *known;
    if (id > 0)
        LogWarning("ID : {} のストーリーマスタは存在しません。", id);
    std::string_view label = input ? std::string_view(input->scenarioLabel) : "";
    if (label.starts_with('*'))
        label.remove_prefix(1);
    if (auto const* known = Master::StoryMaster::First(&Master::StoryRecord::label, label))
        return *known;
    return {.label = std::string(label), .isMiniAdv = argument.advInitialData && argument.advInitialData->advType == Adventure::ADVType::MiniADV};
}

namespace {

/// The shown screen stays as it is.
Task<> ShowOver(Modules::Scene::Argument opened)
{
    auto& scenes = SceneManager::Instance();
    auto const instance = co_await scenes.Append(opened);
    if (!instance || !instance->Scene())
        throw std::runtime_error("the screen of stories did not open");
    try
    {
        co_await instance->Scene()->Prepare(false).EndWith(instance->Scene()->Token());
        instance->Scene()->Enter(false);
    }
    catch (...)
    {
        scenes.UnloadAppendScene(instance.Get());
        throw;
    }
}

/// Goes with the story's screen, also if that never comes to be seen: whoever waits for the story goes on.
struct Ending
{
    ~Ending() { result.Set(Adventure::ResultCode::Faild); }

    Completion<Adventure::ResultCode> result;
};

}

Task<Adventure::ResultCode> PlayStory(AdventureSceneArgument argument, std::function<void()> started)
{
    using enum Adventure::ResultCode;
    Completion<Adventure::ResultCode> ended;
    auto opened = std::make_shared<AdventureSceneArgument>(std::move(argument));
    opened->finishAdventureCallback = [=, told = opened->finishAdventureCallback, ending = std::make_shared<Ending>(ended)](auto code) {
        if (told)
            told(code);
        if (code == Start && started)
            started();
        else if (code == Skip || code == End || code == Faild)
            ending->result.Set(code);
    };

    bool const takesTheScreen = opened->fromScene && !FindStory(*opened).isMiniAdv;
    if (takesTheScreen)
    {
        co_await UntilCalm();
        SceneManager::Instance().AppendTransition(std::move(opened));
    }
    else
        co_await ShowOver(std::move(opened));
    auto const how = co_await ended;
    co_await NextFrame();  // its screen may just be going
    co_return how;
}

Task<> TellLesson(std::string label)
{
    AdventureSceneArgument argument;
    argument.advInitialData.emplace().callType = Adventure::ADVCallType::Tutorial;
    argument.advInputData.emplace().scenarioLabel = label;
    auto const untilTold = std::make_shared<Modules::BlockInput>();
    try
    {
        auto const story = PlayStory(std::move(argument), [untilTold] { untilTold->Dispose(); });
        co_await story;
    }
    catch (Cancelled const&)
    {
        throw;
    }
    catch (...)
    {
        LogException(std::current_exception(), "the lesson " + label);
    }
    untilTold->Dispose();
}

}
