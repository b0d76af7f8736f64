// One battle: what all its parts share. It outlives them all.
#pragma once

#include "battle/BattleHost.h"
#include "battle/BattleTimers.h"
#include "battle/BattleTuning.h"
#include "battle/HitStops.h"
#include "battle/effects/BattleEffects.h"
#include "battle/enemies/EnemySide.h"
#include "battle/flow/BattleConditionManager.h"
#include "battle/flow/BattleInput.h"
#include "battle/flow/BattleItemManager.h"
#include "battle/flow/BattleMiniAdventureManager.h"
#include "battle/flow/BattleSurroundings.h"
#include "battle/flow/BattleTimeManager.h"
#include "battle/flow/BattleTutorialManager.h"
#include "battle/hud/BattleHud.h"
#include "battle/units/UnitRoster.h"
#include "rules/Dice.h"

namespace ziz::Battle {

/// Make one with Make<BattleContext>: tasks that take it as their first argument keep its memory.
class BattleContext : public Managed
{
public:
    BattleContext(BattleSetup setup, uint32_t seed) : setup(std::move(setup)), dice(seed) {}

    BattleSetup const setup;
    BattleSystemParameter tuning;
    /// The only source of chance, so that the same seed and input make the same battle.
    Dice dice;

    /// For the combat records of all fighters.
    BattleSurroundings surroundings{*this};

    BattleTimers timers;
    BattleInput input;
    BattleTimeManager time{*this};
    BattleConditionManager conditions{*this};
    BattleItemManager items{*this};
    BattleMiniAdventureManager stories{*this};
    BattleTutorialManager tutorial{*this};
    BossrushScore score{setup.bossrush, setup.bossrushLevel};
    HitStops hitStops{*this};
    LockOns lockOns{tuning.lockOn};

    /// The two sides; set before the battle starts.
    std::unique_ptr<UnitRoster> units;
    std::unique_ptr<EnemySide> enemies;

    /// All that can be seen of the battle is below it. None in a battle that nobody sees; set before the battle starts.
    Ref<SceneObject> world;
    BattleEffects effects{*this};

    /// What shows the battle and ends it. As they are, nobody looks.
    std::shared_ptr<BattleHost> host = std::make_shared<BattleHost>();
    std::shared_ptr<BattleHud> hud = std::make_shared<BattleHud>();
    std::shared_ptr<BattleCamera> camera = std::make_shared<BattleCamera>();
};

}
