#include "battle/enemies/kinds/GunZur.h"

#include "battle/BattleContext.h"
#include "battle/Regions.h"
#include "platform/world/Navigation.h"

namespace ziz::Battle {

namespace {

constexpr float BulletHeight = 9, BulletRadius = 1;
constexpr float BeyondField = 50;
constexpr Color Light{1, 0.6f, 0.3f, 1};

}

GunZur::GunZur(EnemyManager& side, EnemyStats const& stats) : EnemyZur(side, stats), muzzle(weapon ? weapon->FindDeep("LaunchPosition") : nullptr)
{
    for (size_t i = 0; i < stats.actions.size(); ++i)
        bullets.push_back({Hang("Bullet", {}, {.tint = Light, .isVital = true})});
}

void GunZur::Update()
{
    EnemyZur::Update();
    if (!IsDead() && !battle.hitStops.IsGameStopped())
        for (auto& bullet : bullets)
            if (bullet.left > 0)
                Fly(bullet, battle.time.Delta());
}

bool GunZur::Fight()
{
    if (shots == bullets.size())
        return true;
    std::string_view const stance = walker.destination ? "GunAttack_Blend" : "GunAttack";
    if (motion.Name() != stance)
        motion.Play(stance);
    if ((sinceShot += battle.time.Delta()) < 1 / std::max(FireRateOf(act->row), 0.1f))
        return false;
    sinceShot = 0;
    Shoot(bullets[shots++]);
    return false;
}

void GunZur::Shoot(Bullet& bullet)
{
    bullet.place = muzzle ? muzzle->transform.Position() : Position() + glm::vec3(0, BulletHeight, 0);
    bullet.way = GroundWay(target->Position() - bullet.place);
    bullet.left = BulletTimeOf(act->row);
    if (bullet.effect)
        bullet.effect->Play();
    if (muzzle)
        effects->GunFire(*muzzle);
    PlayShot(battle, unsigned(shots));
}

void GunZur::Fly(Bullet& bullet, float seconds)
{
    auto const from = bullet.place;
    bullet.place += bullet.way * (BulletSpeedOf(acts[0]->row) * seconds);
    bullet.left -= seconds;
    if (bullet.effect)
    {
        auto& transform = bullet.effect->Object().transform;
        transform.SetPosition(bullet.place);
        transform.SetRotation(glm::quatLookAtLH(bullet.way, glm::vec3(0, 1, 0)));
    }
    for (auto* unit : battle.units->ActiveUnits())
        if (DistanceToWay(unit->Position(), from, bullet.place) < unit->Radius() + BulletRadius)
        {
            End(bullet);
            HitAs(size_t(&bullet - bullets.data()));
            if (!unit->IsNotTargeted() && !battle.time.isSkillPause)
                Strike(*unit, *acts[0], DamageType::BULLET);
            return;
        }
    bool const isLost = std::hypot(bullet.place.x, bullet.place.z) > battle.tuning.fieldRadius + BeyondField;
    if (bullet.left <= 0 || isLost || !Navigation::IsClear(from, bullet.place))
        End(bullet);
}

void GunZur::End(Bullet& bullet)
{
    bullet.left = 0;
    if (bullet.effect)
        bullet.effect->Clear();
}

void GunZur::EndAll()
{
    for (auto& bullet : bullets)
        End(bullet);
}

float GunZur::PlayDead(DamageResult const& result)
{
    EndAll();
    return EnemyZur::PlayDead(result);
}

}
