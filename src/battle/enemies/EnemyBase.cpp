#include "battle/enemies/EnemyBase.h"

#include "battle/effects/Highlight.h"
#include "battle/enemies/EnemyManager.h"
#include "platform/Frame.h"
#include "platform/content/ContentFile.h"
#include "platform/world/Camera.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

namespace {

constexpr float RiseTime = 0.4f;        // out of the ground
constexpr float FlashTime = 0.07f;
constexpr float KnockDownForce = 100;

glm::vec3 Flat(glm::vec3 way) { return {way.x, 0, way.z}; }

}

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

void EnemyBase::Update()
{
    float const seconds = battle.time.Delta();
    if (phase == EnemyActionPhase::Finish)
        return;
    if (flashFor > 0 && (flashFor -= seconds) <= 0)
        Highlight(body.Get(), highlight);
    if (phase == EnemyActionPhase::Dead)
    {
        Death();
        if ((goneIn -= seconds) <= 0)
        {
            Vanish();
            Hide();
        }
        return;
    }
    if (phase == EnemyActionPhase::Interval && isFrozen)
        return;
    if (risenFor < RiseTime)
        Rise(seconds);

    agent->speed = float(stats.master->speed) * record.MoveSpeedBuff();
    agent->acceleration = agent->speed * 4;
    UpdatePhase();
    if (!IsDead())
        UpdateZones();
    if (IsDead())
        return;
    record.Update(seconds);
    if (IsDead())
        return;
    for (auto const& each : acts)
        if (each->Cool(seconds))
            SetAction();
    animator->speed = IsHitStop() || battle.time.isSkillPause || (IsStun() && phase != EnemyActionPhase::Attack) ? 0 : pace;
}

void EnemyBase::UpdatePhase()
{
    if (phase == EnemyActionPhase::Interval)
        return UpdateInterval();
    if (phase == EnemyActionPhase::Attack)
        return UpdateAttack();
    if (IsHeld())
    {
        Interrupted();
        phase = EnemyActionPhase::Interval;
        return;
    }
    if (phase == EnemyActionPhase::Search && Search())
    {
        phase = EnemyActionPhase::Move;
        Searched();
    }
    else if (phase == EnemyActionPhase::Move && Move())
        phase = EnemyActionPhase::Attackable;
    else if (phase == EnemyActionPhase::Attackable && Attackable() && act)
    {
        phase = EnemyActionPhase::Attack;
        act->Begin();
    }
    if (phase < EnemyActionPhase::Attack)
        ShowMovement();
}

void EnemyBase::UpdateInterval()
{
    if (isSandbag)
        return;
    if (IsHitStop() || IsStun())
    {
        if (isStopMove || IsStun())
            Stop();
        return;
    }
    if (battle.time.isSkillPause)
        return StopForSkill();
    ResumeAfterSkill();
    ShowMovement();
    if (Interval())
        phase = EnemyActionPhase::Search;
}

void EnemyBase::UpdateAttack()
{
    if (battle.time.isSkillPause)
        return StopForSkill();
    ResumeAfterSkill();
    if (act && IsStun())
        act->index = EnemyAct::Cut;
    if (!act || act->Update())
    {
        SwitchBlow(false);
        SwitchWarning(false);
        phase = EnemyActionPhase::Interval;
    }
}

void EnemyBase::StopForSkill() { Stop(); }
void EnemyBase::ResumeAfterSkill() { agent->isStopped = false; }

bool EnemyBase::Interval() { return (attackIntervalTimer -= battle.time.Delta()) <= 0; }

bool EnemyBase::Search()
{
    target = FindNearest();
    return target != nullptr;
}

bool EnemyBase::Move()
{
    if (IsLostTarget())
    {
        Stop();
        phase = EnemyActionPhase::Search;
        return false;
    }
    if (TargetDistance() > attackRange)
    {
        WalkTo(target->Position());
        return false;
    }
    SetAction();
    Stop();
    LookTarget();
    if (!act || TargetDistance() > attackRange)
        return false;
    attackIntervalTimer = act->DrawInterval(battle.dice);
    return true;
}

bool EnemyBase::Attackable()
{
    if (!act || IsLostTarget())
    {
        phase = EnemyActionPhase::Interval;
        attackIntervalTimer = act ? act->DrawInterval(battle.dice) : 0;
        return false;
    }
    if (TargetDistance() > attackableRange)
    {
        phase = EnemyActionPhase::Search;
        return false;
    }
    LookTarget();
    return (attackIntervalTimer -= battle.time.Delta()) <= 0 && act->Use();
}

/// Its feet keep step with the ground.
void EnemyBase::ShowMovement()
{
    if (animator->StateName() == "Damage" && !HasPlayed("Damage"))
        return;
    float const speed = glm::length(agent->Velocity());
    std::string_view const wanted = speed > 1 ? "Walk" : "Idle";
    if (animator->StateName() != wanted)
        Play(wanted);
    if (auto const* state = wanted == "Walk" && animator->GetController() ? animator->GetController()->Find(wanted) : nullptr; state && state->stride > 0)
        pace = speed * state->length / (state->stride * scale);
}

void EnemyBase::Play(std::string_view state)
{
    animator->Play(state);
    pace = 1;
}

