#include "framework/application/EngineConsole.h"
#include "framework/scene/TransitionRun.h"
#include "utility/Scenes.h"

namespace Modules::Scene {

void SceneHooks::SceneMissing(Scenes scene)
{
    LogError("{} is not registered", ScenePath(scene));
}

SceneManager::SceneManager(std::unique_ptr<SceneHooks> hooks, std::vector<DuplicatedSettings> uniqueComponents)
    : hooks(std::move(hooks)), uniques(std::move(uniqueComponents)), loader(Make<SceneLoader>(uniques, CacheSize))
{
    loader->onUnloadSceneComplete.Subscribe(*this, [this](SceneInstance& instance) {
        if (std::erase_if(appended, [&](auto const& one) { return one.Get() == &instance; }))
            EngineConsole::Event(LogType::Warning, "Scene", "[Unload Warning] {} is force release.", ToString(instance.Identifier()));
    });
}

Task<> Tolerate(Task<> step, std::string what)
{
    try
    {
        co_await std::move(step);
    }
    catch (Cancelled const&)
    {
        throw;
    }
    catch (...)
    {
        LogException(std::current_exception(), what);
    }
}

void SceneManager::Start(Task<> (SceneManager::*core)(Run&), Run run)
{
    if (isUncovering)
    {
        next = [this, core, run] { Start(core, run); };
        return;
    }
    if (std::exchange(isTransition, true))
        return LogWarning("{} must wait: another transition runs", ToString(run.argument ? run.argument->Identifier().value_or(Scenes()) : run.target));
    run.token = transition.Token();
    Guard(core, std::move(run)).Forget();
}

/// However a transition ends, the next one can start and the player sees a screen. Whoever cancels one opens another.
Task<> SceneManager::Guard(Task<> (SceneManager::*core)(Run&), Run run)
{
    run.shownBefore = run.currentBefore = current;
    run.argumentBefore = currentArgument;
    run.historyBefore = history;
    try
    {
        co_await (this->*core)(run);
    }
    catch (Cancelled const&)
    {
    }
    catch (...)
    {
        LogException(std::current_exception(), "scene transition");
    }

    if (run.isCovered && !run.isEntered && !run.token.IsCancelled())
        co_await Recover(run);
    if (run.token.IsCancelled())
    {
        bool const isWanted = run.opened && run.opened->Identifier() == transitionTarget;  // by the next one
        if (!isWanted)
            UnloadAppendScene(run.opened.Get());
        co_return;
    }
    isTransition = isUncovering = false;
    transitionTarget.reset();
    if (auto const start = std::exchange(next, nullptr))
        start();
}

Task<> SceneManager::Recover(Run& run)
{
    current = run.currentBefore;
    loader->current = current;
    currentArgument = run.argumentBefore;
    history = run.historyBefore;
    UnloadAppendScene(run.opened.Get());

    isUncovering = true;
    auto shown = run.shownBefore;
    auto scene = [&] { return shown ? shown->Scene() : nullptr; };
    if (shown)
        shown->Enable();
    if (scene())
        co_await Tolerate(scene()->OnTransition(), "OnTransition");
    if (run.token.IsCancelled())
        co_return;
    co_await Tolerate(hooks->TransitionFinish(currentArgument, false), "TransitionFinish");
    if (scene() && !run.token.IsCancelled())
        scene()->Enter(false);
}

Task<> SceneManager::RegisterBootScene(Scenes scene)
{
    if (current)
        co_return;

    auto instance = loader->OpenAtOnce(scene);
    auto* boot = instance->Scene();
    if (!boot)
    {
        LogError("Current scene not found.");
        co_return;
    }
    current = instance;
    loader->current = instance;
    auto argument = boot->CreateArgument();
    boot->SetArgument(argument);
    co_await hooks->RegisterCurrentScene(*instance);
    boot->isLaunchScene = true;
    history.push_back(argument);

    co_await TellSceneEvents(*instance, &ISceneEvent::OnLoadScene);
    co_await boot->Initialize();
    onPrepare.Send(*instance);
    co_await boot->Prepare(false);
    onPrepareComplete.Send(*instance);
    onEnter.Send(*instance);
    boot->Enter(false);
    onEnterComplete.Send(*instance);
    PreLoadScene(argument->PreLoadScenes()).Forget();
}

bool SceneManager::Exists(Argument const& argument)
{
    auto scene = argument ? argument->Identifier() : std::nullopt;
    bool exists = !scene || IsRegistered(*scene);
    if (!exists)
        hooks->SceneMissing(*scene);
    return exists;
}

void SceneManager::Transition(Argument argument, bool registerHistory, SceneLoadMode mode)
{
    if (!Exists(argument))
        return;
    Start(&SceneManager::TransitionCore, {.argument = std::move(argument), .mode = mode, .registerHistory = registerHistory});
}

void SceneManager::TransitionBack()
{
    if (transitionTarget || history.size() < 2)
        return;
    if (isTransition)
        TransitionCancel();  // a screen may go back while it is being entered
    auto place = history.end() - 2;
    Start(&SceneManager::TransitionCore, {.argument = *place, .isSceneBack = true});
}

void SceneManager::Reload()
{
    Start(&SceneManager::TransitionCore, {.argument = currentArgument ? currentArgument : history.empty() ? nullptr : history.back()});
}

void SceneManager::TransitionCancel()
{
    auto cancelled = std::exchange(transition, CancelSource());
    isTransition = isUncovering = false;
    next = nullptr;
    transitionTarget.reset();
    cancelled.Cancel();
}

void SceneManager::ClearTransitionHistory()
{
    if (history.size() > 1)
        history.erase(history.begin(), history.end() - 1);
}

void SceneManager::UnloadScene(Scenes scene)
{
    if (current && current->Identifier() == scene)
        throw std::invalid_argument("The current scene can not be unloaded");
    loader->Unload(loader->Find(scene)).Forget();
}

}
