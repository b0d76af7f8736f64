#include "battle/effects/TopDownCamera.h"

#include "battle/BattleContext.h"

namespace ziz::Battle {

namespace {

// How it hangs above what it follows: the squad and whom blades reach stand above the panels, and whom guns reach below the gauges
constexpr glm::vec3 Offset{0, 94, -130};
constexpr float FieldOfView = 42;
constexpr float ChestHeight = 10;

constexpr float FocusTime = 0.5f;        // real seconds on the way to another thing to look at
constexpr float SlideSpeed = 0.6f, SlideDelay = 0.2f;     // there when the squad has arrived

/// Straight at what it follows, or beside that.
glm::quat TurnTo(glm::vec3 beside) { return glm::quatLookAtLH(glm::normalize(beside - Offset), glm::vec3(0, 1, 0)); }

glm::vec3 Flattened(glm::vec3 way)
{
    way.y = 0;
    float const length = glm::length(way);
    return length < 1e-5f ? glm::vec3(0) : way / length;
}

float Eased(float share)
{
    share = std::clamp(share, 0.0f, 1.0f);
    return share * share * (3 - 2 * share);
}

glm::vec3 GatePlace(Master::DefenseBattleRecord const& defense) { return {defense.positionX, defense.positionY, defense.positionZ}; }

}

TopDownCamera::TopDownCamera(BattleContext& battle) : battle(battle), root(battle.world->AddChild("CameraFromAbove")), lean(battle)
{
    camera = root->AddChild("Camera").Add<Camera>();
    camera->fieldOfView = FieldOfView;
    auto& transform = camera->Object().transform;
    transform.localPosition = Offset;
    root->transform.localPosition = battle.setup.defense ? GatePlace(*battle.setup.defense) : battle.setup.stage.EndPosition();
}

/// In a pause it rests in its usual place.
void TopDownCamera::Update(float seconds, float realSeconds)
{
    if (overlooked)
        return LookOver(overlooked->first, overlooked->second);
    bool const isPaused = battle.time.IsPause();
    if (!isPaused)
        Move(seconds, realSeconds);
    auto& transform = camera->Object().transform;
    auto const place = Offset + lean.Moved();
    transform.localPosition = isPaused ? place : place * distance + shift;
    transform.localRotation = TurnTo(lean.Turned());
}

/// From farther back than ever, and less steeply; over a wide area from higher up, too.
void TopDownCamera::LookOver(glm::vec3 centre, float radius)
{
    constexpr float Wide = 135, VeryWide = 200, Highest = 900;
    float const away = glm::length(Offset);
    float const up = radius < Wide ? 0 : std::min(radius, Highest);
    float const back = away + (radius < Wide ? -radius : radius > VeryWide ? 0.75f * radius : radius / 3);
    float const down = TurnTo(glm::vec3(0)).x + std::atan(std::atan(radius / away)) / 2;      // the former is about half of how steeply it looks down else
    auto& transform = camera->Object().transform;
    root->transform.localPosition = centre;
    transform.localPosition = Offset + glm::vec3(0, up, -back);
    transform.localRotation = glm::angleAxis(down, glm::vec3(1, 0, 0));
}

void TopDownCamera::Move(float seconds, float realSeconds)
{
    if (battle.conditions.IsGameStart())
    {
        Follow(realSeconds);
        lean.Update(Followed(), bool(subTarget), distance, camera->Size().x / camera->Size().y, seconds);
    }
    float const skillSeconds = battle.hitStops.IsGameStopped() ? 0 : seconds;
    UpdateCamerawork(skillSeconds);
    UpdateZoom(skillSeconds);
}

glm::vec3 TopDownCamera::Looked() const { return root->transform.localPosition + glm::vec3(0, ChestHeight, 0); }

PlayerUnit const* TopDownCamera::Followed() const
{
    auto const* shown = dynamic_cast<PlayerUnit const*>(subTarget.Get());
    return shown ? shown : battle.units->PosessedUnit();
}

/// At once, but for the way to something else that is to be seen.
void TopDownCamera::Follow(float realSeconds)
{
    auto const* unit = battle.units->PosessedUnit();
    if (!unit || unit->IsDead())
        return;
    subTargetFor += realSeconds;
    root->transform.localPosition = subTarget ? glm::mix(leftFrom, subTarget->Position(), std::min(subTargetFor / FocusTime, 1.0f)) : unit->Position();
}

void TopDownCamera::SetSubTarget(Target target)
{
    auto const* unit = battle.units->PosessedUnit();
    leftFrom = subTarget ? subTarget->Position() : unit ? unit->Position() : root->transform.localPosition;
    subTarget = target;
    subTargetFor = 0;
}

void TopDownCamera::Begin(PlayerUnit& unit, float seconds, glm::vec3 to, bool isInterrupting)
{
    if (camerawork)
    {
        if (!isInterrupting)
            return;
        UpdateCamerawork(camerawork->seconds);
    }
    auto const forward = unit.Forward();
    camerawork = {&unit, seconds, moved, to, Flattened(forward), Flattened({forward.z, 0, -forward.x})};
}

void TopDownCamera::StartCamerawork(PlayerUnit& unit, float seconds, glm::vec3 way, bool isInterrupting)
{
    auto const from = camerawork && isInterrupting ? camerawork->to : moved;
    Begin(unit, seconds, from + way, isInterrupting);
}

void TopDownCamera::ResetCamerawork(PlayerUnit& unit, float seconds, bool isInterrupting) { Begin(unit, seconds, glm::vec3(0), isInterrupting); }

void TopDownCamera::UpdateCamerawork(float seconds)
{
    if (!camerawork)
        return;
    auto& work = *camerawork;
    if (work.unit->IsDead())
        work.to = glm::vec3(0), work.elapsed = work.seconds;
    work.elapsed += seconds;
    float const share = work.seconds > 0 ? std::min(work.elapsed / work.seconds, 1.0f) : 1;
    moved = glm::mix(work.from, work.to, share);
    shift = work.forward * moved.z + work.right * moved.x;
    if (share >= 1)
        camerawork.reset();
}

void TopDownCamera::StartZoom(PlayerUnit& unit, SkillZoom const& wanted)
{
    zoom = Zoom{wanted};
    zoom->unit = &unit;
    zoom->from = distance;
    SetSubTarget(wanted.nearer);
}

void TopDownCamera::UpdateZoom(float seconds)
{
    if (!zoom)
        return;
    zoom->elapsed += seconds;
    float const way = std::max(zoom->seconds, 0.01f);
    distance = glm::mix(zoom->from, zoom->isBack ? 1.0f : zoom->distance, Eased(zoom->elapsed / way));
    bool const isOver = zoom->elapsed >= way + (zoom->isBack ? 0 : zoom->hold);
    if (!zoom->isBack && (isOver || zoom->unit->IsDead()))
    {
        zoom->isBack = true;
        zoom->from = distance;
        zoom->elapsed = 0;
        if (subTarget == zoom->nearer)
            SetSubTarget(zoom->farther);
    }
    else if (zoom->isBack && isOver)
    {
        // Somebody else may be to be seen by now.
        if (subTarget == zoom->farther)
            SetSubTarget(nullptr);
        zoom.reset();
    }
}

void TopDownCamera::SlideToSquad(float seconds)
{
    if (!battle.setup.defense)
        return;
    slide += seconds * SlideSpeed;
    float const share = slide <= SlideDelay ? 0 : std::min(2 * std::exp2(10 * (slide - 1)), 1.0f);
    root->transform.localPosition = glm::mix(GatePlace(*battle.setup.defense), battle.setup.stage.EndPosition(), share);
}

}
