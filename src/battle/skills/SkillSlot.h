// One active skill of a unit, its pilot's or its ZUR's: when it is ready, and what it does while it runs.
#pragma once

#include "battle/skills/SkillPlay.h"

namespace ziz::Battle {

enum class ZURAttackType;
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
    /// Which may lie beside the place that it is aimed at.
    glm::mat4 PlaceOfRegion(glm::vec3 aimedAt, glm::vec3 way) const;
    /// Others go where the unit looks.
    bool IsAimed() const { return program->selectType != Skill::Data::SkillSelectType::NonSelect; }
    bool IsAimedAtPlace() const { return program->selectType == Skill::Data::SkillSelectType::SelectRegion; }
    /// Others help their own side.
    bool MeansEnemies() const { return !attacks.empty() || IsAimed(); }
    /// Its shots share out their targets.
    bool SharesShots() const { return condition.lockOnMode == LockOnMode::MultiLockOn; }
    bool NeedsTargets() const { return SharesShots() || IsAimed(); }
    /// Shows whom it means. Whoever was marked before is so no longer.
    void Mark(Targets const& targets) const;
    void Release(Targets const& targets) const;
    Master::SkillProgramRecord const& Program() const { return *program; }

    /// One frame before it starts by itself. While this is true, it locks on more of those to whom it will share out its shots.
    bool Gather(Targets const& found, float seconds);
    void EndGathering();
    bool IsGathering() const { return gatheredFor > 0; }

    void Start(glm::vec3 aim, Targets targets);
    void Stop();
    /// Whom it means while it is used, the nearest first.
    Targets const& Meant() const { return targets; }
    /// Of those who can still be hit; null without one.
    Enemy* NearestMeant() const;
    /// The unit is busy with it.
    bool IsRunning() const { return isInUse && play.IsActing(); }
    /// It runs, or what it shot still flies.
    bool IsInUse() const { return isInUse; }
    bool HoldsHeading() const { return RestrictsAttack() && !attacks.empty(); }
    /// One frame. False once it is over.
    bool Update(float seconds);
    /// The unit can't do these meanwhile, or for the first part of it.
    bool RestrictsAttack() const;
    bool RestrictsMove() const;
    /// At any time of it.
    bool IsMoveRestricted() const { return isPilots ? program->characterSkillRestrictUserMove : program->zurSkillRestrictUserMove; }
    /// Nobody else moves until its unit can fight or move again, or else until its last shot has arrived.
    bool HoldsOthers() const;

private:
    struct Condition
    {
        ExtenddWaponConditonType type{};
        float first = 0, next = 0;       ///< seconds before the first use, and between two
        int count = 0;                   ///< of attacks, hits or what is left
        int chance = 0;                  ///< percent
        bool isShowLog = false;
        LockOnMode lockOnMode{};
    };
    void Draw();
    void ReleaseTargets();
    /// A time of its program, if that has one, is over.
    bool HasPassed(float time) const { return time > 0 && play.Age() >= time; }
    ZURAttackType AttackType() const;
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
    float gatheredFor = 0;

    bool isInUse = false;
    Targets targets;
    SkillPlay play;
};

}
