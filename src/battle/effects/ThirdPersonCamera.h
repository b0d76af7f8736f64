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
    /// What it follows.
    glm::vec3 Looked() const { return now.root; }
    PlayerUnit const* Followed() const { return followed; }
    /// Where it is turned, in degrees clockwise from forward.
    float Heading() const { return now.rootYaw; }
    /// A pilot's skill is to be seen: the player may want to see it from here.
    bool IsSkillShown() const { return scene == Scene::CutIn || scene == Scene::Skill; }

private:
    /// What it shows of a unit.
    enum class Scene { Fight, Skill, Choice, CutIn };
    static Scene SceneOf(PlayerUnit const& unit);

    /// The root is at the unit's chest, the camera on an arm from there, and turned aside from its straight way: wherever the arm moves behind the unit,
    /// that one stays in the picture.
    struct Pose
    {
        glm::vec3 root{0}, arm{0};
        float rootYaw = 0, yaw = 0, pitch = 0;

        glm::vec3 Eye() const;
        float Heading() const;
        float Tilt() const;
        void LookAlong(glm::vec3 way);
        /// From behind the unit to that one, from beside or before it ahead; as the root sees it.
        glm::vec3 Straight() const;
    };

    PlayerUnit* FindFollowed() const;
    void Follow(PlayerUnit const& unit, float seconds, float realSeconds);
    /// Where it wants to be.
    void Aim(PlayerUnit const& unit, std::vector<glm::vec3> const& targets);
    void TurnToAim(float seconds);
    /// Shows all of them.
    float FieldOfViewFor(std::vector<glm::vec3> const& targets) const;
    void TurnByHand(float seconds);

    BattleContext& battle;
    std::shared_ptr<LocalData::UserConfigData> config;

    PlayerUnit const* followed = nullptr;
    Scene scene = Scene::Fight;
    Pose wanted, now;
};

}
