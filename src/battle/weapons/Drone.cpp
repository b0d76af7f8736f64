#include "battle/weapons/Drone.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "platform/content/Animator.h"
#include "platform/world/ModelInstance.h"

namespace ziz::Battle {

namespace {

constexpr float CallTime = 0.5f;         // before it acts, and from its last act until it is gone
constexpr float Height = 30;             // above its unit
constexpr float Back = 5;

}

DroneBody::DroneBody(BattleContext& battle, std::string_view model, glm::vec3 position, glm::vec3 forward)
    : battle(battle), position(position), forward(forward), height(position.y)
{
    if (!battle.world)
        return;
    object = battle.world->AddChild("Drone");
    object->Add<ModelInstance>().SetModel(Model::Load(ModelFile(model)));
    if (auto const motions = MotionsOf(model))
        object->Add<Animator>().SetController(motions);
    Show();
}

DroneBody::~DroneBody() { Hide(); }

void DroneBody::Hide()
{
    if (object)
        object->Destroy();
}

void DroneBody::Show() const
{
    if (!object)
        return;
    object->transform.localPosition = position;
    object->transform.localRotation = glm::angleAxis(std::atan2(forward.x, forward.z), glm::vec3(0, 1, 0));
}

void DroneBody::MoveTo(glm::vec3 goal, float distance)
{
    position += GroundWay(goal - position) * std::min(distance, DistanceTo(goal));
    position.y = height;
}

void DroneBody::LookAlong(glm::vec3 way)
{
    if (auto const ahead = GroundWay(way); ahead != glm::vec3(0))
        forward = ahead;
}

Enemy* DroneBody::FindNearest(float within) const
{
    auto const found = EnemiesIn(battle, Region::Circle(within), PlaceTowards(position, forward));
    return found.empty() ? nullptr : found[0];
}

bool IsFit(Target const& target) { return target && !target->IsNotTargeted() && !target->IsFinish(); }

DroneUse::DroneUse(ExtendedWeapon& weapon)
    : WeaponUse(weapon), body(unit.battle, setting.drone.model, unit.Position() + glm::vec3(0, Height, 0), unit.Forward())
{
    unit.battle.effects.Sound(6619);
    unit.battle.effects.Play("Drone_Call", body.position, {.way = body.forward, .tint = unit.look.Glow()});
}

void DroneUse::Stop()
{
    if (!goneIn)
        Leave();
}

void DroneUse::Leave()
{
    goneIn = CallTime;
    unit.battle.effects.Sound(6621);
    unit.battle.effects.Play("Drone_End", body.position, {.way = body.forward, .tint = unit.look.Glow()});
    body.Hide();
}

bool DroneUse::Update(float seconds)
{
    if (goneIn)
        return (*goneIn -= seconds) > 0;
    age += seconds;
    if (age >= CallTime && !Act(seconds))
        Leave();
    body.Show();
    return true;
}

bool DroneUse::Follow(float seconds, float speed)
{
    float const distance = body.DistanceTo(unit.Position());
    if (distance >= setting.drone.leash)
        isReturning = true;
    if (!isReturning)
        return false;
    if (distance <= Back)
    {
        isReturning = false;
        return true;
    }
    body.LookAlong(unit.Position() - body.position);
    body.MoveTo(unit.Position(), speed * seconds);
    return false;
}

}
