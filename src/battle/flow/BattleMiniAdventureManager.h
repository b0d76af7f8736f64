// The short stories that play during a battle.
#pragma once

#include "master/battle/BattleStage.h"
#include "platform/Task.h"

namespace ziz::Battle {

class BattleContext;

class BattleMiniAdventureManager
{
public:
    explicit BattleMiniAdventureManager(BattleContext& battle) : battle(battle) {}

    void Init();

    /// Queues the stories whose moment has come, and starts the first one.
    void Update();

    /// No story waits or plays.
    bool IsEnd() const { return queue.empty() && !isPlaying; }

    /// A story that no stage names. The battle stands still, and no other story starts meanwhile.
    static Task<> PlayTutorial(BattleContext& battle, int storyId);

private:
    struct Story
    {
        Master::BattleAdvRecord const* row;
        bool isQueued = false;
    };

    bool HasCome(Master::BattleAdvRecord const& row) const;
    bool IsAllowed(Master::BattleAdvRecord const& row) const;
    static Task<> Play(BattleContext& battle, int storyId, bool isStopping);

    BattleContext& battle;
    std::vector<Story> stories;
    std::vector<Master::BattleAdvRecord const*> queue;
    bool isPlaying = false;
};

}
