// Lets one's own machines turn half clear while they hide what the player wants to see.
#pragma once

#include "battle/Fighters.h"

namespace platform {
class Camera;
}

namespace ziz::Battle {

class BattleContext;
class PlayerUnit;

class SeeThrough
{
public:
    explicit SeeThrough(BattleContext const& battle) : battle(battle) {}

    /// Once a frame, when everyone and the camera have moved.
    void Update(Camera const& camera, float seconds);

private:
    bool IsInTheWay(PlayerUnit const& unit, glm::vec3 eye) const;

    BattleContext const& battle;
    std::map<PlayerUnit const*, float> opacities;
};

}
