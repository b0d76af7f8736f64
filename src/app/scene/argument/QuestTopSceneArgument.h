#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"
#include "master/Enums.h"

namespace ziz {

struct QuestTopSceneArgument : SceneArgumentOf<Scenes::Quest_QuestTop>
{
    QuestTopSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    std::function<void()> onPrepareCallback;
    float scrollPos = 1;                       ///< of a side story's chapters
    int vuverorTitleID = -1;                   ///< the side story whose chapters open
    QuestType firstOpenTab = QuestType::None;  ///< none: the one shown last
};

}
