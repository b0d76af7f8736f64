// The blows and the bullets of one skill.
#pragma once

#include "battle/skills/SkillEvents.h"
#include "battle/units/Shots.h"
#include "master/skill/SkillProgram.h"
#include "platform/world/Region.h"
#include "rules/PlayerDamageCalcParams.h"

namespace ziz::Battle {

class SkillSlot;
class ZurUnit;
struct HitLook;

/// Where a skill is aimed, and whom it means.
struct SkillAim
{
    glm::vec3 place{0};
    glm::vec3 way{0, 0, 1};          ///< in which the unit looked
    Targets targets;
    LockOnMode marks{};              ///< how these are marked
};

class SkillAttacks
{
public:
    SkillAttacks(ZurUnit& unit, CalcSkillType kind) : unit(unit), kind(kind) {}

    void Begin(Master::SkillProgramRecord const& program, SkillAim const& aim);
    void Stop();
    void Update(float seconds);
    /// Something is still to strike, to be shot or to arrive.
    bool IsOver() const { return blows.empty() && volleys.empty() && *flying == 0; }

    /// One of the program's own attacks, by its number.
    void Strike(int number);
    void Shoot(ZURSkillAttackGunShootParam const& param);
    void Turn(int number, bool isTurning);
    /// Another one, where the event says; `arrived` is where a missile did.
    void Collide(ZURSkillSetSkillCollision const& param, std::optional<glm::vec3> arrived);
    /// If he is where such a one strikes, it marks nobody else.
    void Choose(Target enemy) { chosen = enemy; }

private:
    using SkillHit = PlayerDamageCalcParams::SkillHit;

    /// Hits whoever is inside, once in each of its waves.
    struct Blow
    {
        int number = 0;
        Region region;
        std::optional<glm::mat4> place;          ///< none: it goes and turns with the unit
        bool keepsHeading = false;               ///< then it only goes with it
        glm::vec3 offset{0};
        SkillHit hit;
        bool isMarking = false;                  ///< whom it meets first
        int waves = 1;                           ///< below 0: as long as it lasts
        float interval = 0, next = 0, left = 0;
        int hitSound = 0;
        std::string hitEffect;
        float hitTurn = 0;                       ///< of that effect
        float angle = 0, goal = 0, turning = 0;  ///< degrees, and in a second
        bool isTurning = false;
    };
    struct Volley
    {
        Master::SkillAttackRangeRecord const* attack;
        Master::SkillAttackBulletRecord const* bullet;
        ZURSkillAttackGunShootParam param;
        Targets targets;
        int left;
        int fired = 0;
        float next = 0;
    };

    Master::SkillAttackSetRecord const* FindSet(int number, bool isMelee) const;
    bool IsAtPlace() const;
    glm::mat4 UnitPlace() const;
    void HitAll(Blow const& blow);
    SkillSlot const& Slot() const;
    void Mark(std::vector<Enemy*> const& met);
    void Fire(Volley& volley);
    Enemy* TargetOf(Volley const& volley) const;
    glm::vec3 LaunchWay(Master::SkillAttackRangeRecord const& attack) const;
    glm::vec3 LaunchPlace(Master::SkillAttackRangeRecord const& attack) const;
    Flight FlightOf(Volley const& volley) const;
    void Arrive(Shot const& shot, Master::SkillAttackBulletRecord const& bullet, ZURSkillAttackGunShootParam const& param);
    /// False if it missed.
    bool Hit(Enemy& enemy, SkillHit hit, glm::vec3 from, HitLook look) const;

    ZurUnit& unit;
    CalcSkillType kind;
    Master::SkillProgramRecord const* program = nullptr;
    Master::SkillAttackSetMaster::Rows sets;
    SkillAim aim;
    Target chosen;
    Targets marked;                  ///< by its blows
    int lastNumber = 0;
    std::vector<Blow> blows;
    std::vector<Volley> volleys;
    std::shared_ptr<int> flying = std::make_shared<int>(0);  ///< shots of this use
};

}
