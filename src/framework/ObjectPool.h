// Keeps copies of a template for reuse instead of destroying them.
#pragma once

#include "platform/Event.h"
#include "platform/SceneObject.h"

#include <deque>

namespace Modules {

/// C is a component on the template's root. Idle copies are inactive and wait below the pool's own object.
template <std::derived_from<Component> C>
class ObjectPool
{
public:
    ObjectPool(SceneObject& poolParent, SceneObject& original, std::string_view poolName)
        : pool(poolParent.AddChild(fmt::format("[Pooled]: {}", poolName))), original(original) {}

    Event<C&> onCreate, onGet, onRelease;

    SceneObject* Instance() const { return pool.Get(); }
    size_t Count() const { return idle.size(); }
    /// The idle copies, the oldest first.
    std::deque<Ref<C>> const& Objects() const { return idle; }

    /// The oldest idle copy, or a new one. The caller activates it.
    C& Get(SceneObject* parent = nullptr)
    {
        Ref<C> taken;
        while (!taken && !idle.empty())
        {
            taken = idle.front();
            idle.pop_front();
        }
        if (!taken)
        {
            taken = Instantiate(*original, pool.Get()).template Get<C>();
            onCreate.Send(*taken);
        }
        if (parent)
            taken->Object().SetParent(parent);
        onGet.Send(*taken);
        return *taken;
    }

    void Release(Ref<C> target)
    {
        if (!target || !pool || std::ranges::find(idle, target) != idle.end())
            return;
        onRelease.Send(*target);
        auto& object = target->Object();
        object.SetActive(false);
        object.SetParent(pool.Get());
        object.transform.localPosition = glm::vec3(0);
        object.transform.localRotation = glm::quat(1, 0, 0, 0);
        object.transform.localScale = glm::vec3(1);
        idle.push_back(target);
    }

    /// Makes or deletes idle copies until there are so many.
    void Resize(size_t count)
    {
        if (!pool)
            return;
        for (; idle.size() > count; idle.pop_front())
            if (idle.front())
                idle.front()->Object().Destroy();
        while (idle.size() < count)
            Release(Instantiate(*original, pool.Get()).template Get<C>());
    }

private:
    Ref<SceneObject> pool;
    Ref<SceneObject> original;
    std::deque<Ref<C>> idle;
};

}
