// Three drones: one shoots, one rams, and one cuts through all that it has locked on.
#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "battle/weapons/Drone.h"

namespace ziz::Battle {

namespace {

constexpr float AboveTarget = 12;

class GunDrone : public DroneUse
{
public:
    using DroneUse::DroneUse;

private:
    bool Act(float seconds) override
    {
        if (IsTimeOver())
            return false;
        Follow(seconds, setting.drone.cruise);
        if (!IsFit(target))
        {
            target = body.FindNearest(setting.range);
            next = setting.interval;
            return true;
        }
        body.LookAlong(target->Position() - body.position);
        if ((next -= seconds) <= 0)
        {
            next = setting.interval;
            Shoot(static_cast<Enemy&>(*target.Get()));
        }
        return true;
    }

    void Shoot(Enemy& enemy)
    {
        glm::vec3 const from = body.position + body.forward * 3.0f;
        unit.battle.effects.Sound(setting.sound);
        unit.battle.effects.Play(setting.flash, from, {.way = WayTo(from, enemy), .tint = unit.look.Glow()});
        for (int shot = 0; shot < setting.hits; ++shot)
        {
            auto bullet = weapon.NewShot(from, WayTo(from, enemy));
            bullet.meet = [&weapon = weapon](Shot& flying, Enemy& met) { return !weapon.Hit(met, flying.position, false); };
            unit.squad.shots.Fire(std::move(bullet));
        }
    }

    Target target;
    float next = 0;
};

class RamDrone : public DroneUse
{
public:
    using DroneUse::DroneUse;

private:
    enum class Step { Waiting, Rushing, Striking, Returning };

    bool Act(float seconds) override
    {
        switch (step)
        {
        case Step::Waiting: return !IsTimeOver() && Wait(seconds);
        case Step::Rushing: Rush(seconds); break;
        case Step::Striking:
            if ((rest -= seconds) <= 0)
                step = Step::Returning, CallBack();
            break;
        case Step::Returning:
            body.height = cruiseHeight;
            if (Follow(seconds, setting.drone.rush))
                step = Step::Waiting;
        }
        return true;
    }

    bool Wait(float seconds)
    {
        Follow(seconds, setting.drone.cruise);
        if ((sinceSearch += seconds) < setting.drone.searchInterval)
            return true;
        sinceSearch = 0;
        target = body.FindNearest(setting.range);
        if (!target)
            return true;
        step = Step::Rushing;
        cruiseHeight = body.height;
        goal = target->Position();
        unit.battle.effects.Sound(setting.sound);
        // Whoever stands in its way is hit, too.
        *ram = PlaceTowards(body.position, body.forward);
        float const way = body.DistanceTo(goal) / setting.drone.rush + StrikeTime;
        weapon.Strike(Region::Circle(setting.drone.radius), [ram = ram] { return *ram; }, way, true);
        return true;
    }

    void Rush(float seconds)
    {
        if (target)
            goal = target->Position();
        body.LookAlong(goal - body.position);
        body.height = goal.y + AboveTarget;
        body.MoveTo(goal, setting.drone.rush * seconds);
        *ram = PlaceTowards(body.position, body.forward);
        if (body.DistanceTo(goal) > setting.drone.near)
            return;
        step = Step::Striking;
        rest = StrikeTime;
        unit.battle.effects.Play(setting.flash, body.position, {.way = body.forward, .scale = setting.size, .tint = unit.look.Glow()});
    }

    static constexpr float StrikeTime = 0.2f;

    Step step = Step::Waiting;
    Target target;
    glm::vec3 goal{0};
    std::shared_ptr<glm::mat4> ram = std::make_shared<glm::mat4>(1);
    float sinceSearch = 0, rest = 0, cruiseHeight = 0;
};

/// Gathers targets where it was called, and then goes through one after the other.
class CutDrone : public DroneUse
{
public:
    using DroneUse::DroneUse;
    ~CutDrone() override { Marks().Release(targets, weapon.MarkOwner()); }

private:
    enum class Step { LockingOn, Approaching, Leaving };

    MultiLockOns& Marks() const { return unit.battle.lockOns.multi; }

    bool Act(float seconds) override
    {
        if (step == Step::LockingOn)
            return LockOn(seconds);
        if (next == targets.size())
            return false;
        if (step == Step::Approaching)
            Approach(seconds);
        else if (body.DistanceTo(exit) < 1)
            GoOn();
        else
            body.MoveTo(exit, setting.drone.cruise * seconds);
        return true;
    }

    bool LockOn(float seconds)
    {
        auto const found = EnemiesIn(unit.battle, Region::Circle(setting.range), PlaceTowards(body.position, body.forward));
        Marks().Register(Targets(found.begin(), found.end()), body.position, weapon.MarkOwner(), setting.locks.perTarget, setting.locks.count);
        targets = Marks().Shots(weapon.MarkOwner());
        age += seconds;
        if (Marks().MayGather(weapon.MarkOwner(), setting.locks.count, age))
            return true;
        step = Step::Approaching;
        return !targets.empty();
    }

    void Approach(float seconds)
    {
        constexpr float Beyond = 30;
        auto* enemy = static_cast<Enemy*>(targets[next].Get());
        if (!enemy || enemy->IsDead())
        {
            Marks().ReleaseTarget(targets[next]);
            return GoOn();
        }
        glm::vec3 const way = GroundWay(enemy->Position() - body.position);
        if (!std::exchange(isCutting, true))
        {
            unit.battle.effects.Sound(setting.sound);
            unit.battle.effects.Play(setting.flash, body.position, {.way = way, .scale = setting.size, .tint = unit.look.Glow()});
        }
        exit = enemy->Position() + way * Beyond;
        body.LookAlong(way);
        body.height = enemy->Position().y + AboveTarget;
        body.MoveTo(enemy->Position(), setting.drone.cruise * seconds);
        if (body.DistanceTo(enemy->Position()) > setting.drone.near)
            return;
        weapon.Hit(*enemy, body.position, true);
        step = Step::Leaving;
    }

    void GoOn()
    {
        ++next;
        isCutting = false;
        step = Step::Approaching;
    }

    Step step = Step::LockingOn;
    Targets targets;
    size_t next = 0;
    glm::vec3 exit{0};
    bool isCutting = false;
    float age = 0;
};

}

std::unique_ptr<WeaponUse> CallGunDrone(ExtendedWeapon& weapon) { return std::make_unique<GunDrone>(weapon); }
std::unique_ptr<WeaponUse> CallRamDrone(ExtendedWeapon& weapon) { return std::make_unique<RamDrone>(weapon); }
std::unique_ptr<WeaponUse> CallCutDrone(ExtendedWeapon& weapon) { return std::make_unique<CutDrone>(weapon); }

}
