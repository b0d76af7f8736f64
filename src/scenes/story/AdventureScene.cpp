#include "scenes/story/AdventureScene.h"

#include "app/CanvasOrder.h"
#include "app/backkey/BackKeyManager.h"
#include "app/scene/PlayStory.h"
#include "app/scene/SceneManager.h"
#include "data/local/UserOutgameData.h"
#include "data/quest/StoryData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "framework/CrashReportManager.h"
#include "framework/assets/ExternalResources.h"
#include "framework/store/LocalDataModel.h"
#include "master/quest/Story.h"
#include "platform/Clock.h"
#include "platform/ui/Canvas.h"
#include "platform/world/PropertyBlock.h"
#include "scenes/story/FullStory.h"
#include "scenes/story/TalkStory.h"

namespace ziz {

using namespace Modules::Story;

namespace {

constexpr float CallSeconds = 2.5f, IntroCallSeconds = 1.25f;

std::string PlayerName()
{
    auto* runtime = RuntimeData::Instance();
    return runtime ? runtime->userStatus->playerName : "---";
}

/// New ones come without a new program. What newcomers are told came with it, as nothing has been downloaded by then.
Task<std::shared_ptr<Script const>> LoadStory(std::string label)
{
    auto const path = fmt::format("Contents/Stories/{}.txt", label);
    std::shared_ptr<Script const> latest;
    if (ExternalResources::ExistAsset(path))
        latest = co_await ExternalResources::LoadAsset<Script>(path);
    co_return latest ? latest : Script::Load(label);
}

}

Task<> AdventureScene::Prepare(bool)
{
    story = FindStory(Argument());
    if (story.label.empty())
        LogError("シナリオラベルが空です");
    else
        script = co_await LoadStory(story.label);
    if (IsLesson())
        Log("StartADV {}", story.label);

    auto& canvas = Object().GetOrAdd<Canvas>();
    canvas.sortingOrder = story.isMiniAdv && IsLesson() ? CanvasOrder::Lessons : CanvasOrder::Story;
    if (story.isMiniAdv)
        view = &LoadTemplate<TalkStory>("story/Talk", Object());
    else
        view = &LoadTemplate<FullStory>("story/Story", Object());
    ListenToBackKey();

    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
}

bool AdventureScene::IsLesson() const
{
    auto const& initial = Argument().advInitialData;
    return initial && initial->callType == Adventure::ADVCallType::Tutorial;
}

bool AdventureScene::TurnsItself() const
{
    if (!story.isMiniAdv)
        return LocalDataModel::Get<LocalData::UserOutgameData>()->GetAdvAutoBrPageFlag();
    auto const& initial = Argument().advInitialData;
    return !IsLesson() && !(initial && initial->gameStop);
}

bool AdventureScene::IsOverBattle() const
{
    auto const& initial = Argument().advInitialData;
    return initial && initial->callType == Adventure::ADVCallType::Action;
}

/// Only battles go on meanwhile, where the stage wants it so.
bool AdventureScene::IsHolding() const { return !IsOverBattle() || Argument().advInitialData->gameStop; }

void AdventureScene::ListenToBackKey()
{
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::AboveWindows, [this] {
        if (DialogManager::Instance().DialogExists())
            return false;
        Log("ADV中");
        view->PressSkip();
        return true;
    });
}

/// For what moves in stories, also while the game's time stands still.
void AdventureScene::OnUpdate()
{
    auto const& clock = GetClock();
    float const time = float(clock.timeScale > 0 ? clock.time : clock.unscaledTime);
    PropertyBlock::Global().Set("_GlobalTime", Color(time / 20, time, time * 2, time * 3));
}

void AdventureScene::Enter(bool)
{
    Play().Forget();
}

