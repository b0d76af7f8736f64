// Weapons whose missiles follow their targets: one after whom the unit fights, or many that share out whom they have locked on.
#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "battle/weapons/WeaponUse.h"

namespace ziz::Battle {

namespace {

/// What a missile does when it arrives, or when its time is over.
void Arm(Shot& missile, ExtendedWeapon& weapon)
{
    missile.meet = [&weapon](Shot& flying, Enemy& met) {
        weapon.Hit(met, flying.position, false);
        return false;
    };
    missile.end = [&weapon](Shot& flown) { weapon.Burst(flown.position); };
}

class MissileUse : public WeaponUse
{
public:
    MissileUse(ExtendedWeapon& weapon, Enemy& enemy) : WeaponUse(weapon), target(enemy), way(unit.AimAt(enemy)) { Aim(enemy.Position()); }

    bool Update(float seconds) override
    {
        constexpr float Rest = 1;
        time += seconds;
        if (time >= WindUp && !std::exchange(hasFired, true))
            Launch();
        return time < WindUp + Rest;
    }

private:
    /// It keeps its height. Once its target is gone it flies straight on, as it was shot.
    void Launch()
    {
        auto missile = weapon.NewShot(unit.MuzzlePlace(), way);
        missile.fly = [target = target, way = way](Shot& shot, float seconds) mutable {
            if (target && target->IsNotTargeted())
                target = nullptr;
            float const step = shot.speed * seconds;
            glm::vec3 const rest = target ? GroundPoint(target->Position()) - GroundPoint(shot.position) : way * step;
            shot.way = GroundWay(rest);
            shot.position += shot.way * std::min(step, glm::length(rest));
        };
        Arm(missile, weapon);
        unit.squad.shots.Fire(std::move(missile));
    }

    Target target;
    glm::vec3 way;
    float time = 0;
    bool hasFired = false;
};

/// Gathers targets for as long as it may, and then sends a missile for each lock.
class VolleyUse : public WeaponUse
{
public:
    explicit VolleyUse(ExtendedWeapon& weapon) : WeaponUse(weapon) { LockOn(); }
    ~VolleyUse() override { Marks().Release(targets, weapon.MarkOwner()); }

    bool FindsAnyone() const { return !targets.empty(); }

    bool Update(float seconds) override
    {
        constexpr float Rest = 1.2f;
        if (!isLaunching)
        {
            Gather(seconds);
            return true;
        }
        if ((next -= seconds) <= 0 && launched < int(targets.size()))
        {
            next = setting.interval;
            Launch(targets[size_t(launched++)]);
        }
        bool const areAllGone = launched == int(targets.size()) && *ended == launched;
        return !areAllGone || (restsFor += seconds) < Rest;
    }

private:
    MultiLockOns& Marks() const { return unit.battle.lockOns.multi; }

    void LockOn()
    {
        auto const found = EnemiesIn(unit.battle, Region::Rectangle(setting.width, setting.range), PlaceTowards(unit.Position(), unit.Forward()));
        Marks().Register(Targets(found.begin(), found.end()), unit.Position(), weapon.MarkOwner(), setting.locks.perTarget, setting.locks.count);
        targets = Marks().Shots(weapon.MarkOwner());
    }

    void Gather(float seconds)
    {
        LockOn();
        time += seconds;
        if (Marks().MayGather(weapon.MarkOwner(), setting.locks.count, time))
            return;
        isLaunching = true;
        next = WindUp;
        if (!targets.empty())
            unit.battle.effects.Sound(setting.sound);
    }

    void Launch(Target const& target)
    {
        constexpr glm::vec3 Rack(8, 14, -6);
        auto& dice = unit.battle.dice;
        auto missile = weapon.NewShot(unit.Position() + unit.Turned(Rack), unit.Forward());
        missile.fly = BackOffFirst({.speed = 25, .growth = dice.Between(20.0f, 30.0f), .isRight = dice.Hits(0.5f)}, [target](Shot& shot, float seconds) {
            if (target && !target->IsDead())
                shot.way = WayTo(shot.position, static_cast<Enemy&>(*target.Get()));
            FlyOn(shot, seconds);
        });
        Arm(missile, weapon);
        missile.end = [arrive = std::move(missile.end), ended = ended](Shot& flown) {
            arrive(flown);
            ++*ended;
        };
        unit.squad.shots.Fire(std::move(missile));
    }

    Targets targets;
    float time = 0, next = 0, restsFor = 0;
    bool isLaunching = false;
    int launched = 0;
    std::shared_ptr<int> ended = std::make_shared<int>(0);
};

}

std::unique_ptr<WeaponUse> LaunchMissile(ExtendedWeapon& weapon) { return UseOnMainTarget<MissileUse>(weapon); }

std::unique_ptr<WeaponUse> LockOnAndLaunch(ExtendedWeapon& weapon)
{
    auto use = std::make_unique<VolleyUse>(weapon);
    return use->FindsAnyone() ? std::move(use) : nullptr;
}

}
