// Builds scenes over a few frames, keeps the list of what is loaded, and unloads.
#pragma once

#include "framework/scene/SceneInstance.h"
#include "framework/scene/UniqueComponents.h"
#include "platform/Event.h"

namespace Modules::Scene {

/// Fills an empty scene with its objects.
using SceneBuilder = std::function<void(SceneTree&)>;

void RegisterScene(Scenes scene, SceneBuilder builder);
bool IsRegistered(Scenes scene);

/// A scene of one root object that carries its scene component.
template <std::derived_from<SceneBase> S>
void RegisterScene(Scenes scene)
{
    RegisterScene(scene, [](SceneTree& tree) { tree.Add(std::string(ComponentTypeOf<S>().name)).template Add<S>(); });
}

class SceneLoader : public Managed
{
public:
    SceneLoader(UniqueComponents& uniques, size_t cacheSize) : uniques(uniques), cacheSize(cacheSize) {}

    Event<SceneInstance&> onLoadScene, onLoadSceneComplete, onUnloadScene, onUnloadSceneComplete;
    Event<> onLoadError, onUnloadError;

    /// The scene, hidden. A second request joins the first one.
    Task<Instance> Load(Scenes scene);
    Task<> Unload(Instance instance);
    /// Builds the scene now and shows it, for the start of the program.
    Instance OpenAtOnce(Scenes scene);
    /// As `Load`, but a failure is logged and gives none.
    Task<Instance> TryLoad(Scenes scene);

    Instance Find(Scenes scene) const;
    std::vector<Instance> const& Loaded() const { return loaded; }

    /// The scene whose components hear of loading.
    Ref<SceneInstance> current;

    /// Keeps a scene loaded after it is left; the oldest of too many is unloaded. If that is the shown one, there is one more.
    void AddToCache(Instance instance);
    bool IsCached(SceneInstance const& instance) const;
    std::vector<Instance> const& Cached() const { return cache; }
    /// Lets go of all that are kept though they aren't shown.
    Task<> UnloadAllCacheScene();

private:
    Task<Instance> LoadCore(Scenes scene);
    Task<> UnloadCore(Instance instance);
    Own<SceneTree> Build(Scenes scene) const;
    Instance Wake(Scenes scene, Own<SceneTree> tree);

    UniqueComponents& uniques;
    size_t cacheSize;
    std::vector<Instance> loaded;
    std::vector<Instance> cache;
    std::map<Scenes, Task<Instance>> loading;
    std::map<Scenes, Task<>> unloading;
};

/// Calls an operation of every component of this kind beside the scene component, all at once.
Task<> TellSceneEvents(Ref<SceneInstance> instance, Task<> (ISceneEvent::*operation)());

}
