#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct DictionaryWeaponSceneArgument : SceneArgumentOf<Scenes::Dictionary_DictionaryWeapon>
{
    std::optional<Scenes> fromScene;
};

}
