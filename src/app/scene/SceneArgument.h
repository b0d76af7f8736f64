// What every screen of the game is opened with: `struct HelpSceneArgument : SceneArgumentOf<Scenes::Help> {…};`
#pragma once

#include "framework/scene/SceneArgument.h"
#include "utility/Scenes.h"

namespace ziz {

struct SceneArgument : Modules::Scene::ISceneArgument
{
    std::optional<int> bgmMasterId;    ///< none lets the music play on
    bool displayLetterBox = true;
    bool displayTips = false;
    bool changeResolution = false;     ///< may be drawn coarser if the player chose light graphics
};

template <Scenes Id>
struct SceneArgumentOf : SceneArgument
{
    std::optional<Scenes> Identifier() const override { return Id; }
};

}