/// Whoever opened the story is told of its end, whatever happens to it, once the screen below is back: he may open the next one.
Task<> AdventureScene::Play()
{
    auto finish = Argument().finishAdventureCallback;
    if (!finish)
        finish = [](Adventure::ResultCode) {};

    auto result = Adventure::ResultCode::Faild;
    try
    {
        result = co_await Read(finish);
    }
    catch (Cancelled const&)
    {
    }
    catch (...)
    {
        LogException(std::current_exception(), "a story");
    }
    Log("Scenario {}", result == Adventure::ResultCode::Faild ? "Faild" : "Complete");

    auto const untilCalm = [] { return !SceneManager::Instance().IsTransition(); };
    co_await Until(untilCalm);
    if (IsAlive())
        Unload(result == Adventure::ResultCode::Faild);
    co_await Until(untilCalm);
    finish(result);
}

/// For the archive of stories, and for reports of what goes wrong.
void AdventureScene::RecordPlay() const
{
    if (story.id <= 0 || TutorialManager::Instance().IsIntroBattle())
        return;
    CrashReportManager::AddGlobalMetadata(Section::App, "lastStoryId", fmt::to_string(story.id));
    if (auto* runtime = RuntimeData::Instance())
        runtime->storyData.RecordPlay(story.id);
}

void AdventureScene::SetParameters(Player& player) const
{
    auto const& input = Argument().advInputData;
    if (!input)
        return;
    player.parameters["QveCharacterName"] = input->templateCharacterLabel;
    for (size_t i = 0; i < input->templateParameters.size(); ++i)
        player.parameters[fmt::format("ZizTemplatePram{:02}", i + 1)] = input->templateParameters[i];
}

/// Somebody calls before the first words, unless they belong to a lesson.
Task<> AdventureScene::Begin(TalkStory& talk)
{
    if (!IsHolding())
        talk.LetTouchesThrough();
    if (IsOverBattle())
        talk.MoveBelowBattleButtons();
    float const callSeconds = TutorialManager::Instance().IsIntroBattle() ? IntroCallSeconds : CallSeconds;
    if (!IsLesson())
        co_await talk.Call(callSeconds);
    if (IsHolding() && !talk.IsSkipped())
        talk.Darken(Argument().advInputData.value_or(Adventure::InputData()).backAlpha);
}

Task<Adventure::ResultCode> AdventureScene::Read(std::function<void(Adventure::ResultCode)> tell)
{
    bool const isKnown = Argument().scenarioType != Adventure::ScenarioType::None;
    if (!isKnown)
        LogError("未定義のScenarioType: None");
    if (!script || !isKnown)
        co_return Adventure::ResultCode::Faild;

    tell(Adventure::ResultCode::Start);
    view->onPause.Subscribe(*this, [tell] { tell(Adventure::ResultCode::Pause); });

    RecordPlay();
    view->summary = script->summary;
    view->SetAuto(TurnsItself());
    view->SetMessageSpeed(Argument().advInputData.value_or(Adventure::InputData()).messageSpeed);
    view->onAuto.Subscribe(*this, [](bool isOn) { LocalDataModel::Get<LocalData::UserOutgameData>()->SetAdvAutoBrPageFlag(isOn); });
    if (auto* talk = dynamic_cast<TalkStory*>(view.Get()))
        co_await Begin(*talk);

    Player player(script);
    SetParameters(player);
    auto const music = player.onStep.Subscribe([&](Modules::Story::Step const& step) {
        player.parameters["PlayerName"] = PlayerName();  // it may have been changed in a pause
        if (step.kind == StepKind::Music)
            tell(Adventure::ResultCode::PlayBGM);
    });
    co_await view->Read(player);
    co_return Adventure::ResultCode::End;
}

/// A few words ran over a screen that never left.
void AdventureScene::Unload(bool isError)
{
    auto& scenes = SceneManager::Instance();
    auto const& from = Argument().fromScene;
    if (from && isError)
        scenes.ForceUnloadTransition(*from, scenes.FindAppendSceneInstance(Object()));
    else if (from && !story.isMiniAdv)
        scenes.UnloadTransition(*from, Object());
    else
        scenes.UnloadAppendScene(scenes.FindAppendSceneInstance(Object()));
}

}
