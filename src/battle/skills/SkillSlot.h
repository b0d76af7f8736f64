// One active skill of a unit, its pilot's or its ZUR's: when it is ready, and what it does while it runs.
#pragma once

#include "battle/Fighters.h"
#include "master/skill/SkillProgram.h"
#include "platform/world/Region.h"
#include "rules/Buff.h"

namespace platform { struct AnimationEvent; }

namespace ziz::Battle {

class Enemy;
class ZurUnit;

class SkillSlot
{
public:
    SkillSlot(ZurUnit& unit, bool isPilots);

    bool Exists() const { return program != nullptr; }
    bool IsReady() const;
    /// How much of its cool time is over, from 0 to 1.
    float Progress() const;

    /// What makes it ready: time, normal attacks with what is left afterwards, and their hits.
    void Cool(float seconds);
    void NoticeAttack(int remaining);
    void NoticeHit() { ++hits; }

    /// Where it finds its targets.
    Region TargetRegion() const;
    bool IsAimedAtPlace() const { return program->selectType == Skill::Data::SkillSelectType::SelectRegion; }
    Master::SkillProgramRecord const& Program() const { return *program; }

    void Start(glm::vec3 aim, Targets targets);
    void Stop();
    bool IsRunning() const { return isRunning; }
    /// One frame. False once it is over.
    bool Update(float seconds);
    void Answer(AnimationEvent const& event);

private:
    struct Condition
    {
        ExtenddWaponConditonType type{};
        float first = 0, next = 0;       ///< seconds before the first use, and between two
        int count = 0;                   ///< of attacks, hits or what is left
        int chance = 0;                  ///< percent
        bool isShowLog = false;
    };
    /// Hits whoever is inside, once in each of its waves.
    struct Blow
    {
        Master::SkillAttackMeleeRecord const* attack;
        float remaining, nextWave;
        int waves;
        Targets touched;
    };
    struct Volley
    {
        Master::SkillAttackRangeRecord const* attack;
        int left, fired = 0;
        float next = 0;
    };

    void Draw();
    void Release();
    void UpdateBlow(Blow& blow, float seconds);
    void Shoot(Volley& volley);
    void Burst(glm::vec3 place, float radius);
    void Strike(Enemy& enemy, float power, bool isMelee, glm::vec3 from);
    CalcSkillType Cause() const { return isPilots ? CalcSkillType::PilotSkill : CalcSkillType::ZURSkill; }
    void Tell(bool isStart) const;

    ZurUnit& unit;
    bool isPilots;
    Master::SkillProgramRecord const* program = nullptr;
    Master::SkillAttackSetMaster::Rows attacks;
    Condition condition;

    int uses = 0;
    float coolTime = 0, sinceBuff = 0;
    int attackCount = 0, hits = 0;
    bool isDrawn = false;

    bool isRunning = false;
    glm::vec3 aim{0};
    Targets targets;
    std::vector<Blow> blows;
    std::vector<Volley> volleys;
    float dashFor = 0;
};

}
