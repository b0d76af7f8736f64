// What surrounds the battle of a running quest: the stories over it, the server that hears how it ended, the screen that comes next.
#pragma once

#include "battle/BattleHost.h"

namespace ziz::Battle {

/// Whoever shows the battle adds its stage, sounds and voices.
class QuestBattleHost : public BattleHost
{
public:
    void ShowStartError() override;
    Task<> PlayStory(int storyId, bool isStopping, std::function<void(bool isStopping)> started) override;
    Task<> Finish(BattleReport report) override;
};

}
