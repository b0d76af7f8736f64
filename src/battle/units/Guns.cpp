// How a unit fights with a gun: shot after shot, until the magazine is empty.
#include "battle/Regions.h"
#include "battle/effects/ElementLook.h"
#include "battle/units/Squad.h"
#include "platform/world/Navigation.h"

namespace ziz::Battle {

namespace {

constexpr float ShotTime = 0.125f;       // at the usual speed
constexpr float BulletRadius = 1;

/// It shoots standing, or on its way: ahead, across or backwards.
std::string_view StanceAgainst(Enemy const& enemy, ZurUnit const& unit)
{
    constexpr float Aside = 0.707f;
    auto const& destination = unit.mover.Destination();
    if (!destination)
        return "GunAttack";
    float const ahead = glm::dot(GroundWay(*destination - unit.Position()), GroundWay(enemy.Position() - unit.Position()));
    return ahead > Aside ? "GunAttack_Blend" : ahead > -Aside ? "GunAttack_Blend90" : "GunAttack_Blend180";
}

}

void Attacker::FightWithGun()
{
    nextShot -= unit.battle.time.Delta() * unit.record.AttackSpeedBuff();
    auto* enemy = MainTarget();
    if (!enemy || DistanceTo(unit.Position(), *enemy) > Reach())
    {
        nextShot = std::max(nextShot, 0.0f);
        return;
    }
    isShooting = true;
    if (auto const stance = StanceAgainst(*enemy, unit); unit.motion.Name() != stance)
    {
        unit.motion.Play(stance, unit.record.AttackSpeedBuff());
        enemy->LockedOn(unit);
    }
    if (nextShot > 0 || !Navigation::IsClear(unit.MuzzlePlace(), MiddleOf(*enemy)))
        return;
    nextShot = ShotTime;
    Shoot(*enemy);
}

void Attacker::Shoot(Enemy& enemy)
{
    auto& record = unit.record;
    record.counters.AddUseCount(CalcSkillType::Normal);
    auto const way = GroundWay(enemy.Position() - unit.Position());
    auto const from = unit.MuzzlePlace();

    Shot shot{.owner = unit.UnitNumber(), .position = from, .origin = unit.Position(), .way = unit.AimAt(enemy)};
    shot.speed = unit.stats.bulletSpeed;
    shot.life = unit.stats.bulletDuration;
    shot.radius = BulletRadius;
    shot.effect = ElementLook::Of(record.GetAttackAttribute()).bullet;
    shot.tint = unit.look.Glow();
    shot.meet = [this, way, start = unit.Position()](Shot&, Enemy& met) {
        Strike(met, start, way, 1);
        return false;
    };
    unit.squad.shots.Fire(std::move(shot));
    if (auto* muzzle = unit.look.Muzzle())
        unit.look.effects->GunFire(*muzzle);
    PlayShot(unit.battle, unsigned(unit.stats.capacity - bullets));

    record.CheckBuffStartByAttackRemain(bullets);
    if (--bullets <= 0)
        StartCooling();
    unit.NoticeAttack(bullets);
}

}
