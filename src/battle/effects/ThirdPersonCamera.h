// The battle seen from behind the led unit. It turns to what that one aims at, or as the player's finger says.
#pragma once

#include "battle/Fighters.h"
#include "data/local/UserConfigData.h"
#include "platform/world/Camera.h"

namespace ziz::Battle {

class BattleContext;
class PlayerUnit;

class ThirdPersonCamera
{
public:
    explicit ThirdPersonCamera(BattleContext& battle);

    /// Once a frame, when everyone has moved, also while nobody looks through it.
    void Update(float seconds, float realSeconds);

    Ref<Camera> camera;
    /// Where it is turned, in degrees clockwise from forward.
    float Heading() const { return rootYaw; }
    /// A pilot's skill is to be seen: the player may want to see it from here.
    bool IsSkillShown() const { return isSkillShown; }

private:
    /// Where it wants to be: the root at the unit's chest, the camera on a beam from there.
    struct Aim
    {
        glm::vec3 root{0}, arm{0};
        float rootYaw = 0, yaw = 0, pitch = 0;
        float fieldOfView = 0;
    };

    PlayerUnit* FindFollowed() const;
    std::vector<glm::vec3> SkillTargets(PlayerUnit const& unit) const;
    Aim AimFor(PlayerUnit const& unit) const;
    void TurnTo(Aim const& aim, float seconds);
    void TurnByHand();
    void Place();
    float ClearHeight(glm::vec3 place) const;

    BattleContext& battle;
    std::shared_ptr<LocalData::UserConfigData> config;

    bool isPlaced = false;
    bool isSkillShown = false;
    glm::vec3 root{0}, arm{0};
    float rootYaw = 0, yaw = 0, pitch = 0;
    float lift = 0;              ///< over who stands in its place
};

}
