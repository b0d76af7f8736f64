#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct DictionaryCharacterSceneArgument : SceneArgumentOf<Scenes::Dictionary_DictionaryCharacter>
{
    std::optional<Scenes> fromScene;
};

}
