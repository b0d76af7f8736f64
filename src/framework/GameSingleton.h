// The game's own singletons: nothing is made or searched on demand. Ask for `Instance` and expect none.
#pragma once

#include "platform/Log.h"
#include "utility/Singleton.h"

namespace ziz {

/// An object that is made and dropped at set moments, such as the player's data at each login.
template <class T>
class Singleton : public Managed
{
public:
    static T* Instance() { return instance.Get(); }

    static T& CreateInstance()
    {
        Assert(!instance, "there is a {} already", NameOfType<T>());
        if (instance)
            DeleteInstance();
        auto made = Make<T>();
        instance = made;
        OwnSingleton(made);
        return *instance;
    }

    static void DeleteInstance()
    {
        Assert(bool(instance), "there is no {}", NameOfType<T>());
        if (instance)
            DropSingleton(instance.Get());
    }

private:
    inline static Ref<T> instance;
};

/// A component of which the latest one counts.
template <class T>
class SingletonComponent : public Component
{
public:
    static T* Instance() { return instance.Get(); }
    static bool ExistInstance() { return bool(instance); }

    /// One that lives as long as the program.
    static T& CheckInstance()
    {
        if (!instance)
            SceneTree::Persistent().Add(std::string(ComponentTypeOf<T>().name)).template Add<T>();
        return *instance;
    }

    virtual bool IsInitialized() const { return true; }

protected:
    /// An override calls this first.
    void OnWake() override { instance = static_cast<T*>(this); }

private:
    inline static Ref<T> instance;
};

}
