// The battle seen from above: it follows the led unit, or what a skill wants to show.
#pragma once

#include "battle/effects/BattleCamera.h"
#include "battle/effects/CameraLean.h"
#include "platform/world/Camera.h"

namespace ziz::Battle {

class BattleContext;

class TopDownCamera
{
public:
    /// Looks at the place where the units arrive.
    explicit TopDownCamera(BattleContext& battle);

    /// Once a frame, when everyone has moved.
    void Update(float seconds, float realSeconds);

    Ref<Camera> camera;
    /// What it follows.
    glm::vec3 Looked() const;
    PlayerUnit const* Followed() const;

    void SetSubTarget(Target target);
    void StartCamerawork(PlayerUnit& unit, float seconds, glm::vec3 way, bool isInterrupting);
    void ResetCamerawork(PlayerUnit& unit, float seconds, bool isInterrupting);
    void StartZoom(PlayerUnit& unit, SkillZoom const& wanted);

    /// From the gate to the squad, before a defence battle.
    void SlideToSquad(float seconds);
    /// From so far that a round area fits in; none goes back.
    void Overlook(std::optional<std::pair<glm::vec3, float>> area) { overlooked = area; }
    bool IsOverlooking() const { return overlooked.has_value(); }

private:
    /// Moves the camera to one side of what it follows, as the unit sees it.
    struct Camerawork
    {
        PlayerUnit* unit;
        float seconds;
        glm::vec3 from, to;
        glm::vec3 forward, right;
        float elapsed = 0;
    };
    struct Zoom : SkillZoom
    {
        PlayerUnit* unit = nullptr;
        float from = 1;
        float elapsed = 0;
        bool isBack = false;
    };

    void LookOver(glm::vec3 centre, float radius);
    void Move(float seconds, float realSeconds);
    void Follow(float realSeconds);
    void UpdateCamerawork(float seconds);
    void UpdateZoom(float seconds);
    void Begin(PlayerUnit& unit, float seconds, glm::vec3 to, bool isInterrupting);

    BattleContext& battle;
    Ref<SceneObject> root;

    Target subTarget;            ///< none: the led unit
    glm::vec3 leftFrom{0};
    float subTargetFor = 0;
    CameraLean lean;

    std::optional<Camerawork> camerawork;
    glm::vec3 shift{0};          ///< in the world
    glm::vec3 moved{0};          ///< by all cameraworks since the last reset, as their units saw it
    std::optional<Zoom> zoom;
    float distance = 1;

    float slide = 0;
    std::optional<std::pair<glm::vec3, float>> overlooked;
};

}
