#include "battle/effects/ThirdPersonCamera.h"

#include "battle/units/ZurUnit.h"
#include "framework/store/LocalDataModel.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

namespace {

constexpr float FieldOfView = 32, ChoiceFieldOfView = 42, WidestFieldOfView = 90, WideningSpeed = 60;
constexpr float ChestHeight = 10.6f;

// The camera's place while a skill is chosen, announced and used
constexpr glm::vec3 RegionArm{0, 80, -60}, CutInArm{-10, 2, 34}, SkillArm{24, 16, -64};
// From the place that the player has set to where it looks over comrades' heads, and down on the enemies' feet
constexpr glm::vec3 Higher{-16, 29, -4};

/// Slow on the last bit, fast over long ways.
float SpeedFor(float rest, float slow, float fast, float near, float far)
{
    return slow + (fast - slow) * std::clamp((rest - near) / (far - near), 0.0f, 1.0f);
}

glm::vec3 Approach(glm::vec3 from, glm::vec3 to, float seconds)
{
    auto const way = to - from;
    float const rest = glm::length(way);
    float const step = SpeedFor(rest, 12, 160, 1, 50) * seconds;
    return rest <= step ? to : from + way * (step / rest);
}

/// However fast the unit flies, it stays in the picture and above the panels.
glm::vec3 KeepUp(glm::vec3 place, glm::vec3 unit)
{
    constexpr float Farthest = 8, Highest = 7;
    auto behind = place - unit;
    behind.y = std::clamp(behind.y, -Highest, Highest);
    return unit + behind * std::min(Farthest / std::max(glm::length(behind), 1.0f), 1.0f);
}

float Wrap(float degrees) { return std::remainder(degrees, 360.0f); }

float Turn(float from, float to, float seconds, float fastest)
{
    float const rest = Wrap(to - from);
    float const step = SpeedFor(std::abs(rest), 20, fastest, 2, 120) * seconds;
    return std::abs(rest) <= step ? to : Wrap(from + std::copysign(step, rest));
}

float YawOf(glm::vec3 way) { return glm::degrees(std::atan2(way.x, way.z)); }
float PitchOf(glm::vec3 way) { return -glm::degrees(std::atan2(way.y, std::hypot(way.x, way.z))); }
glm::quat Turned(float yaw, float pitch = 0) { return glm::quat(glm::vec3(0, glm::radians(yaw), 0)) * glm::quat(glm::vec3(glm::radians(pitch), 0, 0)); }

}

ThirdPersonCamera::ThirdPersonCamera(BattleContext& battle) : battle(battle), config(LocalDataModel::Get<LocalData::UserConfigData>())
{
    camera = battle.world->AddChild("CameraBehind").Add<Camera>();
    camera->fieldOfView = FieldOfView;
}

/// Whoever is about to use a pilot's skill, or does; else the led one. The fall of a gate ends the battle, so it comes first.
PlayerUnit* ThirdPersonCamera::FindFollowed() const
{
    for (auto* unit : battle.units->AllUnits())
        if (unit->IsGate() && unit->IsDead())
            return unit;
    for (auto* unit : battle.units->ActiveUnits())
        if (unit->IsSkillRegionSelect() || unit->IsViewCharacterSkillCutIn() || unit->IsEnableCharacterSkill())
            return unit;
    return battle.units->PosessedUnit();
}

ThirdPersonCamera::Scene ThirdPersonCamera::SceneOf(PlayerUnit const& unit)
{
    return unit.IsSkillRegionSelect() ? Scene::Choice : unit.IsViewCharacterSkillCutIn() ? Scene::CutIn : unit.IsEnableCharacterSkill() ? Scene::Skill : Scene::Fight;
}

std::vector<glm::vec3> ThirdPersonCamera::SkillTargets(PlayerUnit const& unit) const
{
    std::vector<glm::vec3> places;
    auto const add = [&](Targets const& targets) {
        for (auto const& target : targets)
            if (target && !target->IsDead())
                places.push_back(target->Position());
    };
    auto const& machine = static_cast<ZurUnit const&>(unit);
    if (unit.IsEnableCharacterSkill() || unit.IsEnableZurSkill())
        add(battle.lockOns.multi.Shown(unit.UnitNumber()));
    for (auto const* skill : {&machine.skills.pilot, &machine.skills.zur})
        if (places.empty() && skill->IsRunning() && skill->MeansEnemies())
            add(skill->Meant());
    if (places.empty() && unit.IsEnableExpandWeapon())
        for (auto const& weapon : machine.weapons)
            add(battle.lockOns.multi.Shown(weapon.MarkOwner()));
    if (places.empty())
        if (auto const* target = unit.MainTarget())
            places.push_back(target->Position());
    return places;
}

