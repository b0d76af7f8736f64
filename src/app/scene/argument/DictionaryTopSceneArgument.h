#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct DictionaryTopSceneArgument : SceneArgumentOf<Scenes::Dictionary_DictionaryTop>
{
    std::vector<Scenes> PreLoadScenes() const override
    {
        return {Scenes::Dictionary_DictionaryCharacter, Scenes::Dictionary_DictionaryZur, Scenes::Dictionary_DictionaryWeapon,
                Scenes::Dictionary_DictionaryStory};
    }
};

}
