// A whole battle without a window, as fast as the machine can: for tools, tests and measurements.
#pragma once

#include "battle/flow/BattleManager.h"
#include "battle/flow/BattleReport.h"

namespace ziz::Battle {

class Duel
{
public:
    static constexpr float FrameTime = 1.0f / 60;

    /// The player's units move by themselves. Fails if the battle can't start.
    Duel(BattleSetup setup, uint32_t seed, std::shared_ptr<BattleHost> host = std::make_shared<BattleHost>(),
         std::shared_ptr<BattleHud> hud = std::make_shared<BattleHud>());

    /// One frame.
    void Step();
    /// To its end. Fails if it has none within that many seconds.
    BattleReport Run(float mostSeconds = 1800);

    BattleContext& Battle() { return *battle; }
    float Time() const { return time; }

private:
    Own<BattleContext> battle;
    std::optional<BattleManager> manager;
    float time = 0;
};

/// The first pilots and ZURs of the tables, with the weapons that come with those and one extended weapon each.
std::vector<UnitStats> FirstSquad(int level, int weaponLevel, size_t units = 4);

/// The first level of a plain squad, whose weapons grow with it, at which it loses no more than one of these from several seeds; `most` + 1 if none does.
int LevelThatWins(std::vector<BattleSetup> const& battles, int most);

/// They fight a stage, and no story interrupts them. A new player's first battle has a squad of its own.
BattleSetup SampleSetup(int stageId, int level, QuestType kind = {});

/// So many of one kind come at once and ahead of a squad that hardly hurts them, and stands a lot.
BattleSetup SetupAgainst(int enemyId, int count);

}
