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

/// Several locks on one target get a missile each. Where nobody is locked any more, nothing is shot.
void SkillAttacks::Shoot(ZURSkillAttackGunShootParam const& param)
{
    auto const* set = FindSet(param.setNumber, false);
    auto const* attack = set ? Master::SkillAttackRangeMaster::GetById(set->attackDataId) : nullptr;
    if (!attack)
        return;
    bool const isOneEach = attack->bulletControllerType == BulletControllerType::MultiLock;
    auto targets = isOneEach ? unit.battle.lockOns.multi.Shots(unit.UnitNumber()) : aim.targets;
    int const count = isOneEach ? int(targets.size()) : attack->bulletStock;
    if (count <= 0)
        return;
    volleys.push_back({attack, &Master::OrDefault(Master::SkillAttackBulletMaster::GetById(attack->bulletDataId)), param, std::move(targets), count});
}

glm::vec3 SkillAttacks::LaunchPlace(Master::SkillAttackRangeRecord const& attack) const
{
    auto const offset = attack.shootPosRandom ? Scatter(unit.battle.dice, attack.offsetPosition, attack.shootPosRandomRange) : attack.offsetPosition;
    return unit.MuzzlePlace(attack.shootWeaponIndex) + unit.Turned(offset);
}

/// They share out who is left of those who are meant.
Enemy* SkillAttacks::TargetOf(Volley const& volley) const
{
    size_t const count = volley.targets.size();
    for (size_t i = 0; i < count; ++i)
    {
        auto* enemy = static_cast<Enemy*>(volley.targets[(size_t(volley.fired) + i) % count].Get());
        if (enemy && !enemy->IsNotTargeted())
            return enemy;
    }
    return nullptr;
}

Flight SkillAttacks::FlightOf(Volley const& volley) const
{
    auto const& attack = *volley.attack;
    auto& dice = unit.battle.dice;
    auto* enemy = TargetOf(volley);
    Flight flight = FlyOn;
    if (attack.homingType != HomingType::None && attack.bulletRotateSpeed != 0)
    {
        Homing homing{.target = enemy, .turning = attack.bulletRotateSpeed, .after = attack.homingEnableTime, .angle = attack.homingAngle, .arrives = attack.homingArriveDistance};
        if (attack.homingType == HomingType::TargetPos || (!enemy && IsAtPlace()))
            homing.place = attack.goalPosRandom ? Scatter(dice, aim.place, attack.goalPosRandomRange) : aim.place;
        flight = Steer(homing);
    }
    if (attack.bulletControllerType != BulletControllerType::MultiLock)
        return flight;
    return BackOffFirst({.speed = 50, .growth = dice.Between(10.0f, 15.0f), .isRight = dice.Hits(0.5f)}, flight);
}

/// Where the unit looks, turned by the angles of their row. Those that follow someone find their way from there.
glm::vec3 SkillAttacks::LaunchWay(Master::SkillAttackRangeRecord const& attack) const
{
    bool const isContainer = attack.bulletControllerType == BulletControllerType::MissileContainer;
    glm::vec4 const ahead = isContainer ? glm::vec4(0, 1, 0, 0) : glm::vec4(0, 0, 1, 0);
    return glm::vec3(PlaceTowards({}, unit.Forward()) * PlaceAt({}, attack.offsetEuler) * ahead);
}

void SkillAttacks::Fire(Volley& volley)
{
    auto const& attack = *volley.attack;
    auto const& bullet = *volley.bullet;
    bool const isMissile = attack.bulletControllerType != BulletControllerType::Normal;

    Shot shot{.owner = unit.UnitNumber(), .position = LaunchPlace(attack), .way = LaunchWay(attack), .speed = attack.bulletSpeed, .life = attack.bulletDuration};
    shot.radius = isMissile ? 2.0f : 1.5f;
    shot.effect = bullet.modelPath;
    shot.scale = 1.2f;
    shot.tint = unit.look.Glow();
    shot.sound = bullet.moveSEId;
    shot.fly = FlightOf(volley);
    if (attack.bulletControllerType == BulletControllerType::MissileContainer)
        shot.meetsAfter = attack.homingEnableTime;
    shot.contacts = std::max(attack.pierceCount, 1);
    shot.meet = [this, &bullet, isMissile, param = volley.param](Shot& flying, Enemy& enemy) {
        Hit(enemy, {.attackType = CalcAttackType::Ranged, .attackPower = param.attackPower}, flying.position, {bullet.hitEffectPath});
        if (!isMissile)
            unit.battle.effects.Sound(bullet.hitSEId);
        bool const goesOn = --flying.contacts > 0;
        if (isMissile && goesOn)
            Arrive(flying, bullet, param);
        return goesOn;
    };
    ++*flying;
    // A missile whose time is over comes to nothing.
    shot.end = [this, &bullet, flying = flying, isMissile, param = volley.param](Shot& flown) {
        --*flying;
        if (isMissile && flown.life > 0)
            Arrive(flown, bullet, param);
    };
    if (!bullet.shootEffectPath.empty())
        unit.battle.effects.Play(bullet.shootEffectPath, shot.position, {.way = shot.way, .tint = shot.tint});
    unit.squad.shots.Fire(std::move(shot));
    unit.battle.effects.Sound(bullet.shootSEId);
    ++volley.fired;
    --volley.left;
    volley.next = attack.shootInterval;
}

void SkillAttacks::Arrive(Shot const& shot, Master::SkillAttackBulletRecord const& bullet, ZURSkillAttackGunShootParam const& param)
{
    auto const radius = float(bullet.radius);
    glm::vec3 const place = GroundPoint(shot.position);
    unit.battle.effects.Play("Explosion", place, {.scale = std::max(radius, 6.0f) / 12});
    unit.battle.effects.Sound(bullet.hitSEId);
    for (auto* enemy : EnemiesIn(unit.battle, Region::Circle(radius), PlaceTowards(place, {0, 0, 1})))
        Hit(*enemy, {.attackType = CalcAttackType::Ranged, .vsShield = true, .attackPower = param.explosionAttackPower}, place, {.isInBlast = true});
    if (param.setSkillCollisionParam.attackPower > 0)
        Collide(param.setSkillCollisionParam, place);
    if (!param.showEffectParam.effect.empty())
        unit.battle.effects.Play(param.showEffectParam.effect, place, {.scale = param.showEffectParam.scale, .tint = unit.look.Glow()});
}

}