ThirdPersonCamera::Aim ThirdPersonCamera::AimFor(PlayerUnit const& unit) const
{
    bool const isChoosing = unit.IsSkillRegionSelect(), isCutIn = unit.IsViewCharacterSkillCutIn();
    auto const* chest = unit.ModelChest();
    float const height = chest ? chest->transform.Position().y : ChestHeight;

    Aim aim{.root = {unit.Position().x, std::max(height, ChestHeight * 0.6f), unit.Position().z}, .fieldOfView = isChoosing ? ChoiceFieldOfView : FieldOfView};
    aim.arm = isChoosing                      ? RegionArm
              : isCutIn                       ? CutInArm
              : unit.IsEnableCharacterSkill() ? SkillArm
                                              : glm::vec3(config->battle3DCameraCameraPositionX, config->battle3DCameraCameraPositionY, -config->battle3DCameraCameraPositionZ) + Higher;

    auto const targets = isChoosing || isCutIn ? std::vector<glm::vec3>{} : SkillTargets(unit);
    // Beside its unit or before it, it would look down on it.
    bool const isBehind = isChoosing || isCutIn || unit.IsEnableCharacterSkill() || config->battle3DCameraCameraPositionZ > 0;
    auto looked = aim.root;
    // It would turn away below the finger.
    aim.rootYaw = isChoosing && battle.input.IsAiming() ? rootYaw : YawOf(unit.IsGate() ? -unit.Forward() : unit.Forward());
    if (!targets.empty())
    {
        auto low = targets[0], high = targets[0];
        for (auto const& place : targets)
            low = glm::min(low, place), high = glm::max(high, place);
        auto const middle = (low + high) / 2.0f;
        if (glm::distance2(glm::vec2(middle.x, middle.z), glm::vec2(aim.root.x, aim.root.z)) > 100)
            aim.rootYaw = YawOf(middle - aim.root);
        // Both in the picture: the unit and what it fights
        looked = glm::mix(aim.root, glm::vec3(middle.x, aim.root.y, middle.z), isBehind ? 0.2f : 1);
    }
    else if (!isBehind)
        looked += Turned(aim.rootYaw) * glm::vec3(0, 0, 100);
    auto const eye = aim.root + Turned(aim.rootYaw) * aim.arm, way = looked - eye;
    aim.yaw = Wrap(YawOf(way) - aim.rootYaw);
    aim.pitch = PitchOf(way);
    if (targets.size() > 1)
        aim.fieldOfView = FieldOfViewFor(targets, eye, YawOf(way));
    return aim;
}

/// Those who stand all around don't fit in any picture.
float ThirdPersonCamera::FieldOfViewFor(std::vector<glm::vec3> const& targets, glm::vec3 eye, float heading) const
{
    constexpr float most = 80;
    float widest = 0;
    for (auto const& place : targets)
        widest = std::max(widest, std::abs(Wrap(YawOf(place - eye) - heading)));
    if (widest >= most)
        return FieldOfView;
    float const wanted = 2 * glm::degrees(std::atan(std::tan(glm::radians(widest)) * camera->Size().y / camera->Size().x));
    return std::clamp(wanted, FieldOfView, WidestFieldOfView);
}

void ThirdPersonCamera::Update(float seconds, float realSeconds)
{
    auto const* unit = FindFollowed();
    if (!unit || battle.time.IsPausedFor(PauseReason::Avoidance))
        return;
    auto const aim = AimFor(*unit);
    auto const before = std::exchange(scene, SceneOf(*unit));
    bool const isCut = std::exchange(shown, unit) != unit || (scene != before && (scene == Scene::CutIn || before == Scene::CutIn));
    if (scene == Scene::Choice)
        seconds = realSeconds;

    if (isCut)
    {
        root = aim.root, arm = aim.arm;
        rootYaw = aim.rootYaw, yaw = aim.yaw, pitch = aim.pitch;
        camera->fieldOfView = aim.fieldOfView;
    }
    root = KeepUp(Approach(root, aim.root, seconds), aim.root);
    arm = Approach(arm, aim.arm, seconds);
    if (scene != Scene::Fight || (!battle.input.MoveStick() && !battle.input.LookOffset()))
        TurnTo(aim, seconds);
    else
        TurnByHand();
    Place();
}

void ThirdPersonCamera::TurnTo(Aim const& aim, float seconds)
{
    float const fastest = float(config->battle3DCameraAutoRotateSpeed);
    rootYaw = Turn(rootYaw, aim.rootYaw, seconds, fastest);
    yaw = Turn(yaw, aim.yaw, seconds, fastest);
    pitch = Turn(pitch, aim.pitch, seconds, fastest);
    float const step = WideningSpeed * seconds;
    camera->fieldOfView += std::clamp(aim.fieldOfView - camera->fieldOfView, -step, step);
}

void ThirdPersonCamera::TurnByHand()
{
    camera->fieldOfView = FieldOfView;
    auto const offset = battle.input.LookOffset();
    float const length = offset ? glm::length(*offset) : 0;
    float const deadZone = float(config->battle3DCameraLookStickDeadZone);
    if (length <= deadZone)
        return;
    auto const turn = *offset * ((length - deadZone) / length * float(config->battle3DCameraLookStickSensitivity) * 0.001f);
    rootYaw = Wrap(rootYaw + turn.x);
    pitch = std::clamp(pitch - (config->battle3DCameraLookStickInvertY ? -turn.y : turn.y), -80.0f, 80.0f);
}

void ThirdPersonCamera::Place()
{
    auto& transform = camera->Object().transform;
    transform.localPosition = root + Turned(rootYaw) * arm;
    transform.localRotation = Turned(rootYaw + yaw, pitch);
}

}
