// The ordinary transition: the shown scene is replaced by another one.
#include "framework/application/EngineConsole.h"
#include "framework/scene/TransitionRun.h"
#include "utility/Scenes.h"

namespace Modules::Scene {

Task<> SceneManager::TransitionCore(Run& run)
{
    if (!run.argument || !run.argument->Identifier())
        co_return;
    bool mayGo = run.mode != SceneLoadMode::Additive || co_await HandleTransitionFromLoadedScenes();
    if (!mayGo)
        co_return;

    run.token.ThrowIfCancelled();

    preload.Cancel();
    transitionTarget = run.argument->Identifier();
    auto previous = current;
    run.time.Begin(TimeDiagnostics::Total);
    run.isCovered = true;
    co_await Tolerate(hooks->TransitionStart(run.argument, run.isSceneBack), "TransitionStart");
    run.token.ThrowIfCancelled();

    co_await LeaveCurrent(run);
    co_await UnloadOthers(run);
    auto target = co_await LoadTarget(run);
    if (!target)
        throw std::runtime_error(fmt::format("{} could not be opened", ToString(*run.argument->Identifier())));

    target->Scene()->SetArgument(run.argument);
    std::erase(appended, target);
    current = target;
    loader->current = target;
    left = target.Get();  // until it is prepared, it has nothing to leave
    Remember(run);
    co_await NextFrame(run.token);
    run.time.Finish(TimeDiagnostics::Load);
    co_await Show(run, previous);
}

/// The new argument takes the place of the last one, unless the way back shall lead there. No screen's way back leads to itself.
void SceneManager::Remember(Run const& run)
{
    currentArgument = run.argument;
    auto const below = history.size() > 1 ? history.end() - 2 : history.end();
    if (run.isSceneBack && below != history.end() && *below == run.argument)
        history.erase(below);
    if (!run.registerHistory && !history.empty())
        history.pop_back();
    if (!run.registerHistory && !run.isSceneBack && !history.empty() && history.back()->Identifier() == run.argument->Identifier())
        history.pop_back();
    history.push_back(run.argument);
}

Task<> SceneManager::LeaveCurrent(Run& run)
{
    auto leaving = current;
    if (!leaving || left == leaving.Get())
        co_return;
    left = leaving.Get();
    run.time.Begin(TimeDiagnostics::Leave);
    onLeave.Send(*leaving);
    if (auto* scene = leaving->Scene())
        co_await Tolerate(scene->Leave(), "Leave");
    run.token.ThrowIfCancelled();
    onLeaveComplete.Send(*leaving);
    leaving->Disable();
    run.time.Finish(TimeDiagnostics::Leave);
}

/// Keeps the target, the previous scene, the cached ones and those that the new argument wants in advance.
Task<> SceneManager::UnloadOthers(Run& run)
{
    auto wanted = run.argument->PreLoadScenes();
    auto isNeeded = [&](SceneInstance const& instance) {
        return instance.Scene()
            && (instance.Identifier() == transitionTarget || &instance == current.Get() || loader->IsCached(instance)
                || std::ranges::find(wanted, instance.Identifier()) != wanted.end());
    };

    for (auto const& instance : LoadedScenesInstances())
        if (run.mode == SceneLoadMode::Single ? instance != current : !isNeeded(*instance))
        {
            co_await Tolerate(loader->Unload(instance), "Unload");
            run.token.ThrowIfCancelled();
        }
}

Task<Instance> SceneManager::LoadTarget(Run& run)
{
    auto identifier = *run.argument->Identifier();
    run.time.Begin(TimeDiagnostics::Load);
    auto target = loader->Find(identifier);
    if (target && run.mode == SceneLoadMode::Single)
        co_await loader->Unload(std::exchange(target, nullptr));
    run.token.ThrowIfCancelled();
    if (!target)
    {
        do
            target = co_await loader->TryLoad(identifier);
        while (target && loader->Find(identifier) != target);  // a cancelled transition was unloading it
        if (target && run.argument->Cache())
            loader->AddToCache(target);
    }
    run.token.ThrowIfCancelled();
    if (target && !target->Scene())
    {
        LogError("[ {} ] : SceneBase class does not exist.", ScenePath(identifier));
        target = nullptr;
    }
    co_return target;
}

Task<> SceneManager::Show(Run& run, Instance previous)
{
    auto shown = current;
    auto* scene = shown->Scene();
    run.time.Begin(TimeDiagnostics::Prepare);
    onPrepare.Send(*shown);
    // Whatever a screen waits for there ends with a transition that is cancelled: it won't be shown.
    co_await Tolerate(scene->Prepare(run.isSceneBack).EndWith(run.token), "Prepare");
    run.token.ThrowIfCancelled();
    onPrepareComplete.Send(*shown);
    run.time.Finish(TimeDiagnostics::Prepare);
    left = nullptr;

    // From here on there is no way back: whatever happens, the new scene is shown.
    run.shownBefore = run.currentBefore = shown;
    run.argumentBefore = run.argument;
    run.historyBefore = history;
    bool isKept = !previous || previous == shown || loader->IsCached(*previous);
    if (!isKept)
        co_await Tolerate(loader->Unload(previous), "Unload");
    co_await Until([this] { return !waits.IsHeld(); }, run.token);

    shown->Enable();
    isUncovering = true;
    transitionTarget.reset();
    co_await Tolerate(scene->OnTransition().EndWith(run.token), "OnTransition");
    co_await Tolerate(hooks->TransitionFinish(run.argument, run.isSceneBack).EndWith(run.token), "TransitionFinish");
    run.token.ThrowIfCancelled();

    run.isEntered = true;
    onEnter.Send(*shown);
    scene->Enter(run.isSceneBack);
    onEnterComplete.Send(*shown);
    run.time.Finish(TimeDiagnostics::Total);
    EngineConsole::Event("Scene", "{} → {} ({:.2f}ms)\n\n{}", previous ? ToString(previous->Identifier()) : "", ToString(shown->Identifier()),
        *run.time.GetTime(TimeDiagnostics::Total), run.time.BuildDetailText());
    hooks->SceneChanged(shown->Identifier());
    PreLoadScene(run.argument->PreLoadScenes()).Forget();
}

Task<bool> SceneManager::HandleTransitionFromLoadedScenes()
{
    for (auto const& instance : LoadedScenesInstances())
    {
        auto* handler = instance->IsEnable() ? dynamic_cast<ITransitionHandler*>(instance->Scene()) : nullptr;
        bool mayGo = !handler || co_await handler->HandleTransition();
        if (mayGo)
            continue;
        EngineConsole::Event("Scene", "Transition cancel request from : {}", ToString(instance->Identifier()));
        co_return false;
    }
    co_return true;
}

Task<> SceneManager::PreLoadScene(std::vector<Scenes> scenes)
{
    preload.Cancel();
    preload = CancelSource();
    auto token = preload.Token();
    TimeDiagnostics time;
    time.Begin(TimeDiagnostics::Total);
    std::string times;
    for (auto scene : scenes)
    {
        if (auto loaded = loader->Find(scene); !IsRegistered(scene) || (loaded && loader->IsCached(*loaded)))
            continue;
        time.Begin(TimeDiagnostics::Load);
        co_await loader->TryLoad(scene);
        time.Finish(TimeDiagnostics::Load);
        times += fmt::format("{} ({:.2f}ms)\n", ToString(scene), *time.GetTime(TimeDiagnostics::Load));
        co_await NextFrame(token);
    }
    time.Finish(TimeDiagnostics::Total);
    if (!times.empty())
        EngineConsole::Event("Scene", "PreLoad Complete ({:.2f}ms)\n\n{}", *time.GetTime(TimeDiagnostics::Total), times);
}

}
