// How a unit fights with a gun: shot after shot, until the magazine is empty.
#include "battle/Regions.h"
#include "battle/units/Squad.h"

namespace ziz::Battle {

namespace {

constexpr float ShotTime = 0.125f;       // at the usual speed
constexpr float BulletRadius = 1;
constexpr float MuzzleHeight = 10, MuzzleAhead = 10;
constexpr int GunSound = 6574, GunSounds = 3;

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
    bool const isMoving = unit.mover.IsMoving();
    std::string_view const stance = isMoving ? "GunAttack_Blend" : "GunAttack";
    if (unit.motion.Name() != stance)
    {
        unit.motion.Play(stance, unit.record.AttackSpeedBuff());
        enemy->LockedOn(unit);
    }
    if (nextShot > 0)
        return;
    nextShot = ShotTime;
    Shoot(*enemy);
}

void Attacker::Shoot(Enemy& enemy)
{
    auto& record = unit.record;
    record.counters.AddUseCount(CalcSkillType::Normal);
    auto const way = GroundWay(enemy.Position() - unit.Position());
    auto* muzzle = unit.look.Muzzle();
    glm::vec3 const from = muzzle ? muzzle->transform.Position() : unit.Position() + way * MuzzleAhead + glm::vec3(0, MuzzleHeight, 0);
    // Down to the middle of its target
    float const height = float(enemy.Stats().master->height) / 2;
    float const slope = (height - from.y) / std::max(glm::distance(from, enemy.Position()), 1.0f);

    static constexpr std::string_view effects[] = {"Bullet", "Bullet_Burning", "Bullet_Electromagnetic", "Bullet_Corrosion", "Bullet"};
    Shot shot{.owner = unit.UnitNumber(), .position = from, .way = glm::normalize(way + glm::vec3(0, slope, 0))};
    shot.speed = unit.stats.bulletSpeed;
    shot.life = unit.stats.bulletDuration;
    shot.radius = BulletRadius;
    shot.effect = effects[size_t(record.GetAttackAttribute())];
    shot.tint = unit.look.Glow();
    shot.meet = [this, way, start = unit.Position()](Shot&, Enemy& met) {
        Strike(met, start, way, 1);
        return false;
    };
    unit.squad.shots.Fire(std::move(shot));
    if (muzzle)
        unit.look.effects->GunFire(*muzzle);
    unit.battle.effects.Sound(GunSound + bullets % GunSounds);

    record.CheckBuffStartByAttackRemain(bullets);
    if (--bullets <= 0)
        StartCooling();
    unit.NoticeAttack(bullets);
    ShowCounter();
}

}
