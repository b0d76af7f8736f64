// Weapons that throw something to a place ahead: bombs that burst there, and a boomerang that comes back.
#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "battle/weapons/WeaponUse.h"

namespace ziz::Battle {

namespace {

/// Always as far as the weapon throws, the way that the enemy stands.
glm::vec3 LandingPlace(ZurUnit const& unit, Enemy const& enemy, float distance)
{
    return GroundPoint(unit.Position()) + GroundWay(enemy.Position() - unit.Position()) * distance;
}

/// Through the air, and there in time.
Flight ArcTo(glm::vec3 from, glm::vec3 to, float time, float gravity)
{
    float const rise = (to.y - from.y - gravity * time * time / 2) / time;
    return [=, age = 0.0f](Shot& shot, float seconds) mutable {
        age = std::min(age + seconds, time);
        glm::vec3 const before = shot.position;
        shot.position = glm::mix(from, to, age / time);
        shot.position.y = from.y + rise * age + gravity * age * age / 2;
        if (shot.position != before)
            shot.way = glm::normalize(shot.position - before);
    };
}

/// One lands and rolls on; several burst where they land, one after the other.
class BombUse : public WeaponUse
{
public:
    BombUse(ExtendedWeapon& weapon, Enemy& enemy) : WeaponUse(weapon), goal(LandingPlace(unit, enemy, setting.thrown.distance)) { Aim(goal); }

    bool Update(float seconds) override
    {
        constexpr float RollTime = 1.3f;
        time += seconds;
        if (fired < setting.count)
        {
            if (time >= WindUp + float(fired) * setting.interval)
                Throw();
            return true;
        }
        bool const isOver = Rolls() || *landed == fired;
        return !isOver || (restsFor += seconds) < (Rolls() ? RollTime : WindUp);
    }

private:
    bool Rolls() const { return setting.kind == ExpandWeaponKind::BombShot; }

    void Throw()
    {
        constexpr float RollFrom = 0.7f, RollSpeed = 30;
        glm::vec3 const from = unit.MuzzlePlace();
        glm::vec3 const end = Rolls() ? glm::mix(GroundPoint(from), goal, RollFrom) : goal;
        float const flight = std::max(setting.thrown.time, 0.01f);
        float const roll = glm::distance(end, goal) / RollSpeed;
        auto shot = weapon.NewShot(from, unit.Forward());
        shot.life = flight + roll;
        shot.fly = [arc = ArcTo(from, end, flight, setting.thrown.gravity), goal = goal, left = flight](Shot& flying, float seconds) mutable {
            if (left > 0)
                arc(flying, seconds);
            else if (glm::distance(flying.position, goal) > 0.1f)
                flying.position += GroundWay(goal - flying.position) * std::min(RollSpeed * seconds, glm::distance(flying.position, goal));
            left -= seconds;
        };
        shot.end = [&weapon = weapon, landed = landed](Shot& flown) {
            weapon.Burst(flown.position);
            ++*landed;
        };
        unit.squad.shots.Fire(std::move(shot));
        unit.battle.effects.Play(setting.flash, from, {.way = unit.Forward(), .scale = 2, .tint = unit.look.Glow()});
        ++fired;
    }

    glm::vec3 goal;
    float time = 0, restsFor = 0;
    int fired = 0;
    std::shared_ptr<int> landed = std::make_shared<int>(0);
};

/// Flies a wide circle ahead of its unit, and then back into its hand.
class BoomerangUse : public WeaponUse
{
public:
    BoomerangUse(ExtendedWeapon& weapon, Enemy& enemy) : WeaponUse(weapon), goal(LandingPlace(unit, enemy, setting.thrown.distance)) { Aim(goal); }

    bool Update(float seconds) override
    {
        if (time < WindUp && (time += seconds) >= WindUp)
            Throw();
        return !*isBack;
    }

private:
    void Throw()
    {
        constexpr float Height = 13, Span = 9, Sweep = 320, ReturnPace = 5.5f, Caught = 5;
        float const circleTime = glm::distance(GroundPoint(unit.Position()), goal) / glm::pi<float>() / std::max(setting.shot.speed, 1.0f);
        auto shot = weapon.NewShot({unit.Position().x, Height, unit.Position().z}, unit.Forward());
        shot.radius = Span;
        shot.life = HUGE_VALF;
        shot.passesObstacles = true;
        shot.fly = [&unit = unit, goal = goal, circleTime, age = 0.0f](Shot& flying, float seconds) mutable {
            glm::vec3 const home = unit.Position();
            if ((age += seconds) < circleTime)
            {
                glm::vec3 const middle = (home + goal) / 2.0f;
                float const turn = glm::radians(Sweep / circleTime * seconds);
                flying.position = middle + glm::angleAxis(turn, glm::vec3(0, 1, 0)) * (flying.position - middle);
            }
            else
            {
                float const distance = std::hypot(home.x - flying.position.x, home.z - flying.position.z);
                flying.position += GroundWay(home - flying.position) * std::min(flying.speed * ReturnPace * seconds, distance);
                flying.isOver = distance <= Caught || unit.IsDead();
            }
            flying.position.y = Height;
        };
        shot.meet = [&weapon = weapon](Shot& flying, Enemy& met) {
            weapon.Hit(met, flying.position, false);
            return true;
        };
        shot.end = [isBack = isBack](Shot&) { *isBack = true; };
        unit.squad.shots.Fire(std::move(shot));
    }

    glm::vec3 goal;
    float time = 0;
    std::shared_ptr<bool> isBack = std::make_shared<bool>(false);
};

}

std::unique_ptr<WeaponUse> ThrowBombs(ExtendedWeapon& weapon) { return UseOnMainTarget<BombUse>(weapon); }
std::unique_ptr<WeaponUse> ThrowBoomerang(ExtendedWeapon& weapon) { return UseOnMainTarget<BoomerangUse>(weapon); }

}
