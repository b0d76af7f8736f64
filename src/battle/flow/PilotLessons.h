// A new player learns to lead another unit, and to use its pilot's skill.
#pragma once

#include "Common.h"

namespace ziz::Battle {

class BattleContext;
class PlayerUnit;

class PilotLessons
{
public:
    explicit PilotLessons(BattleContext& battle) : battle(battle) {}

    /// Once a frame.
    void Update();

private:
    void TellOfSkill();
    void TellOfAim();
    void TeachToAim();
    void WatchSkill(PlayerUnit const& led);

    BattleContext& battle;
    bool isTelling = false;
    bool isAimTold = false;
    bool hasUsedSkill = false;
};

}