void EnemyBase::SetAction()
{
    if (phase == EnemyActionPhase::Attackable || phase == EnemyActionPhase::Attack)
        return;
    act = nullptr;
    EnemyAct const* farthest = nullptr;
    for (auto const& each : acts)
    {
        if (!farthest || each->attackRange > farthest->attackRange)
            farthest = each.get();
        if (each->IsAvailable() && (!act || each->row.priority <= act->row.priority))
            act = each.get();
    }
    auto const* measure = act ? act : farthest;
    attackRange = measure ? measure->attackRange : 0;
    attackableRange = measure ? measure->attackableRange : 0;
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
    auto const way = Flat(place - Position());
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

void EnemyBase::SwitchBlow(bool isOn)
{
    if (!act || (isOn && phase != EnemyActionPhase::Attack))
        return;
    act->blow.Switch(isOn);
    UpdateZones();
}

void EnemyBase::SwitchWarning(bool isOn)
{
    if (act)
        act->warning.Switch(isOn);
}

/// A hit may end the battle, but no unit or attack.
void EnemyBase::UpdateZones()
{
    if (!act)
        return;
    auto const place = PlaceAt(Position()) * glm::mat4_cast(body->transform.Rotation());
    for (auto* unit : act->warning.TakeNewcomers(*battle.units, place))
        if (!unit->IsNotTargeted())
            unit->NoticeIntoAttackIndicator(*this);
    for (auto* unit : act->blow.TakeNewcomers(*battle.units, place))
        if (!IsDead() && !unit->IsNotTargeted() && !battle.time.isSkillPause)
            Strike(*unit, *act);
}

DamageResult EnemyBase::Strike(PlayerUnit& unit, EnemyAct const& attack, DamageType type, bool isThroughBarrier)
{
    auto result = record.CalcEnemyToPlayerDamage(unit.Record(), type, attack.row.attackKind, isThroughBarrier);
    if (!result.IsHit)
    {
        battle.hud->PopMiss(unit.Position());
        return result;
    }
    result.KnockDownForce = attack.isKnockDown ? KnockDownForce : 0;
    result.Direction = Forward();
    result.damageType = int(type);
    result.IsPenetrationBarrier = isThroughBarrier;
    result = unit.ApplyDamage(result);
    if (unit.IsPosession())
        battle.hitStops.Start(attack.hitStop, *this, &unit);
    return result;
}

DamageResult EnemyBase::ApplyDamage(DamageResult result)
{
    if (IsNotTargeted())
        return {};
    if (IsVisible())
        PlayDamage(result);
    if (isSandbag)
        return result;

    currentHp = std::max(currentHp - result.ActualDamageValue, 0);
    if (currentHp > 0)
        record.CheckBuffStartByHP(float(currentHp) / float(stats.hp) * 100);
    record.SetCurrentUserHpParam(stats.hp, currentHp);
    if (currentHp == 0 && !IsDead())
    {
        result.IsDead = true;
        BeginDeath(result);
    }
    return result;
}

void EnemyBase::PlayDamage(DamageResult const& result)
{
    battle.hud->PopDamage(DamagePlace(), result, false);
    ShowHit(result);
    if (result.ActualDamageValue < 1 || isSandbag)
        return;
    flashFor = FlashTime;
    figure->Get<ModelInstance>()->properties.Set("flash", Color(1, 1, 1, 0.75f));
    if (phase < EnemyActionPhase::Attackable && !result.IsDot && !IsHeld())
        Play("Damage");
}

/// Skills bring effects of their own.
void EnemyBase::ShowHit(DamageResult const& result) const
{
    static constexpr std::string_view effects[3][4] = {
        {"Hit", "Hit_Burning", "Hit_Electromagnetic", "Hit_Corrosion"},
        {"Cut", "Cut_Burning", "Cut_Electromagnetic", "Cut_Corrosion"},
        {"Wear", "Wear_Burning", "Wear_Electromagnetic", "Wear_Corrosion"}};
    auto const place = DamagePlace() + glm::vec3(0, stats.master->height * 0.6f, 0) - result.Direction * (radius * 0.6f);
    EffectLook const look{.way = -result.Direction, .scale = std::sqrt(scale), .tint = {1, 0.85f, 0.4f, 1}};
    if (result.ActualDamageValue >= 1 && !result.IsSkill && !result.IsMotionChangeAttack)
    {
        int const element = int(result.AttributeDamage);
        battle.effects.PlayAmongMany(effects[result.IsDot ? 2 : result.IsMelee][element > 3 ? 0 : element], place, look);
    }
    if (result.IsShieldReduced)
        battle.effects.PlayAmongMany("ShieldHit", place, {.way = -result.Direction, .scale = look.scale, .tint = {0.4f, 0.7f, 1, 1}});
}

void EnemyBase::BeginDeath(DamageResult const& result)
{
    phase = EnemyActionPhase::Dead;
    SwitchBlow(false);
    SwitchWarning(false);
    agent->SetEnabled(false);
    collider->SetEnabled(false);
    pace = animator->speed = 1;
    goneIn = PlayDead(result);
    battle.lockOns.multi.ReleaseTarget(this);
    battle.lockOns.area.ReleaseTarget(this);
    side.NoticeDead(*this);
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

void EnemyBase::Splatter(float size) const
{
    battle.effects.Play("Stain", Position(), {.way = Flat(Forward()), .scale = size});
}

}
