#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"
#include "master/quest/Difficulty.h"

namespace ziz {

struct EventSceneArgument : SceneArgumentOf<Scenes::Event_Event>
{
    EventSceneArgument() { bgmMasterId = Sounds::Bgm_Event; }

    /// If set, Back follows the history; otherwise it opens the list of events.
    std::optional<Scenes> fromScene;
    int eventId = -1;  ///< none: the one shown last
    bool showListPage = false;
    Difficulty selectedDifficulty = Difficulty::Normal;
    bool isFromBattle = false;
    std::function<void()> onPrepareCallback;
};

}
