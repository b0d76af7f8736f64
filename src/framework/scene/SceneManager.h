// Changes screens: transitions with a history, scenes on top of others, scenes kept or loaded in advance.
#pragma once

#include "framework/scene/SceneLoader.h"
#include "framework/scene/TimeDiagnostics.h"
#include "framework/scene/View.h"
#include "framework/scene/WaitHandler.h"

namespace Modules::Scene {

enum class SceneLoadMode { Single, Additive };

/// What the game adds to every transition.
class SceneHooks
{
public:
    virtual ~SceneHooks() = default;

    /// The scene in which the program starts has its argument, and isn't initialised yet.
    virtual Task<> RegisterCurrentScene(SceneInstance& /*current*/) { co_return; }
    /// Covers the screen before anything changes.
    virtual Task<> TransitionStart(Argument /*argument*/, bool /*isSceneBack*/) { co_return; }
    /// Uncovers it before the new scene is entered.
    virtual Task<> TransitionFinish(Argument /*argument*/, bool /*isSceneBack*/) { co_return; }
    /// After each change of screen: which one is in front now.
    virtual void SceneChanged(Scenes /*shown*/) {}
    /// When a screen is opened that the game doesn't have. The shown one stays.
    virtual void SceneMissing(Scenes scene);
};

class SceneManager : public Managed
{
public:
    static constexpr size_t CacheSize = 3;

    SceneManager(std::unique_ptr<SceneHooks> hooks, std::vector<DuplicatedSettings> uniqueComponents);

    Event<SceneInstance&> onPrepare, onPrepareComplete, onEnter, onEnterComplete, onLeave, onLeaveComplete;
    SceneLoader& Loader() { return *loader; }
    UniqueComponents& Uniques() { return uniques; }

    /// Adopts the scene in which the program starts.
    Task<> RegisterBootScene(Scenes scene);

    /// Replaces the shown scene. While another transition runs nothing else can begin, which the log tells; once the new screen
    /// is being uncovered, the last request waits for its end.
    void Transition(Argument argument, bool registerHistory = false, SceneLoadMode mode = SceneLoadMode::Additive);
    void TransitionBack();
    void Reload();
    /// Lets another transition start, which must follow: until then the screen stays covered.
    void TransitionCancel();

    bool IsTransition() const { return isTransition; }
    std::optional<Scenes> TransitionTarget() const { return transitionTarget; }
    SceneInstance* Current() const { return current.Get(); }

    /// Keeps the shown scene's entry.
    void ClearTransitionHistory();
    std::vector<Argument> const& GetArgumentHistory() const { return history; }

    WaitHandler BeginWait() { return waits.Begin(); }
    void FinishWait(WaitHandler& wait) { wait.Dispose(); }
    void CancelAllTransitionWait() { waits.CancelAll(); }

    /// Opens a scene on top of the shown one, which stays loaded and hidden.
    void AppendTransition(Argument argument);
    void ForceAppendTransition(Argument argument);
    /// Closes a scene on top and shows `target` again: its `OnTransition` and `Enter` run, not its `Prepare`.
    void UnloadTransition(Scenes target, SceneInstance* appended);
    void UnloadTransition(Scenes target, SceneObject const& insideAppended);
    void ForceUnloadTransition(Scenes target, SceneInstance* appended);

    /// Loads a scene beside the shown one. Its opener prepares and enters it. Gives none if it fails to load.
    Task<Instance> Append(Scenes scene, bool activeOnLoad = true);
    Task<Instance> Append(Argument argument, bool activeOnLoad = true);
    void UnloadAppendScene(SceneInstance* instance, bool deactivateSceneObjects = true);
    SceneInstance* FindAppendSceneInstance(SceneObject const& inside) const;
    std::vector<Instance> const& AppendSceneInstances() const { return appended; }

    bool IsSceneLoaded(Scenes scene) const { return bool(loader->Find(scene)); }
    SceneInstance* GetSceneInstance(Scenes scene) const { return loader->Find(scene).Get(); }
    std::vector<Instance> LoadedScenesInstances() const { return loader->Loaded(); }
    /// Refuses the shown scene.
    void UnloadScene(Scenes scene);

    /// The first loaded scene's view model of this type, hidden scenes included; or null.
    template <class Model>
    Model* GetViewModel() const
    {
        for (auto const& instance : loader->Loaded())
            if (auto* model = GetViewModel<Model>(instance->Identifier()))
                return model;
        return nullptr;
    }

    /// That of one scene; null if it isn't loaded, or has another one.
    template <class Model>
    Model* GetViewModel(Scenes scene) const
    {
        auto* instance = GetSceneInstance(scene);
        auto* root = instance ? dynamic_cast<View::IViewRoot*>(instance->Scene()) : nullptr;
        return root ? dynamic_cast<Model*>(root->GetViewModel()) : nullptr;
    }

private:
    struct Run;

    bool Exists(Argument const& argument);
    void Start(Task<> (SceneManager::*core)(Run&), Run run);
    Task<> Guard(Task<> (SceneManager::*core)(Run&), Run run);
    Task<> Recover(Run& run);

    Task<> TransitionCore(Run& run);
    Task<> LeaveCurrent(Run& run);
    Task<> UnloadOthers(Run& run);
    Task<Instance> LoadTarget(Run& run);
    void Remember(Run const& run);
    Task<> Show(Run& run, Instance previous);

    Task<> AppendTransitionCore(Run& run);
    Task<> UnloadTransitionCore(Run& run);

    Task<bool> HandleTransitionFromLoadedScenes();
    Task<> PreLoadScene(std::vector<Scenes> scenes);
    void ListAppended(Instance instance);

    std::unique_ptr<SceneHooks> hooks;
    UniqueComponents uniques;
    Own<SceneLoader> loader;

    Instance current;
    Ref<SceneInstance> left;  ///< it has heard that it was left, though nothing has taken its place yet
    Argument currentArgument;
    std::vector<Argument> history;
    std::vector<Instance> appended;
    TransitionWaits waits;

    CancelSource transition;
    CancelSource preload;
    bool isTransition = false;
    bool isUncovering = false;        ///< the new screen is there
    std::function<void()> next;       ///< was asked for meanwhile
    std::optional<Scenes> transitionTarget;
};

}
