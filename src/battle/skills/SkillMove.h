// How a skill moves its unit: straight ahead, to a place, at an enemy, and back to where it began.
#pragma once

#include "battle/Fighters.h"
#include "battle/skills/SkillEvents.h"
#include "framework/sound/SoundManagement.h"

namespace ziz::Battle {

class ZurUnit;

class SkillMove
{
public:
    explicit SkillMove(ZurUnit& unit) : unit(unit) {}

    /// Not while another move runs. Its sound is heard until it ends.
    void GoTo(glm::vec3 place, float duration, int sound = 0);
    void GoAt(Enemy& enemy, ZURSkillMoveTargetParam const& param);
    /// The same, but in place of the move that runs; if that is at an enemy, only its time changes. What is heard goes on.
    void GoInstead(glm::vec3 place, float duration);
    void Stop();
    void Update(float seconds);

private:
    struct Move
    {
        glm::vec3 goal;
        float left;                  ///< seconds
    };

    void Aim();

    ZurUnit& unit;
    std::optional<Move> move;
    Target enemy;
    ZURSkillMoveTargetParam approach;
    float sinceAim = 0;
    Ref<Modules::SoundElement> heard;
};

}
