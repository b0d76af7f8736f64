// Scenes on top of the shown one.
#include "framework/application/EngineConsole.h"
#include "framework/scene/TransitionRun.h"
#include "utility/Scenes.h"

namespace Modules::Scene {

Task<Instance> SceneManager::Append(Scenes scene, bool activeOnLoad)
{
    TimeDiagnostics time;
    time.Begin(TimeDiagnostics::Append);
    auto instance = co_await loader->TryLoad(scene);
    bool const isUnwanted = instance && loader->Find(scene) != instance;  // the player was taken elsewhere meanwhile
    if (!instance || isUnwanted)
        co_return Instance();
    ListAppended(instance);
    time.Finish(TimeDiagnostics::Append);
    EngineConsole::Event("Scene", "{} ({:.2f}ms)(Additive)", ToString(scene), *time.GetTime(TimeDiagnostics::Append));
    if (activeOnLoad)
        instance->Enable();
    co_return instance;
}

Task<Instance> SceneManager::Append(Argument argument, bool activeOnLoad)
{
    auto instance = co_await Append(argument->Identifier().value(), activeOnLoad);
    if (instance && instance->Scene())
        instance->Scene()->SetArgument(argument);
    co_return instance;
}

void SceneManager::ListAppended(Instance instance)
{
    std::erase(appended, instance);
    appended.push_back(std::move(instance));
}

void SceneManager::UnloadAppendScene(SceneInstance* instance, bool deactivateSceneObjects)
{
    auto place = std::ranges::find(appended, instance, &Instance::Get);
    if (place == appended.end())
        return;
    auto closing = *place;
    if (deactivateSceneObjects)
        closing->Disable();
    appended.erase(place);
    loader->Unload(std::move(closing)).Forget();
}

SceneInstance* SceneManager::FindAppendSceneInstance(SceneObject const& inside) const
{
    auto found = std::ranges::find(appended, &inside.Tree(), [](auto const& instance) { return instance->Tree(); });
    return found == appended.end() ? nullptr : found->Get();
}

void SceneManager::AppendTransition(Argument argument)
{
    if (!Exists(argument))
        return;
    Start(&SceneManager::AppendTransitionCore, {.argument = std::move(argument)});
}

void SceneManager::ForceAppendTransition(Argument argument)
{
    TransitionCancel();
    AppendTransition(std::move(argument));
}

void SceneManager::UnloadTransition(Scenes target, SceneInstance* closing)
{
    if (closing)
        Start(&SceneManager::UnloadTransitionCore, {.target = target, .closing = Instance(closing)});
}

void SceneManager::UnloadTransition(Scenes target, SceneObject const& insideAppended)
{
    UnloadTransition(target, FindAppendSceneInstance(insideAppended));
}

void SceneManager::ForceUnloadTransition(Scenes target, SceneInstance* closing)
{
    TransitionCancel();
    UnloadTransition(target, closing);
}

Task<> SceneManager::AppendTransitionCore(Run& run)
{
    bool mayGo = run.argument && run.argument->Identifier() && co_await HandleTransitionFromLoadedScenes();
    if (!mayGo)
        co_return;

    run.time.Begin(TimeDiagnostics::Total);
    transitionTarget = run.argument->Identifier();
    run.isCovered = true;
    co_await Tolerate(hooks->TransitionStart(run.argument, false), "TransitionStart");
    run.token.ThrowIfCancelled();

    std::vector<Instance> hidden;
    for (auto const& instance : LoadedScenesInstances())
        if (instance->IsEnable())
            hidden.push_back(instance), instance->Disable();
    if (!hidden.empty())
        run.shownBefore = hidden.back();

    run.time.Begin(TimeDiagnostics::Load);
    auto instance = co_await Append(run.argument, true);
    run.opened = instance;
    run.time.Finish(TimeDiagnostics::Load);
    run.token.ThrowIfCancelled();
    if (!instance || !instance->Scene())
        throw std::runtime_error(fmt::format("{} could not be opened", ToString(*transitionTarget)));

    run.time.Begin(TimeDiagnostics::Prepare);
    onPrepare.Send(*instance);
    co_await Tolerate(instance->Scene()->Prepare(false).EndWith(run.token), "Prepare");
    onPrepareComplete.Send(*instance);
    run.time.Finish(TimeDiagnostics::Prepare);
    run.token.ThrowIfCancelled();

    isUncovering = true;
    co_await Tolerate(hooks->TransitionFinish(run.argument, false).EndWith(run.token), "TransitionFinish");
    run.token.ThrowIfCancelled();
    run.isEntered = true;
    onEnter.Send(*instance);
    instance->Scene()->Enter(false);
    onEnterComplete.Send(*instance);
    run.time.Finish(TimeDiagnostics::Total);
    EngineConsole::Event("Scene", "Append Transition: {} ({:.2f}ms)\n\n{}", ToString(instance->Identifier()),
        *run.time.GetTime(TimeDiagnostics::Total), run.time.BuildDetailText());
    hooks->SceneChanged(instance->Identifier());
}

Task<> SceneManager::UnloadTransitionCore(Run& run)
{
    auto target = loader->Find(run.target);
    if (!target || !target->Scene())
    {
        LogError("UnloadTransition target scene not found.\n{}", ToString(run.target));
        co_return;
    }
    bool mayGo = co_await HandleTransitionFromLoadedScenes();
    if (!mayGo)
        co_return;
    run.token.ThrowIfCancelled();

    run.time.Begin(TimeDiagnostics::Total);
    transitionTarget = run.target;
    run.isCovered = true;
    run.shownBefore = target;
    co_await Tolerate(hooks->TransitionStart(target->Scene()->GetArgument(), false), "TransitionStart");
    run.token.ThrowIfCancelled();

    run.time.Begin(TimeDiagnostics::Leave);
    onLeave.Send(*run.closing);
    if (auto* scene = run.closing->Scene())
        co_await Tolerate(scene->Leave(), "Leave");
    onLeaveComplete.Send(*run.closing);
    run.time.Finish(TimeDiagnostics::Leave);
    UnloadAppendScene(run.closing.Get());
    run.token.ThrowIfCancelled();

    target->Enable();
    isUncovering = true;
    co_await Tolerate(target->Scene()->OnTransition().EndWith(run.token), "OnTransition");
    co_await Tolerate(hooks->TransitionFinish(nullptr, false).EndWith(run.token), "TransitionFinish");
    run.token.ThrowIfCancelled();
    run.isEntered = true;
    target->Scene()->Enter(false);
    run.time.Finish(TimeDiagnostics::Total);
    EngineConsole::Event("Scene", "Unload Transition: {} ({:.2f}ms)\n\n{}", ToString(run.closing->Identifier()),
        *run.time.GetTime(TimeDiagnostics::Total), run.time.BuildDetailText());
    hooks->SceneChanged(run.target);
}

}
