// Objects of which the program has one, made when first asked for. They end in reverse order of their
// creation when the program ends, and never after it.
#pragma once

#include "utility/EngineUtility.h"

namespace Extensions {

/// Ends what was subscribed in its name, and itself, when it is disposed or loses its last owner.
class LifetimeDisposable : public Managed
{
public:
    bool IsDisposed() const { return isDisposed; }

    void Dispose()
    {
        isDisposed = true;
        if (IsAlive())
            EndNow();
    }

protected:
    /// Comes first if it lost its last owner and nobody had disposed it.
    virtual void OnAbandoned() {}
    virtual void OnDispose() {}

private:
    void OnRelease() final;

    bool isDisposed = false;
};

void OwnSingleton(Own<Managed> singleton);
void DropSingleton(Managed* singleton);

/// Ends every singleton, the youngest first.
void EndSingletons();

template <class T>
class Singleton : public LifetimeDisposable
{
public:
    static T& Instance() { return CreateInstance(); }
    static bool Exists() { return instance != nullptr; }

    /// Makes the instance if there is none. It is stored before `OnCreate` runs, which may ask for it.
    static T& CreateInstance()
    {
        if (instance)
            return *instance;

        Own<T> made(new T);
        instance = made.Get();
        try
        {
            static_cast<Singleton&>(*made).OnCreate();
        }
        catch (...)
        {
            instance = nullptr;
            throw;
        }
        OwnSingleton(made);
        return *instance;
    }

    static void ReleaseInstance()
    {
        if (auto* released = std::exchange(instance, nullptr))
            DropSingleton(released);
    }

protected:
    Singleton() = default;
    ~Singleton() override
    {
        if (instance == this)
            instance = nullptr;
    }

    virtual void OnCreate() {}

private:
    inline static T* instance = nullptr;
};

/// A component of which there is one. The first wins: a later one removes its own object.
template <class T>
class SingletonComponent : public Component
{
public:
    static T* Instance()
    {
        if (!instance)
            instance = EngineUtility::FindObjectOfType<T>();
        return instance.Get();
    }

    static bool HasInstance() { return bool(instance); }

    /// Makes one in this scene, with which it ends.
    static T& CreateInstance(SceneTree& scene)
    {
        if (!instance)
            scene.Add(std::string(ComponentTypeOf<T>().name)).template Add<T>();
        return *instance;
    }

    static void DestroyInstance()
    {
        if (instance)
            instance->Object().Destroy();
    }

protected:
    /// An override calls this first.
    void OnWake() override
    {
        if (!instance)
            instance = static_cast<T*>(this);
        if (instance == static_cast<T*>(this))
            return;
        Object().SetActive(false);
        Object().Destroy();
    }

private:
    inline static Ref<T> instance;
};

}
