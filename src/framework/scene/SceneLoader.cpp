#include "framework/scene/SceneLoader.h"

#include "platform/ui/Canvas.h"
#include "utility/Scenes.h"

namespace Modules::Scene {

namespace {

std::map<Scenes, SceneBuilder>& Builders()
{
    static std::map<Scenes, SceneBuilder> builders;
    return builders;
}

/// Removes an entry of running work when that work ends, however it ends.
template <class Map>
struct Running
{
    Map& map;
    Scenes scene;
    ~Running() { map.erase(scene); }
};

}

void RegisterScene(Scenes scene, SceneBuilder builder)
{
    Builders()[scene] = std::move(builder);
}

bool IsRegistered(Scenes scene)
{
    return Builders().contains(scene);
}

Instance SceneLoader::Find(Scenes scene) const
{
    auto found = std::ranges::find(loaded, scene, [](auto const& instance) { return instance->Identifier(); });
    return found == loaded.end() ? Instance() : *found;
}

Task<Instance> SceneLoader::Load(Scenes scene)
{
    if (auto running = loading.find(scene); running != loading.end())
        return running->second;

    auto task = LoadCore(scene);
    if (!task.IsDone())
        loading[scene] = task;
    return task;
}

Task<Instance> SceneLoader::LoadCore(Scenes scene)
{
    if (auto instance = Find(scene))
    {
        instance->Disable();
        co_return instance;
    }

    co_await NextFrame();
    Running<decltype(loading)> running{loading, scene};
    auto tree = Build(scene);
    co_await NextFrame();

    auto instance = Wake(scene, std::move(tree));
    loaded.push_back(instance);
    co_await NextFrame();
    onLoadSceneComplete.Send(*instance);
    co_await TellSceneEvents(current, &ISceneEvent::OnLoadScene);
    if (!instance->Scene())
        co_return instance;
    try
    {
        co_await instance->Scene()->Initialize();
    }
    catch (Cancelled const&)
    {
        throw;
    }
    catch (...)
    {
        LogException(std::current_exception(), fmt::format("{} Initialize", ToString(scene)));
    }
    co_return instance;
}

Own<SceneTree> SceneLoader::Build(Scenes scene) const
{
    auto builder = Builders().find(scene);
    if (builder == Builders().end())
        throw std::runtime_error(fmt::format("{} is not registered", ScenePath(scene)));
    auto tree = Make<SceneTree>(ScenePath(scene));
    builder->second(*tree);
    for (auto const& root : tree->Roots())
        root->GetOrAdd<Canvas>();
    return tree;
}

Instance SceneLoader::OpenAtOnce(Scenes scene)
{
    auto instance = Wake(scene, Build(scene));
    instance->Enable();
    loaded.push_back(instance);
    return instance;
}

Instance SceneLoader::Wake(Scenes scene, Own<SceneTree> tree)
{
    struct Suspension
    {
        UniqueComponents& uniques;
        ~Suspension() { uniques.Resume(); }
    };

    uniques.Suspend();
    Suspension suspension{uniques};
    tree->Wake();
    auto instance = Make<SceneInstance>(scene, tree);
    uniques.Collect(*tree);
    instance->Disable();
    onLoadScene.Send(*instance);
    return instance;
}

Task<Instance> SceneLoader::TryLoad(Scenes scene)
{
    try
    {
        co_return co_await Load(scene);
    }
    catch (Cancelled const&)
    {
        throw;
    }
    catch (...)
    {
        LogException(std::current_exception(), fmt::format("Load scene error : {}", ToString(scene)));
    }
    onLoadError.Send();
    co_return Instance();
}

Task<> SceneLoader::Unload(Instance instance)
{
    if (!instance || !instance->IsLoaded())
        return {};
    if (auto running = unloading.find(instance->Identifier()); running != unloading.end())
        return running->second;

    auto scene = instance->Identifier();
    auto task = UnloadCore(std::move(instance));
    if (!task.IsDone())
        unloading[scene] = task;
    return task;
}

Task<> SceneLoader::UnloadCore(Instance instance)
{
    std::erase(loaded, instance);
    std::erase(cache, instance);
    co_await NextFrame();
    Running<decltype(unloading)> running{unloading, instance->Identifier()};
    try
    {
        co_await TellSceneEvents(*instance, &ISceneEvent::OnUnloadScene);
    }
    catch (Cancelled const&)
    {
        throw;
    }
    catch (...)
    {
        LogException(std::current_exception(), fmt::format("{} OnUnloadScene", ToString(instance->Identifier())));
        onUnloadError.Send();
    }
    instance->Unload();
    onUnloadScene.Send(*instance);
    onUnloadSceneComplete.Send(*instance);
}

void SceneLoader::AddToCache(Instance instance)
{
    if (IsCached(*instance))
        return;
    if (cache.size() >= cacheSize)
    {
        bool const isOldestShown = current == cache.front().Get();
        if (isOldestShown)
            std::ranges::rotate(cache, cache.begin() + 1);
        if (!isOldestShown || cache.size() > cacheSize)
            Unload(cache.front()).Forget();
    }
    cache.push_back(std::move(instance));
}

bool SceneLoader::IsCached(SceneInstance const& instance) const
{
    return std::ranges::find(cache, &instance, &Instance::Get) != cache.end();
}

Task<> SceneLoader::UnloadAllCacheScene()
{
    std::vector<Task<>> unloads;
    for (auto const& cached : std::vector(cache))
        if (!(current == cached.Get()))
            unloads.push_back(Unload(cached));
    return All(std::move(unloads));
}

Task<> TellSceneEvents(Ref<SceneInstance> instance, Task<> (ISceneEvent::*operation)())
{
    std::vector<Task<>> told;
    if (instance && instance->Scene())
        for (auto const& component : instance->Scene()->Object().GetComponents())
            if (auto* listener = dynamic_cast<ISceneEvent*>(component.Get()))
                told.push_back((listener->*operation)());
    co_await All(std::move(told));
}

}
