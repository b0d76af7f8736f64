// What one transition carries from step to step. Only for the scene manager's own files.
#pragma once

#include "framework/scene/SceneManager.h"

namespace Modules::Scene {

struct SceneManager::Run
{
    Argument argument;
    SceneLoadMode mode = SceneLoadMode::Additive;
    bool isSceneBack = false;
    bool registerHistory = false;

    /// For closing a scene on top of others.
    Scenes target{};
    Instance closing;

    CancelToken token{};
    TimeDiagnostics time{};

    /// How to bring the old screen back if the new one does not come.
    Instance shownBefore{};
    Instance currentBefore{};
    Argument argumentBefore{};
    std::vector<Argument> historyBefore{};
    Instance opened{};
    bool isCovered = false;
    bool isEntered = false;
};

/// Awaits a step of a scene or a hook whose failure must not stop the transition.
Task<> Tolerate(Task<> step, std::string what);

}
