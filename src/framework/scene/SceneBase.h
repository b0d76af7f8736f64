// The root component of a screen, driven by the scene manager.
#pragma once

#include "framework/scene/SceneArgument.h"
#include "platform/SceneObject.h"

namespace Modules::Scene {

class SceneBase : public Component
{
public:
    /// What the scene is opened with when the program starts in it.
    virtual Argument CreateArgument() const = 0;
    /// Arrives after `Initialize`: nothing may read it there.
    virtual void SetArgument(Argument argument) = 0;
    virtual Argument GetArgument() const = 0;

    /// Once, after loading, also when the scene is only loaded in advance.
    virtual Task<> Initialize() { co_return; }
    /// Before the scene is shown.
    virtual Task<> Prepare(bool /*isSceneBack*/) { co_return; }
    /// When it has become the shown scene.
    virtual void Enter(bool /*isSceneBack*/) {}
    virtual Task<> Leave() { co_return; }
    /// When it is shown, also after a scene above it was closed.
    virtual Task<> OnTransition() { co_return; }

    bool isLaunchScene = false;
};

/// A component beside the scene component that takes part in loading and unloading.
class ISceneEvent
{
public:
    virtual Task<> OnLoadScene() { co_return; }
    virtual Task<> OnUnloadScene() { co_return; }

protected:
    ~ISceneEvent() = default;
};

/// A scene component that may refuse to let the player leave.
class ITransitionHandler
{
public:
    virtual Task<bool> HandleTransition() = 0;

protected:
    ~ITransitionHandler() = default;
};

/// On a root object: the scene manager never switches it.
class IgnoreControl : public Component
{
public:
    bool ignoreActive = true;
    FIELDS(IgnoreControl, ignoreActive)
};

}
