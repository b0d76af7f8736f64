#include "battle/effects/BattleCameras.h"

#include "battle/BattleContext.h"
#include "framework/store/LocalDataModel.h"
#include "platform/Clock.h"
#include "platform/world/Stage.h"

#include <glm/gtx/quaternion.hpp>

namespace ziz::Battle {

namespace {

/// Everyone has moved by then.
class LateSteps : public Component
{
public:
    std::function<void()> step;

private:
    void OnLateUpdate() override
    {
        if (step)
            step();
    }
};

}

BattleCameras::BattleCameras(BattleContext& battle)
    : battle(battle), config(LocalDataModel::Get<LocalData::UserConfigData>()), above(battle), behind(battle), aboveBoom(battle), behindBoom(battle), seeThrough(battle)
{
    auto& late = battle.world->Add<LateSteps>();
    late.step = [this] { Update(); };
    steps = late;

    auto const mode = battle.setup.stage.cameraMode;
    SetThirdPerson(mode == CameraMode::ThirdPerson || (mode == CameraMode::Switchable && config->enableBattleThirdPersonCamera));

    battle.input.groundBelow = [this](glm::vec2 pixel) -> std::optional<glm::vec3> {
        auto const* camera = View();
        if (!camera)
            return {};
        auto const ray = camera->ThroughPixel(pixel);
        if (ray.way.y >= -0.01f)
            return {};
        return ray.from - ray.way * (ray.from.y / ray.way.y);
    };
    battle.input.cameraHeading = [this] { return isThirdPerson ? behind.Heading() : 0; };
}

BattleCameras::~BattleCameras()
{
    if (steps)
    {
        static_cast<LateSteps&>(*steps).step = nullptr;
        steps->Destroy();
    }
    battle.input.groundBelow = [](glm::vec2) { return std::nullopt; };
    battle.input.cameraHeading = [] { return 0.0f; };
}

Camera* BattleCameras::View() const
{
    return behind.camera && behind.camera->IsActiveAndEnabled() ? behind.camera.Get() : above.camera.Get();
}

void BattleCameras::Update()
{
    auto const& clock = GetClock();
    if (auto const present = Stage::Current(); std::exchange(stage, present) != present)
        walls = StageWalls(*stage);
    above.Update(clock.delta, clock.unscaledDelta);
    behind.Update(clock.delta, clock.unscaledDelta);
    if (!above.IsOverlooking())
    {
        Settle(*above.camera, aboveBoom, {}, above.Looked());    // looks through what is in its way
        if (!battle.time.IsPause())
            above.camera->Object().transform.localPosition += shaker.Step(clock.delta);
    }
    Settle(*behind.camera, behindBoom, walls, behind.Looked());
    if (!isThirdPerson && !above.IsOverlooking())
        Show(IsSwitchedToSkill());
    auto const lookThrough = [&](auto const& shown) { seeThrough.Update(*shown.camera, walls, shown.Looked(), shown.Followed(), clock.unscaledDelta); };
    View() == behind.camera.Get() ? lookThrough(behind) : lookThrough(above);
}

bool BattleCameras::IsSwitchedToSkill() const
{
    return battle.setup.stage.cameraMode == CameraMode::Switchable && config->battle3DCameraAutoCameraSwitch && behind.IsSkillShown();
}

void BattleCameras::Settle(Camera& camera, CameraBoom& boom, StageWalls const& between, glm::vec3 looked)
{
    constexpr float Near = 20;       // so little ahead, what it follows leaves the picture
    auto& transform = camera.Object().transform;
    auto const wanted = transform.Position(), place = boom.Fit(between, looked, wanted, battle.time.IsPause() ? 0 : GetClock().unscaledDelta);
    if (float const ahead = glm::dot(transform.Forward(), looked - wanted); ahead > 0 && place != wanted)
    {
        auto const turn = glm::rotation(glm::normalize(looked - wanted), glm::normalize(looked - place));
        transform.SetRotation(glm::slerp(glm::quat(1, 0, 0, 0), turn, std::min(ahead / Near, 1.0f)) * transform.Rotation());
    }
    transform.SetPosition(place);
}

void BattleCameras::SetThirdPerson(bool isOn)
{
    isThirdPerson = isOn;
    if (!above.IsOverlooking())
        Show(isOn);
}

void BattleCameras::Show(bool isFromBehind)
{
    above.camera->SetEnabled(!isFromBehind);
    behind.camera->SetEnabled(isFromBehind);
}

void BattleCameras::DefenseBattleStartUpdate() { above.SlideToSquad(battle.time.Delta()); }

void BattleCameras::SetEmergencyAvoidanceCamera(glm::vec3 centre, float radius)
{
    above.Overlook(std::pair(centre, radius));
    Show(false);
}

void BattleCameras::RevertToCameraBeforeAvoidance()
{
    above.Overlook({});
    Show(isThirdPerson);
}

}
