// What the player has decided on his way through a quest, for the screens that follow one another there. Forgotten at each login.
#pragma once

#include "data/quest/RepeatPlay.h"
#include "data/runtime/Views.h"
#include "framework/device/StayAwake.h"

namespace ziz {

class NextSortie;
struct TrialCombat;

struct SortieSession
{
    /// What is being chosen for a quest. Ask `NextSortie::Current`.
    std::weak_ptr<NextSortie> next;

    /// The practice from whose battle the player comes back; else null.
    std::shared_ptr<TrialCombat> trial;

    /// Set while the squads move over the map, and fight, by themselves: nobody touches the device then.
    std::optional<Modules::StayAwake> autoPlay;
    RepeatPlay repeat;

    /// Whoever stops it has repeats counted anew.
    void SetAutoPlay(bool isOn)
    {
        autoPlay.reset();
        if (isOn)
            autoPlay.emplace();
        else
            repeat.Recount();
    }
    /// The player leads again, and the quest is played no more than this time.
    void StopRepeats()
    {
        repeat.Stop();
        SetAutoPlay(false);
    }
};

}
