// What a skill shoots: bullets that go through enemies, and missiles that find them and burst.
#include "battle/Regions.h"
#include "battle/skills/SkillAttacks.h"
#include "battle/units/Squad.h"
#include "platform/world/Model.h"

namespace ziz::Battle {

using Skill::Data::BulletControllerType;

namespace {

glm::vec3 Scatter(Dice& dice, glm::vec3 place, glm::vec3 range)
{
    for (int axis = 0; axis < 3; ++axis)
        if (range[axis] != 0)
            place[axis] += dice.Between(-range[axis], range[axis]);
    return place;
}

}

/// Several locks on one target get a missile each.
void SkillAttacks::Shoot(ZURSkillAttackGunShootParam const& param)
{
    auto const* set = FindSet(param.setNumber, false);
    auto const* attack = set ? Master::SkillAttackRangeMaster::GetById(set->attackDataId) : nullptr;
    if (!attack)
        return;
    auto targets = unit.battle.lockOns.multi.Shots(unit.UnitNumber());
    bool const isOneEach = attack->bulletControllerType == BulletControllerType::MultiLock && !targets.empty();
    if (targets.empty())
        targets = aim.targets;
    int const count = isOneEach ? int(targets.size()) : attack->bulletStock;
    volleys.push_back({attack, &Master::OrDefault(Master::SkillAttackBulletMaster::GetById(attack->bulletDataId)), param, std::move(targets), count});
}

glm::vec3 SkillAttacks::LaunchPlace(Master::SkillAttackRangeRecord const& attack) const
{
    auto const offset = attack.shootPosRandom ? Scatter(unit.battle.dice, attack.offsetPosition, attack.shootPosRandomRange) : attack.offsetPosition;
    return unit.MuzzlePlace() + unit.Turned(offset);
}

Flight SkillAttacks::FlightOf(Volley const& volley) const
{
    auto const& attack = *volley.attack;
    auto& dice = unit.battle.dice;
    auto const target = volley.targets.empty() ? Target() : volley.targets[size_t(volley.fired) % volley.targets.size()];
    if (attack.bulletControllerType == BulletControllerType::MultiLock && target)
        return SweepTo(target, {.speed = 50, .growth = dice.Between(10.0f, 15.0f), .isRight = dice.Hits(0.5f)});
    if (attack.homingType == HomingType::None || attack.bulletRotateSpeed == 0)
        return nullptr;
    Homing homing{.target = target, .turning = attack.bulletRotateSpeed, .after = attack.homingEnableTime, .angle = attack.homingAngle, .arrives = attack.homingArriveDistance};
    if (attack.homingType == HomingType::TargetPos)
        homing.place = attack.goalPosRandom ? Scatter(dice, aim.place, attack.goalPosRandomRange) : aim.place;
    return Steer(homing);
}

void SkillAttacks::Fire(Volley& volley)
{
    auto const& attack = *volley.attack;
    auto const& bullet = *volley.bullet;
    bool const isMissile = attack.bulletControllerType != BulletControllerType::Normal;
    // Missiles leave to both sides, and from a container straight up.
    bool const isContainer = attack.bulletControllerType == BulletControllerType::MissileContainer;
    float const side = isMissile ? (volley.fired % 2 == 0 ? 50.0f : -50.0f) : 0.0f;
    glm::vec3 const rise(0, isContainer ? 4.0f : isMissile ? 0.5f : 0.0f, 0);
    auto const ahead = glm::vec3(PlaceAt({}, attack.offsetEuler + glm::vec3(0, side, 0)) * glm::vec4(unit.Forward(), 0));

    Shot shot{.owner = unit.UnitNumber(), .position = LaunchPlace(attack), .way = glm::normalize(ahead + rise), .speed = attack.bulletSpeed, .life = attack.bulletDuration};
    shot.radius = isMissile ? 2.0f : 1.5f;
    shot.effect = isMissile ? "Missile" : "Bullet";
    shot.scale = isMissile ? 1.2f : 1.8f;
    shot.tint = unit.look.Glow();
    shot.fly = FlightOf(volley);
    shot.meet = [this, param = volley.param, left = std::max(attack.pierceCount, 1)](Shot& flying, Enemy& enemy) mutable {
        Hit(enemy, param.attackPower, false, flying.position);
        return --left > 0;
    };
    ++*flying;
    // A missile whose time is over comes to nothing.
    shot.end = [this, flying = flying, isMissile, param = volley.param, radius = float(bullet.radius)](Shot& flown) {
        --*flying;
        if (isMissile && flown.life > 0)
            Arrive(flown, radius, param);
    };
    unit.squad.shots.Fire(std::move(shot));

    if (auto* muzzle = unit.look.Muzzle())
        unit.look.effects->GunFire(*muzzle);
    if (bullet.shootSEId != 0)
        unit.battle.effects.Sound(bullet.shootSEId);
    ++volley.fired;
    --volley.left;
    volley.next = attack.shootInterval;
}

void SkillAttacks::Arrive(Shot const& shot, float radius, ZURSkillAttackGunShootParam const& param)
{
    glm::vec3 const place = GroundPoint(shot.position);
    unit.battle.effects.Play("Explosion", place, {.scale = std::max(radius, 6.0f) / 12});
    unit.battle.effects.Sound(6628);
    for (auto* enemy : EnemiesIn(unit.battle, Region::Circle(radius), PlaceTowards(place, {0, 0, 1})))
        Hit(*enemy, param.explosionAttackPower, false, place);
    if (param.setSkillCollisionParam.attackPower > 0)
        Collide(param.setSkillCollisionParam, place);
    if (!param.showEffectParam.effect.empty())
        unit.battle.effects.Play(param.showEffectParam.effect, place, {.scale = param.showEffectParam.scale, .tint = unit.look.Glow()});
}

}
