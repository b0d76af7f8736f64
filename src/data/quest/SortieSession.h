// What the player has decided on his way through a quest, for the screens that follow one another there. Forgotten at each login.
#pragma once

#include "data/quest/RepeatPlay.h"
#include "data/runtime/Views.h"
#include "framework/device/StayAwake.h"

namespace ziz {

struct TrialCombat;

struct SortieSession
{
    /// The number of the squad that comes back from being edited. 0 for none.
    int editedGroupNumber = 0;

    /// The practice from whose battle the player comes back; else null.
    std::shared_ptr<TrialCombat> trial;

    /// Set while the squads move over the map, and fight, by themselves: nobody touches the device then.
    std::optional<Modules::StayAwake> autoPlay;
    RepeatPlay repeat;
};

}
