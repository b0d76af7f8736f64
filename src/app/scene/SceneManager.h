// The game's one scene manager.
#pragma once

#include "framework/scene/SceneManager.h"

namespace ziz {

struct SceneArgument;

class SceneManager : public Modules::Scene::SceneManager
{
public:
    static SceneManager& Instance();

    /// Opens a screen: `SceneManager::Open<HomeSceneArgument>()`.
    template <std::derived_from<SceneArgument> TArgument>
    static void Open(TArgument argument = {}, bool registerHistory = false)
    {
        Instance().Transition(std::make_shared<TArgument>(std::move(argument)), registerHistory);
    }

    /// Opens a screen above the shown one, which stays loaded.
    template <std::derived_from<SceneArgument> TArgument>
    static void OpenAbove(TArgument argument = {})
    {
        Instance().AppendTransition(std::make_shared<TArgument>(std::move(argument)));
    }

    /// Over another screen a page gives way to it, else the player goes back.
    static void ClosePage(SceneObject const& page, std::optional<Scenes> opener);

private:
    SceneManager();
};

}
