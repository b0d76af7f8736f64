#include "battle/effects/ThirdPersonCamera.h"

#include "battle/effects/TargetPlaces.h"
#include "battle/units/ZurUnit.h"
#include "framework/store/LocalDataModel.h"

namespace ziz::Battle {

namespace {

constexpr float FieldOfView = 40, WidestFieldOfView = 90, WideningSpeed = 60;
constexpr float ChestHeight = 10.6f;

// The camera's place while a pilot's skill is aimed, announced and used
constexpr glm::vec3 ChoiceArm{0, 80, -40}, CutInArm{16, 4, -44}, SkillArm{24, 6, -70};
constexpr float CutInTurn = 30;
constexpr float ChoiceWay = 20;          // it looks so far ahead of the unit meanwhile

/// Slow on the last bit, fast over long ways.
float SpeedFor(float rest, float slow, float fast, float near, float far)
{
    return slow + (fast - slow) * std::clamp((rest - near) / (far - near), 0.0f, 1.0f);
}

glm::vec3 Approach(glm::vec3 from, glm::vec3 to, float seconds)
{
    auto const way = to - from;
    float const rest = glm::length(way);
    float const step = SpeedFor(rest, 12, 200, 1, 12) * seconds;
    return rest <= step ? to : from + way * (step / rest);
}

float Wrap(float degrees) { return std::remainder(degrees, 360.0f); }

float Turn(float from, float to, float seconds, float fastest)
{
    float const rest = Wrap(to - from);
    float const step = SpeedFor(std::abs(rest), 20, fastest, 2, 180) * seconds;
    return std::abs(rest) <= step ? to : Wrap(from + std::copysign(step, rest));
}

float YawOf(glm::vec3 way) { return glm::degrees(std::atan2(way.x, way.z)); }
float PitchOf(glm::vec3 way) { return -glm::degrees(std::atan2(way.y, std::hypot(way.x, way.z))); }
glm::quat Turned(float yaw, float pitch = 0) { return glm::quat(glm::vec3(0, glm::radians(yaw), 0)) * glm::quat(glm::vec3(glm::radians(pitch), 0, 0)); }

}

glm::vec3 ThirdPersonCamera::Pose::Eye() const { return root + Turned(rootYaw) * arm; }
float ThirdPersonCamera::Pose::Heading() const { return rootYaw + YawOf(Straight()) + yaw; }
float ThirdPersonCamera::Pose::Tilt() const { return PitchOf(Straight()) + pitch; }

void ThirdPersonCamera::Pose::LookAlong(glm::vec3 way)
{
    yaw = Wrap(YawOf(way) - rootYaw - YawOf(Straight()));
    pitch = PitchOf(way) - PitchOf(Straight());
}

glm::vec3 ThirdPersonCamera::Pose::Straight() const
{
    constexpr float Behind = 40;
    return glm::mix(glm::vec3(0, 0, Behind), -arm, std::clamp(-arm.z / Behind, 0.0f, 1.0f));
}

ThirdPersonCamera::ThirdPersonCamera(BattleContext& battle) : battle(battle), config(LocalDataModel::Get<LocalData::UserConfigData>())
{
    camera = battle.world->AddChild("CameraBehind").Add<Camera>();
    camera->fieldOfView = FieldOfView;
}

ThirdPersonCamera::Scene ThirdPersonCamera::SceneOf(PlayerUnit const& unit)
{
    return unit.IsSkillRegionSelect() ? Scene::Choice : unit.IsViewCharacterSkillCutIn() ? Scene::CutIn : unit.IsEnableCharacterSkill() ? Scene::Skill : Scene::Fight;
}

/// Whoever was the last to begin with a pilot's skill; else the led one.
PlayerUnit* ThirdPersonCamera::FindFollowed() const
{
    PlayerUnit* user = nullptr;
    for (auto* unit : battle.units->ActiveUnits())
    {
        auto const scene = SceneOf(*unit);
        if (scene == Scene::Choice || scene == Scene::CutIn)
            return unit;
        if (scene == Scene::Skill && (!user || unit == followed))
            user = unit;
    }
    return user ? user : battle.units->PosessedUnit();
}

void ThirdPersonCamera::Aim(PlayerUnit const& unit, std::vector<glm::vec3> const& targets)
{
    auto const* chest = unit.ModelChest();
    glm::vec3 const usualArm(config->battle3DCameraCameraPositionX, config->battle3DCameraCameraPositionY, -config->battle3DCameraCameraPositionZ);
    wanted.root = {unit.Position().x, chest ? chest->transform.Position().y : ChestHeight, unit.Position().z};
    wanted.arm = scene == Scene::Choice ? ChoiceArm : scene == Scene::CutIn ? CutInArm : scene == Scene::Skill ? SkillArm : usualArm;
    wanted.rootYaw = YawOf(unit.Forward()) + (scene == Scene::CutIn ? CutInTurn : 0);

    auto looked = wanted.root;
    if (!targets.empty())
    {
        auto low = targets[0], high = targets[0];
        for (auto const& place : targets)
            low = glm::min(low, place), high = glm::max(high, place);
        looked = (low + high) / 2.0f;
        wanted.rootYaw = YawOf(looked - wanted.root);
    }
    else if (scene == Scene::Choice)
    {
        // It would turn away below the finger.
        wanted.rootYaw = battle.input.IsAiming() ? now.rootYaw : wanted.rootYaw;
        if (static_cast<ZurUnit const&>(unit).skills.pilot.IsAimed())
            looked = unit.Position() + Turned(wanted.rootYaw) * glm::vec3(0, 0, ChoiceWay);
    }
    else if (scene != Scene::Skill && usualArm.z >= 0)
        looked = wanted.Eye() + unit.Forward();      // beside its unit or before it
    wanted.LookAlong(looked - wanted.Eye());
}

void ThirdPersonCamera::Update(float seconds, float realSeconds)
{
    auto const* unit = FindFollowed();
    if (unit && !battle.time.IsPausedFor(PauseReason::Avoidance))
        Follow(*unit, seconds, realSeconds);
    auto& transform = camera->Object().transform;
    transform.localPosition = now.Eye();
    transform.localRotation = Turned(now.Heading(), now.Tilt());
}

void ThirdPersonCamera::Follow(PlayerUnit const& unit, float seconds, float realSeconds)
{
    scene = SceneOf(unit);
    auto const* before = std::exchange(followed, &unit);
    auto const targets = scene == Scene::Choice || scene == Scene::CutIn ? std::vector<glm::vec3>() : TargetPlaces(battle, unit);
    Aim(unit, targets);
    if (!before)
        now = wanted;

    float const step = scene == Scene::Choice ? realSeconds : seconds;
    now.root = Approach(now.root, wanted.root, step);
    now.arm = Approach(now.arm, wanted.arm, step);
    if (scene != Scene::Fight || (!battle.input.MoveStick() && !battle.input.LookOffset()))
    {
        TurnToAim(step);
        float const widening = WideningSpeed * seconds;
        camera->fieldOfView += std::clamp(FieldOfViewFor(targets) - camera->fieldOfView, -widening, widening);
    }
    else
        TurnByHand(step);
}

void ThirdPersonCamera::TurnToAim(float seconds)
{
    float const fastest = float(config->battle3DCameraAutoRotateSpeed);
    now.rootYaw = Turn(now.rootYaw, wanted.rootYaw, seconds, fastest);
    now.yaw = Turn(now.yaw, wanted.yaw, seconds, fastest);
    now.pitch = Turn(now.pitch, wanted.pitch, seconds, fastest);
}

float ThirdPersonCamera::FieldOfViewFor(std::vector<glm::vec3> const& targets) const
{
    float widest = 0;
    for (auto const& place : targets)
    {
        float const angle = std::abs(Wrap(YawOf(place - now.Eye()) - now.Heading()));
        widest = std::max(widest, std::min(angle, 180 - angle));
    }
    float const needed = 2 * glm::degrees(std::atan(std::tan(glm::radians(widest)) * camera->Size().y / camera->Size().x));
    return targets.size() > 1 ? std::clamp(needed, FieldOfView, WidestFieldOfView) : FieldOfView;
}

void ThirdPersonCamera::TurnByHand(float seconds)
{
    camera->fieldOfView = FieldOfView;
    auto const offset = battle.input.LookOffset();
    if (!offset)
        return;
    float const length = glm::length(*offset), deadZone = float(config->battle3DCameraLookStickDeadZone);
    auto const turn = *offset * (std::max(length - deadZone, 0.0f) / std::max(length, 1.0f) * float(config->battle3DCameraLookStickSensitivity) * 0.001f);
    now.rootYaw = Wrap(now.rootYaw + turn.x);
    now.yaw = Turn(now.yaw, 0, seconds, float(config->battle3DCameraAutoRotateSpeed));
    now.pitch += std::clamp(now.Tilt() - (config->battle3DCameraLookStickInvertY ? -turn.y : turn.y), -90.0f, 90.0f) - now.Tilt();
}

}
