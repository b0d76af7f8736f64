// A new player learns to move: his unit is to go to a marked place. Who stands about for a while is told, too.
#pragma once

#include "Common.h"

#include <glm/vec3.hpp>

namespace ziz::Battle {

class BattleContext;

class MovementLesson
{
public:
    explicit MovementLesson(BattleContext& battle) : battle(battle) {}

    /// Once a frame while the battle is fought.
    void Update();

private:
    void Begin();
    void End();

    BattleContext& battle;
    std::optional<glm::vec3> goal;
    std::optional<float> standsFor;  ///< goes on once the unit has stood still
    bool isTelling = false;
};

}
