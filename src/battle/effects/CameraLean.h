// Turns the view from above aside, to show whom the unit fights that it follows.
#pragma once

#include <glm/vec3.hpp>

namespace ziz::Battle {

class BattleContext;
class PlayerUnit;

class CameraLean
{
public:
    explicit CameraLean(BattleContext const& battle) : battle(battle) {}

    /// Of a picture so many times as wide as it is high, from a share of the usual distance. While a skill is shown it leans sooner and farther.
    void Update(PlayerUnit const* followed, bool isForSkill, float distance, float aspect, float seconds);

    /// So far beside what it follows the camera looks.
    glm::vec3 Turned() const;
    /// Farther than it may turn, it goes there itself.
    glm::vec3 Moved() const { return lean - Turned(); }

private:
    BattleContext const& battle;
    glm::vec3 lean{0};
    glm::vec3 leaning{0};        ///< where that is on its way to
};

}
