// What a battle asks of the program around it. As it is, there is nothing around it: that is how tools and tests fight.
#pragma once

#include "battle/BattleSetup.h"
#include "platform/Task.h"

namespace ziz::Battle {

struct BattleReport;

ENUM(BattleStateBarType, None, Start, Finish, Failed, Clear, Retreat)
ENUM(BattleSound, LimitAlert, Win, Lose, DropN, DropR, DropSR, DropSSR)
ENUM(BattleVoice, Start, Win, Lose)

class BattleHost
{
public:
    virtual ~BattleHost() = default;

    /// The field with its ground, cameras and effects.
    virtual Task<> LoadStage(Master::BattleStageRecord const&) { co_return; }
    /// The battle can't start: back to the title.
    virtual void ShowStartError() {}

    virtual void ShowStateBar(BattleStateBarType) {}
    virtual void PlaySound(BattleSound) {}
    virtual void StopSound(BattleSound) {}
    virtual void PlayVoice(int /*characterId*/, BattleVoice) {}

    /// Something lies where an enemy died, for 12 seconds.
    virtual void ShowDrop(glm::vec3 /*place*/, Rarity) {}

    /// A story on top of the battle. `started` hears whether it stops the battle; it ends with the task, however it ends.
    virtual Task<> PlayStory(int /*storyId*/, bool /*isStopping*/, std::function<void(bool isStopping)> /*started*/) { co_return; }

    /// Tells the server how it ended, and opens what comes next.
    virtual Task<> Finish(BattleReport report);
};

}
