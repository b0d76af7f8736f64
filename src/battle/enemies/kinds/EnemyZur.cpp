#include "battle/enemies/kinds/EnemyZur.h"

#include "app/sound/Sounds.h"
#include "battle/BattleContext.h"
#include "battle/Regions.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/WeaponKind.h"
#include "master/mecha/ZurNames.h"
#include "platform/world/ModelInstance.h"

namespace ziz::Battle {

namespace {

constexpr float DeathTime = 1.6f;
constexpr float ShortPause = 0.5f;       // after something kept it from its attack
constexpr float EdgeRoom = 15;

float AngleOf(glm::vec3 place) { return glm::degrees(std::atan2(place.z, place.x)); }

Master::WeaponRecord const& WeaponOf(EnemyStats const& stats) { return Master::OrDefault(Master::WeaponMaster::GetById(stats.master->weaponId)); }

}

EnemyZur::EnemyZur(EnemyManager& side, EnemyStats const& stats)
    : EnemyBase(side, stats, Master::OrDefault(Master::ZurModelMaster::GetById(stats.master->modelId)).model), weaponKind(WeaponOf(stats).weaponKind), rows(stats.actions)
{
    std::ranges::reverse(rows);
    std::ranges::stable_sort(rows, {}, &Master::EnemyActionSetRecord::priority);
    if (!look.Object())
        return;
    effects.emplace(battle, *look.Object());
    auto const* model = Master::WeaponModelMaster::GetById(WeaponOf(stats).modelId);
    if (auto* hand = look.Node("WeaponAttach_R"); hand && model)
    {
        weapon = hand->AddChild(model->model);
        weapon->Add<ModelInstance>().SetModel(Model::Load(ModelFile(model->model)));
    }
}

/// The rows of its set are the shots of one burst, or the blows of one combo: the first tells when, how far and how fast.
std::unique_ptr<EnemyAct> EnemyZur::MakeAct(Master::EnemyActionSetRecord const& row)
{
    if (!acts.empty())
        return nullptr;
    auto made = std::make_unique<EnemyAct>(row, [this] { return Attack(); });
    made->attackRange = made->attackableRange = RangeOf(row);
    made->SetInterval(float(row.initialCooltime), float(row.normalCooltime));
    return made;
}

void EnemyZur::HitAs(size_t turn) { acts[0]->attackKind = rows[std::min(turn, rows.size() - 1)]->attackKind; }

void EnemyZur::Reset(EnemyArrival const& wanted)
{
    circleAt.reset();
    isMoving = false;
    EnemyBase::Reset(wanted);
    walker.turning = battle.tuning.zurAgentAngularSpeed;
}

void EnemyZur::Update()
{
    constexpr float slow = 3;
    SetMoving(!IsStun() && glm::length(walker.Velocity()) > slow);
    EnemyBase::Update();
    if (effects)
        effects->Update(battle.time.Delta(), isMoving);
}

bool EnemyZur::Interval()
{
    if (IsLostTarget())
        return true;
    Circle();
    if (IsLooking())
        LookTarget();
    if (!EnemyBase::Interval())
        return false;
    circleAt.reset();
    return true;
}

/// It is soon in range again, so it starts without another pause.
bool EnemyZur::Attackable()
{
    if (IsLostTarget())
    {
        Interrupted();
        phase = EnemyActionPhase::Interval;
        return false;
    }
    if (TargetDistance() > attackableRange)
    {
        phase = EnemyActionPhase::Search;
        return false;
    }
    return true;
}

void EnemyZur::Interrupted()
{
    waitsFor = ShortPause;
    circleAt.reset();
}

bool EnemyZur::Attack()
{
    if (std::exchange(act->index, std::max(act->index, 1)) == 0)
        BeginFight();
    if (act->index != EnemyAct::Cut && !IsLostTarget())
    {
        if (TargetDistance() > radius + target->Radius())
            walker.destination = target->Position();
        else
            walker.Stop();
        LookAt(target->Position());
        if (!Fight())
            return false;
    }
    waitsFor = act->DrawInterval(battle.dice);
    return true;
}

/// It runs past its target, not through it.
void EnemyZur::BeginCircle()
{
    auto const& tuning = battle.tuning;
    float const own = AngleOf(Position()), other = AngleOf(target->Position());
    bool const isBack = (other > own && other - own <= 180) || (own > other && own - other > 180);
    circleWay = isBack ? -1 : 1;

    float const distance = glm::length(Position()), targetDistance = glm::length(target->Position());
    float ahead = circleWay * tuning.diffAngleMiddle;
    if (targetDistance < distance)
        ahead = circleWay * (targetDistance <= tuning.centerRadius ? tuning.diffAngleNear : tuning.diffAngleFar);
    else if (distance <= tuning.centerRadius)
        ahead = 180 - (TargetDistance() > tuning.nearbyDistance ? circleWay * tuning.diffAngleFar : 0);
    circleAt = own + ahead;
}

/// Around the middle of the field, as fast as it can.
void EnemyZur::Circle()
{
    auto const& tuning = battle.tuning;
    float const around = tuning.avoidanceMovementRadius < tuning.fieldRadius ? tuning.avoidanceMovementRadius : std::max(tuning.fieldRadius - EdgeRoom, 0.0f);
    if (!circleAt)
        BeginCircle();
    *circleAt = std::remainder(*circleAt + circleWay * glm::degrees(float(stats.master->speed) / std::max(around, 1.0f)) * battle.time.Delta(), 360.0f);
    float const angle = glm::radians(*circleAt);
    walker.destination = glm::vec3(std::cos(angle), 0, std::sin(angle)) * around;
}

void EnemyZur::SetMoving(bool wanted)
{
    if (std::exchange(isMoving, wanted) != wanted && effects)
        isMoving ? effects->MoveStart(GroundWay(walker.Velocity())) : effects->MoveEnd();
}

void EnemyZur::ShowMovement()
{
    if (!isMoving && motion.Tag() == "Move")
        motion.Keep("MoveLanding", weaponKind);
    else if (motion.IsLoop() || motion.IsOver() || (isMoving && motion.Tag() == "Attack"))
        motion.Keep(Stance(isMoving), weaponKind);
}

void EnemyZur::Answer(AnimationEvent const& event)
{
    if (effects && event.name.starts_with("GroundSpark"))
        effects->GroundSparks(event.name == "GroundSparkOn");
    else
        EnemyBase::Answer(event);
}

void EnemyZur::PlayDamage(DamageResult const& result)
{
    EnemyBase::PlayDamage(result);
    if (effects && !result.IsDot)
        effects->Damage(result.IsMelee);
}

/// What burns and eats is heard as on all enemies.
void EnemyZur::PlayDamageSound(DamageResult const& result) const
{
    if (result.IsDot || (!result.IsMelee && result.AttributeDamage != AttributeEffect::Normal))
        EnemyBase::PlayDamageSound(result);
    else if (result.ActualDamageValue >= 1)
        PlayStruck(battle, result.IsMelee);
}

float EnemyZur::PlayDead(DamageResult const&)
{
    motion.Play("Dead");
    battle.effects.Sound(Modules::Cue{"se/battle/enemy", "se_enemy_machine_down"});
    if (effects)
        effects->Dead();
    return DeathTime;
}

}
