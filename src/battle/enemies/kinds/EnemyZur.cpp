#include "battle/enemies/kinds/EnemyZur.h"

#include "master/mecha/Weapon.h"
#include "master/mecha/WeaponKind.h"
#include "master/mecha/ZurNames.h"
#include "platform/content/ContentFile.h"

namespace ziz::Battle {

namespace {

constexpr size_t Magazine = 6;
constexpr float BulletHeight = 9;
constexpr float DeathTime = 1.6f;
constexpr int FirstShotSound = 6574, ShotSounds = 8;
constexpr Color Light{1, 0.6f, 0.3f, 1};

}

EnemyZur::EnemyZur(EnemyManager& side, EnemyStats const& stats)
    : EnemyBase(side, stats, Master::OrDefault(Master::ZurModelMaster::GetById(stats.master->modelId)).model)
{
    effects.emplace(battle, *body);
    auto const& weapon = Master::OrDefault(Master::WeaponMaster::GetById(stats.master->weaponId));
    auto const* model = Master::WeaponModelMaster::GetById(weapon.modelId);
    if (auto* hand = figure->FindDeep("WeaponAttach_R"); hand && model)
    {
        auto& held = hand->AddChild(model->model);
        held.Add<ModelInstance>().SetModel(Model::Load(ContentPath(fmt::format("world/models/{}.tree", model->model))));
        muzzle = held.FindDeep("LaunchPosition");
    }
    for (size_t i = 0; i < Magazine; ++i)
        bullets.push_back({battle.effects.Hang("Bullet", *body, {}, {.tint = Light, .isVital = true})});
}

/// Its second value is a rate of fire, its third and fourth are the bullets' speed and time.
std::unique_ptr<EnemyAct> EnemyZur::MakeAct(Master::EnemyActionSetRecord const& row)
{
    auto made = std::make_unique<EnemyAct>(row, [this] { return Fire(); });
    made->attackRange = made->attackableRange = row.value1_1;
    made->SetInterval(0.3f, 0.6f);
    return made;
}

void EnemyZur::Reset(EnemyArrival const& wanted)
{
    for (auto& bullet : bullets)
        End(bullet);
    circleAt.reset();
    isMoving = false;
    EnemyBase::Reset(wanted);
}

void EnemyZur::Update()
{
    EnemyBase::Update();
    float const seconds = battle.time.Delta();
    if (!battle.hitStops.IsGameStopped())
        MoveBullets(seconds);
    effects->Update(seconds, isMoving);
}

bool EnemyZur::Interval()
{
    SetAction();
    if (!act)
    {
        Circle();
        return false;
    }
    circleAt.reset();
    return EnemyBase::Interval();
}

/// Around the middle of the field, until its gun is ready.
void EnemyZur::Circle()
{
    float const around = battle.tuning.avoidanceMovementRadius;
    if (!circleAt)
        circleAt = std::atan2(Position().z, Position().x) + 0.6f;
    *circleAt += agent->speed / around * battle.time.Delta();
    WalkTo(glm::vec3(std::cos(*circleAt), 0, std::sin(*circleAt)) * around);
}

void EnemyZur::ShowMovement()
{
    if (animator->StateName() == "Damage" && !HasPlayed("Damage"))
        return;
    bool const isFast = glm::length(agent->Velocity()) > 3;
    if (isFast != isMoving)
        isFast ? effects->MoveStart(agent->Velocity()) : effects->MoveEnd();
    isMoving = isFast;
    std::string_view const wanted = isMoving ? "GunAttack_Move" : "GunAttack_Idle";
    if (animator->StateName() != wanted)
        Play(wanted);
}

bool EnemyZur::Fire()
{
    if (act->index == EnemyAct::Cut || IsLostTarget())
        return true;
    if (act->index == 0)
    {
        Play("GunAttack");
        act->index = 1;
        shots = 0;
        nextShotIn = 0;
    }
    LookTarget();
    if ((nextShotIn -= battle.time.Delta()) > 0)
        return false;
    if (shots == bullets.size())
        return true;
    nextShotIn = 1 / std::max(act->row.value1_2, 0.1f);
    Shoot(bullets[shots++]);
    return false;
}

void EnemyZur::Shoot(Bullet& bullet)
{
    bullet.place = muzzle ? muzzle->transform.Position() : Position() + glm::vec3(0, BulletHeight, 0);
    bullet.way = target->Position() - bullet.place;
    bullet.way.y = 0;
    if (glm::length(bullet.way) < 0.01f)
        return;
    bullet.way = glm::normalize(bullet.way);
    bullet.left = act->row.value1_4;
    if (bullet.effect)
        bullet.effect->Play();
    if (muzzle)
        effects->GunFire(*muzzle);
    battle.effects.Sound(FirstShotSound + int(shots) % ShotSounds);
}

void EnemyZur::MoveBullets(float seconds)
{
    for (auto& bullet : bullets)
    {
        if (bullet.left <= 0)
            continue;
        bullet.place += bullet.way * (acts[0]->row.value1_3 * seconds);
        bullet.left -= seconds;
        if (bullet.effect)
        {
            auto& transform = bullet.effect->Object().transform;
            transform.SetPosition(bullet.place);
            transform.SetRotation(glm::quatLookAtLH(bullet.way, glm::vec3(0, 1, 0)));
        }
        auto const units = battle.units->ActiveUnits();
        auto const hit = std::ranges::find_if(units, [&](auto* unit) {
            return glm::distance(glm::vec2(unit->Position().x, unit->Position().z), glm::vec2(bullet.place.x, bullet.place.z)) < unit->Radius();
        });
        if (hit != units.end() && !(*hit)->IsNotTargeted() && !battle.time.isSkillPause)
            Strike(**hit, *acts[0], DamageType::BULLET);
        if (hit != units.end() || bullet.left <= 0)
            End(bullet);
    }
}

void EnemyZur::End(Bullet& bullet)
{
    bullet.left = 0;
    if (bullet.effect)
        bullet.effect->Clear();
}

void EnemyZur::PlayDamage(DamageResult const& result)
{
    EnemyBase::PlayDamage(result);
    if (!result.IsDot)
        effects->Damage(result.IsMelee);
}

float EnemyZur::PlayDead(DamageResult const&)
{
    Play("Dead");
    effects->Dead();
    return DeathTime;
}

}
