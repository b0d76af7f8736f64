#include "battle/enemies/EnemyBase.h"

#include "battle/Regions.h"
#include "battle/enemies/EnemyManager.h"
#include "platform/world/Camera.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

EnemyBase::EnemyBase(EnemyManager& side, EnemyStats const& stats, std::string_view model)
    : side(side), battle(side.Battle()), stats(stats), record(stats, battle.surroundings, *this), scale(stats.ModelScale()), radius(stats.Radius()),
      walker({}, {0, 0, -1}), motion(MotionsOf(model)), look(battle, stats, model, motion)
{
    motion.onEvent = [this](AnimationEvent const& event) { Answer(event); };
}

void EnemyBase::Init()
{
    for (auto const* row : stats.actions)
        if (auto made = MakeAct(*row))
            acts.push_back(std::move(made));
}

void EnemyBase::Reset(EnemyArrival const& wanted)
{
    arrival = wanted;
    currentHp = stats.hp;
    isStopSelf = isStopMove = isPaused = false;
    isPeaceful = battle.setup.IsMockBattle();
    phase = EnemyActionPhase::Interval;
    waitsFor = 0;
    target = nullptr;
    act = nullptr;
    lift = glm::vec3(0);
    tilt = {1, 0, 0, 0};

    walker.Stop();
    walker.position = wanted.place;
    walker.Push(glm::vec3(0));
    walker.turning = 540;
    if (auto const* unit = FindNearest())
        walker.LookAt(unit->Position());

    record.ResetParams();
    record.SetCurrentUserHpParam(stats.hp, currentHp);
    record.SetBuffAtStartOfBattle();
    record.SetBuffAfterParamAtStartOfBattle();

    for (auto const& each : acts)
        each->Arm();
    SetAction();
    motion.Freeze(false);
    motion.Play("Idle");
    look.Appear(Position(), Forward());
}

PlayerUnit* EnemyBase::FindNearest(float within) const
{
    PlayerUnit* nearest = nullptr;
    float least = within * within;
    for (auto* unit : battle.units->ActiveUnits())
    {
        if (!MayAttack(*unit))
            continue;
        float const distance = glm::distance2(unit->Position(), Position());
        if (distance < least || (!nearest && distance <= least))
            nearest = unit, least = distance;
    }
    return nearest;
}

void EnemyBase::LookAt(glm::vec3 place, float share)
{
    auto const way = GroundWay(place - Position());
    if (way == glm::vec3(0))
        return;
    float const now = std::atan2(walker.forward.x, walker.forward.z);
    float const heading = now + std::remainder(std::atan2(way.x, way.z) - now, 2 * glm::pi<float>()) * share;
    walker.forward = {std::sin(heading), 0, std::cos(heading)};
}

/// A tenth of the way in each sixtieth of a second.
void EnemyBase::LookTarget()
{
    if (target)
        LookAt(target->Position(), 1 - std::pow(0.9f, battle.time.Delta() * 60));
}

bool EnemyBase::IsVisible() const
{
    auto const* camera = battle.camera->View();
    if (!camera)
        return true;
    auto const middle = ModelPosition() + glm::vec3(0, stats.master->height / 2, 0);
    auto const pixel = camera->ToPixel(middle);
    float const reach = camera->ToPixel(middle + camera->Object().transform.Right() * radius).x - pixel.x;
    auto const size = camera->Size();
    return pixel.z > 0 && pixel.x > -reach && pixel.y > -reach && pixel.x < size.x + reach && pixel.y < size.y + reach;
}

void EnemyBase::NoticeStopEnemy(bool isStop, bool isMove)
{
    isStopSelf = isStop;
    isStopMove = isStop && isMove;
}

void EnemyBase::SetPause(bool isOn)
{
    isPaused = isOn;
    motion.Freeze(isOn);
    look.Hold(isOn);
}

Ref<Effect> EnemyBase::Hang(std::string_view effect, glm::vec3 place, EffectLook const& wanted) const
{
    return look.Object() ? battle.effects.Hang(effect, *look.Object(), place, wanted) : nullptr;
}

}
