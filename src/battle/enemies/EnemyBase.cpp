#include "battle/enemies/EnemyBase.h"

#include "battle/effects/Highlight.h"
#include "battle/enemies/EnemyManager.h"
#include "platform/content/ContentFile.h"
#include "platform/world/Camera.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

EnemyBase::EnemyBase(EnemyManager& side, EnemyStats const& stats, std::string_view model)
    : side(side), battle(side.Battle()), stats(stats), record(stats, battle.surroundings, *this), scale(stats.master->modelScale > 0 ? stats.master->modelScale : 1),
      radius(std::hypot(float(stats.master->length), float(stats.master->width)) / 2)
{
    auto& object = side.Field().AddChild(std::string(model));
    body = object;
    object.SetActive(false);
    object.tag = "Enemy";
    object.layer = LayerNumber("Enemy");
    agent = object.Add<NavigationAgent>();
    collider = object.Add<Collider>();
    glm::vec3 const size(stats.master->width, stats.master->height, stats.master->length);
    collider->region = Region::Box(size, {0, size.y / 2, 0});

    auto& shown = object.AddChild("Model");
    figure = shown;
    shown.transform.localScale = glm::vec3(scale);
    shown.Add<ModelInstance>().SetModel(Model::Load(ContentPath(fmt::format("world/models/{}.tree", model))));
    animator = shown.Add<Animator>();
    animator->On("PlaySound").Subscribe(*animator, [this](auto const&) { PlayAttackSound(); });
    for (bool const isOn : {true, false})
    {
        animator->On(isOn ? "AttackColliderOn" : "AttackColliderOff").Subscribe(*animator, [this, isOn](auto const&) { SwitchBlow(isOn); });
        animator->On(isOn ? "IndicatorOn" : "IndicatorOff").Subscribe(*animator, [this, isOn](auto const&) { SwitchWarning(isOn); });
    }
}

EnemyBase::~EnemyBase()
{
    if (body)
        body->Destroy();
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
    isStopSelf = isStopMove = isFrozen = false;
    isSandbag = battle.setup.IsMockBattle();
    phase = EnemyActionPhase::Interval;
    attackIntervalTimer = 0;
    target = nullptr;
    act = nullptr;
    flashFor = 0;
    risenFor = 0;

    body->SetActive(true);
    figure->SetActive(true);
    figure->transform.localRotation = {1, 0, 0, 0};
    agent->SetEnabled(true);
    agent->priority = GetPriority(int(stats.master->weight));
    agent->radius = radius;
    agent->angularSpeed = 540;
    agent->isStopped = false;
    agent->Warp(wanted.place);
    collider->SetEnabled(true);
    Highlight(body.Get(), SkillHighlightType::None);

    record.ResetParams();
    record.SetCurrentUserHpParam(stats.hp, currentHp);
    record.SetBuffAtStartOfBattle();
    record.SetBuffAfterParamAtStartOfBattle();

    for (auto const& each : acts)
        each->Arm();
    SetAction();
    if (auto* unit = FindNearest())
        LookAt(unit->Position());
    Play("Idle");
    Rise(0);
}

/// Out of the ground.
void EnemyBase::Rise(float seconds)
{
    constexpr float RiseTime = 0.4f;
    if (risenFor >= RiseTime)
        return;
    risenFor += seconds;
    float const left = std::max(1 - risenFor / RiseTime, 0.0f);
    figure->transform.localPosition = {0, -left * left * float(stats.master->height) * 1.5f, 0};
}

void EnemyBase::Hide()
{
    phase = EnemyActionPhase::Finish;
    agent->SetEnabled(false);
    body->SetActive(false);
}

void EnemyBase::Halt()
{
    agent->SetEnabled(false);
    animator->speed = 0;
}

void EnemyBase::Play(std::string_view state)
{
    animator->Play(state);
    pace = 1;
}

PlayerUnit* EnemyBase::FindNearest(float within) const
{
    PlayerUnit* nearest = nullptr;
    float least = within * within;
    for (auto* unit : battle.units->ActiveUnits())
    {
        if (battle.setup.defense && !unit->IsGate())
            continue;
        float const distance = glm::distance2(unit->Position(), Position());
        if (distance < least || (!nearest && distance <= least))
            nearest = unit, least = distance;
    }
    return nearest;
}

void EnemyBase::LookAt(glm::vec3 place, float share)
{
    auto way = place - Position();
    way.y = 0;
    if (glm::length2(way) < 1e-10f)
        return;
    auto const wanted = glm::angleAxis(std::atan2(way.x, way.z), glm::vec3(0, 1, 0));
    auto& transform = body->transform;
    transform.SetRotation(glm::slerp(transform.Rotation(), wanted, share));
}

/// A tenth of the way in each sixtieth of a second.
void EnemyBase::LookTarget()
{
    if (target)
        LookAt(target->Position(), 1 - std::pow(0.9f, battle.time.Delta() * 60));
}

void EnemyBase::WalkTo(glm::vec3 place)
{
    agent->isStopped = false;
    agent->SetDestination(place);
}

void EnemyBase::Stop()
{
    agent->ResetPath();
    agent->isStopped = true;
}

void EnemyBase::Place(glm::vec3 place)
{
    body->transform.SetPosition(place);
    agent->SetNextPosition(place);
}

bool EnemyBase::IsVisible() const
{
    auto const* camera = battle.camera->View();
    if (!camera)
        return true;
    auto const pixel = camera->ToPixel(Position() + glm::vec3(0, stats.master->height / 2, 0));
    auto const size = camera->Size();
    return pixel.z > 0 && pixel.x > 0 && pixel.y > 0 && pixel.x < size.x && pixel.y < size.y;
}

void EnemyBase::NoticeStopEnemy(bool isStop, bool isMove)
{
    isStopSelf = isStop;
    isStopMove = isStop && isMove;
    if (isStopMove && !IsDead())
        Stop();
}

void EnemyBase::SetSkillRangeColor(SkillHighlightType type)
{
    highlight = type;
    Highlight(body.Get(), type);
}

}
