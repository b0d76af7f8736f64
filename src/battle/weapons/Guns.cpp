// Weapons that shoot once, straight ahead: a heavy shot, one that goes through enemies, one that bursts, and a ball of light.
#include "battle/units/Squad.h"
#include "battle/weapons/WeaponUse.h"

namespace ziz::Battle {

namespace {

void Splinter(ExtendedWeapon const& weapon, glm::vec3 from, Target const& struck)
{
    if (struck && !struck->IsNotTargeted() && !weapon.unit.battle.conditions.IsGameEnd())
        weapon.Hit(static_cast<Enemy&>(*struck.Get()), from, false);
}

class GunUse : public WeaponUse
{
public:
    GunUse(ExtendedWeapon& weapon, Enemy& enemy) : WeaponUse(weapon), way(unit.AimAt(enemy)) { Aim(enemy.Position()); }

    bool Update(float seconds) override
    {
        time += seconds;
        if (time >= WindUp && !std::exchange(hasFired, true))
            for (int shot = 0; shot < setting.hits; ++shot)
                Fire();
        return time < WindUp + setting.shot.life;
    }

private:
    void Fire()
    {
        auto shot = weapon.NewShot(unit.MuzzlePlace(), way);
        shot.origin = unit.Position();
        shot.passesObstacles = setting.shot.pierce > 1;
        shot.meet = [&weapon = weapon, isBursting = setting.burst.radius > 0, left = setting.shot.pierce](Shot& flying, Enemy& met) mutable {
            bool const isHit = weapon.Hit(met, flying.position, false);
            for (int splinter = 1; splinter <= weapon.setting->shot.splinters; ++splinter)
                weapon.unit.battle.timers.After(0.2f * float(splinter), [&weapon, from = flying.position, struck = Target(&met)] { Splinter(weapon, from, struck); });
            return !isBursting && (!isHit || --left > 0);
        };
        shot.end = [&weapon = weapon](Shot& flown) { weapon.Burst(flown.position); };
        unit.squad.shots.Fire(std::move(shot));
        unit.battle.effects.Play(setting.flash, unit.MuzzlePlace(), {.way = way, .scale = 2, .tint = unit.look.Glow()});
    }

    glm::vec3 way;
    float time = 0;
    bool hasFired = false;
};

/// Rolls over everyone on its way, and gets smaller with each of them.
class EnergyBallUse : public WeaponUse
{
public:
    EnergyBallUse(ExtendedWeapon& weapon, Enemy& enemy) : WeaponUse(weapon), way(unit.AimAt(enemy)) { Aim(enemy.Position()); }

    bool Update(float seconds) override
    {
        constexpr float ChargeTime = 0.76f, Rest = 0.26f;
        time += seconds;
        if (time >= WindUp && !shot)
            Charge();
        if (time >= WindUp + ChargeTime && !ball)
            Launch();
        return !ball || !ball->isSpent || (restsFor += seconds) < Rest;
    }

    /// A ball that still rolls is gone soon.
    void Stop() override
    {
        if (ball)
            ball->isLate = true;
    }

private:
    struct Ball
    {
        float size = 1;
        float sinceHit = 0;
        bool isSpent = false, isLate = false;
    };

    /// It leaves from there, wherever its unit has gone meanwhile.
    void Charge()
    {
        constexpr float Radius = 4;
        shot = weapon.NewShot(unit.MuzzlePlace(), way);
        shot->origin = unit.Position();
        shot->radius = Radius * setting.shot.size;
        shot->passesObstacles = true;
        unit.battle.effects.Play("Charge", shot->position, {.way = way, .scale = setting.shot.size, .tint = unit.look.Glow()});
    }

    void Launch()
    {
        static constexpr float SmallestBall = 0.5f, HitInterval = 0.1f, LastTime = 0.2f;
        ball = std::make_shared<Ball>();
        shot->fly = [ball = ball](Shot& flying, float seconds) {
            flying.position += flying.way * (flying.speed * seconds);
            flying.position.y = std::max(flying.position.y, 3 * flying.scale);
            if (ball->isLate)
                flying.life = std::min(flying.life, LastTime);
            // It hits again whoever is still inside.
            if (!flying.met.empty() && (ball->sinceHit += seconds) >= HitInterval)
                flying.met.clear();
        };
        shot->meet = [ball = ball, &weapon = weapon, &setting = setting](Shot& flying, Enemy& met) {
            bool const isFirst = flying.met.size() == 1, isHit = weapon.Hit(met, flying.position, false);
            if (!isFirst)
                return true;
            ball->sinceHit = 0;
            if (!isHit)
                return true;
            if (ball->size <= SmallestBall)
                return false;
            float const left = 1 - setting.shot.shrink / 100;
            ball->size *= left;
            flying.radius *= left;
            if (flying.object)
                flying.object->transform.localScale = glm::vec3(ball->size);
            return true;
        };
        shot->end = [ball = ball, &weapon = weapon](Shot& flown) {
            ball->isSpent = true;
            auto const& unit = weapon.unit;
            unit.battle.effects.Play("EnergyBurst", flown.position, {.scale = weapon.setting->shot.size, .tint = unit.look.Glow()});
        };
        unit.squad.shots.Fire(std::move(*shot));
    }

    glm::vec3 way;
    float time = 0, restsFor = 0;
    std::optional<Shot> shot;        ///< since it charges
    std::shared_ptr<Ball> ball;
};

}

std::unique_ptr<WeaponUse> ShootGun(ExtendedWeapon& weapon) { return UseOnMainTarget<GunUse>(weapon); }
std::unique_ptr<WeaponUse> ShootEnergyBall(ExtendedWeapon& weapon) { return UseOnMainTarget<EnergyBallUse>(weapon); }

}
