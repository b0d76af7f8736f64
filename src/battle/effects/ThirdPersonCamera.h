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
    glm::vec3 Looked() const { return root; }
    /// Where it is turned, in degrees clockwise from forward.
    float Heading() const { return rootYaw; }
    /// A pilot's skill is to be seen: the player may want to see it from here.
    bool IsSkillShown() const { return scene == Scene::CutIn || scene == Scene::Skill; }

private:
    /// What it shows of a unit. To announce a skill it goes before the unit's face, and so on with a cut.
    enum class Scene { None, Fight, Choice, CutIn, Skill };
    static Scene SceneOf(PlayerUnit const& unit);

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
    /// Shows all of them.
    float FieldOfViewFor(std::vector<glm::vec3> const& targets, glm::vec3 eye, float heading) const;
    void TurnTo(Aim const& aim, float seconds);
    void TurnByHand();
    void Place();

    BattleContext& battle;
    std::shared_ptr<LocalData::UserConfigData> config;

    PlayerUnit const* shown = nullptr;
    Scene scene = Scene::None;
    glm::vec3 root{0}, arm{0};
    float rootYaw = 0, yaw = 0, pitch = 0;
};

}
