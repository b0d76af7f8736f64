#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct DictionaryZurSceneArgument : SceneArgumentOf<Scenes::Dictionary_DictionaryZur>
{
    std::optional<Scenes> fromScene;
};

}
