#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// The hangar.
struct HungerTopSceneArgument : SceneArgumentOf<Scenes::Hunger_HungerTop>
{
};

}
