// Both views of a battle, and who of them is on.
#pragma once

#include "battle/effects/CameraBoom.h"
#include "battle/effects/CameraShaker.h"
#include "battle/effects/SeeThrough.h"
#include "battle/effects/ThirdPersonCamera.h"
#include "battle/effects/TopDownCamera.h"

namespace ziz::Battle {

class BattleCameras final : public BattleCamera
{
public:
    /// The battle has its world. From now on its input knows what a finger points at.
    explicit BattleCameras(BattleContext& battle);
    ~BattleCameras() override;

    void StartShake(CameraShake const& shake) override { shaker.Start(shake); }
    void SetSubTarget(Target target) override { above.SetSubTarget(target); }
    void DefenseBattleStartUpdate() override;
    void SetEmergencyAvoidanceCamera(glm::vec3 centre, float radius) override;
    void RevertToCameraBeforeAvoidance() override;

    void StartSkillCamerawork(PlayerUnit& unit, float seconds, glm::vec3 way, bool isInterrupting) override
    {
        above.StartCamerawork(unit, seconds, way, isInterrupting);
    }
    void ResetSkillCamerawork(PlayerUnit& unit, float seconds, bool isInterrupting) override { above.ResetCamerawork(unit, seconds, isInterrupting); }
    void ZoomToSkill(PlayerUnit& unit, SkillZoom const& zoom) override { above.StartZoom(unit, zoom); }

    void SetThirdPerson(bool isOn) override;
    bool IsThirdPerson() const override { return isThirdPerson; }
    Camera* View() const override;

private:
    void Update();
    /// The player may have the view change to pilots' skills and back, and may choose so while he fights.
    bool IsSwitchedToSkill() const;
    void Show(bool isFromBehind);
    /// Brings a camera where it has room between these. What it follows stays where it is in the picture.
    void Settle(Camera& camera, CameraBoom& boom, StageWalls const& between, glm::vec3 looked);

    BattleContext& battle;
    std::shared_ptr<LocalData::UserConfigData> config;
    TopDownCamera above;
    ThirdPersonCamera behind;
    CameraBoom aboveBoom, behindBoom;
    CameraShaker shaker;
    SeeThrough seeThrough;
    std::shared_ptr<StageData const> stage;
    StageWalls walls;            ///< of that stage
    Ref<Component> steps;
    bool isThirdPerson = false;
};

}
