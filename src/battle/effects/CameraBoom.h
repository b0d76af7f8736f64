// Holds a camera where it has room: above the ground, inside of nobody, and with nothing before what it looks at.
#pragma once

#include "battle/effects/StageWalls.h"

namespace ziz::Battle {

class BattleContext;

class CameraBoom
{
public:
    explicit CameraBoom(BattleContext const& battle) : battle(battle) {}

    /// Where the camera is instead. It gives way quickly, but without a leap, and comes back slowly.
    glm::vec3 Fit(StageWalls const& walls, glm::vec3 looked, glm::vec3 wanted, float seconds);

private:
    float FreeOfGiants(glm::vec3 looked, glm::vec3 wanted) const;
    float HeightOver(glm::vec3 place) const;

    BattleContext const& battle;
    float share = 1;             ///< of the way from what it looks at
};

}
