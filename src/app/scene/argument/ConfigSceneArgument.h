#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct ConfigSceneArgument : SceneArgumentOf<Scenes::Config>
{
};

}
