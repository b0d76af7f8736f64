#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

/// One chapter of a side story.
struct VuverorSceneArgument : SceneArgumentOf<Scenes::Vuveror>
{
    VuverorSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    int vuverorTitleID = 0;
    int vuverorChapterID = 0;
    float scrollPos = 0;  ///< of the list of chapters, for the way back
};

}
