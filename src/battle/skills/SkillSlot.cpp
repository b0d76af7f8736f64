#include "battle/skills/SkillSlot.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/ZurSkill.h"
#include "platform/Log.h"
#include "platform/world/Model.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

namespace {

constexpr float SupportRange = 120;      // within which an enemy makes help worth while

/// A battle goes on without its program: the first one stands in.
Master::SkillProgramRecord const* ProgramOf(auto const& skill)
{
    if (auto const* program = Master::SkillProgramMaster::GetSkillData(skill.programId, skill.rank, skill.level))
        return program;
    LogError("Skill program {} of rank {} and level {} is missing.", skill.programId, skill.rank, skill.level);
    auto const& programs = Master::SkillProgramMaster::GetAllRecords();
    return programs.empty() ? nullptr : programs.front();
}

/// Some serve only so often in a battle.
bool IsSpent(Master::SkillProgramRecord const& program, int uses) { return program.useStock >= 0 && uses >= program.useStock; }

}

SkillSlot::SkillSlot(ZurUnit& unit, bool isPilots) : unit(unit), isPilots(isPilots), play(unit, Cause())
{
    if (unit.stats.isGate)
        return;
    if (auto const* skill = isPilots ? Master::CharacterSkillMaster::GetById(unit.stats.pilotSkill.id) : nullptr)
    {
        program = ProgramOf(*skill);
        condition = {ExtenddWaponConditonType::Cooltime, skill->conditionParam1, skill->conditionParam2, 0, 0, skill->isShowLog, skill->lockOnMode};
    }
    if (auto const* skill = isPilots ? nullptr : Master::ZurSkillMaster::GetById(unit.stats.zurSkill.id))
    {
        program = ProgramOf(*skill);
        int const count = skill->condtionType == ExtenddWaponConditonType::Remaining ? skill->remindBullets : skill->attackCount;
        condition = {skill->condtionType, float(skill->intialCoolime), float(skill->normalCoolime), count, skill->attackRate, skill->isShowLog, skill->lockOnMode};
    }
    if (program)
    {
        attacks = program->AttackDataSets();
        using enum data::rt::SkillType;
        unit.look.ArmForSkill(AttackType(), Master::SkillWeaponMaster::GetBySkillId(isPilots ? Pilot : Zur, program->skillId));
    }
    coolTime = condition.first;
}

ZURAttackType SkillSlot::AttackType() const { return isPilots ? ZURAttackType::CharacterSkill : ZURAttackType::ZURSkill; }

// When it is ready

bool SkillSlot::IsReady() const
{
    if (!program || isInUse || (isPilots && IsSpent(*program, uses)))
        return false;
    if (auto const isTaught = unit.battle.tutorial.IsSkillReady(unit, isPilots))
        return *isTaught;
    switch (condition.type)
    {
    case ExtenddWaponConditonType::Cooltime: return coolTime <= 0;
    case ExtenddWaponConditonType::Count: return coolTime <= 0 && hits >= condition.count;
    case ExtenddWaponConditonType::Probability:
    case ExtenddWaponConditonType::Remaining: return isDrawn;
    default: return false;
    }
}

float SkillSlot::Progress() const
{
    if (auto const isTaught = unit.battle.tutorial.IsSkillReady(unit, isPilots))
        return *isTaught ? 1 : 0;
    if (!program || (isPilots && IsSpent(*program, uses)))
        return 0;
    float const whole = uses == 0 ? condition.first : condition.next;
    return whole <= 0 ? 1 : std::clamp(1 - coolTime / whole, 0.0f, 1.0f);
}

/// What buffs save is paid once a second.
void SkillSlot::Cool(float seconds)
{
    if (IsRunning() || unit.squad.IsActivatedSkill())
        return;
    coolTime -= seconds;
    if ((sinceBuff += seconds) <= 1)
        return;
    sinceBuff = 0;
    coolTime -= unit.record.skillSpeeds[isPilots ? SkillCtType::Character : SkillCtType::Zur];
}

void SkillSlot::Draw() { isDrawn = isDrawn || unit.battle.dice.Between(0, 100) < condition.chance; }

void SkillSlot::NoticeAttack(int remaining)
{
    if (condition.type == ExtenddWaponConditonType::Probability && ++attackCount >= condition.count)
    {
        attackCount = 0;
        Draw();
    }
    if (condition.type == ExtenddWaponConditonType::Remaining && remaining == condition.count)
        Draw();
}

/// A skill without a region of its own looks as far as its first attack reaches.
Region SkillSlot::TargetRegion() const
{
    if (auto const* region = Master::SkillRegionMaster::GetById(program->selectRegionDataId))
        return RegionOf(region->regionType, region->regionRange, region->regionWidth);
    if (attacks.empty())
        return Region::Circle(SupportRange);
    if (auto const* blow = attacks[0]->isMelee ? Master::SkillAttackMeleeMaster::GetById(attacks[0]->attackDataId) : nullptr)
        return Region::Circle(blow->regionRange * 0.9f);
    return Region::Circle(unit.attacker.Sight());
}

glm::mat4 SkillSlot::PlaceOfRegion(glm::vec3 aimedAt, glm::vec3 way) const
{
    auto const place = PlaceTowards(aimedAt, way);
    auto const* region = Master::SkillRegionMaster::GetById(program->selectRegionDataId);
    return region ? place * PlaceAt(region->OffsetPosition(), region->OffsetEuler()) : place;
}

/// In a lesson it comes at once.
bool SkillSlot::Gather(Targets const& found, float seconds)
{
    if (!SharesShots() || unit.battle.tutorial.IsSkillReady(unit, isPilots))
        return false;
    Mark(found);
    gatheredFor += seconds;
    return unit.battle.lockOns.multi.MayGather(unit.UnitNumber(), program->multiLockOnMaxValue, gatheredFor);
}

void SkillSlot::EndGathering()
{
    if (std::exchange(gatheredFor, 0.0f) > 0)
        Mark({});
}

// While it runs

void SkillSlot::Start(glm::vec3 aimedPlace, Targets wantedTargets)
{
    ++uses;
    isInUse = true;
    isDrawn = false;
    gatheredFor = 0;
    attackCount = hits = 0;
    coolTime = condition.next;
    targets = std::move(wantedTargets);
    Mark(targets);
    if (SharesShots())
        targets = unit.battle.lockOns.multi.Shots(unit.UnitNumber());

    Tell(true);
    unit.record.StartSkill();
    unit.record.CheckSkillBuffs(Cause(), nullptr, false, unit.AmmoRemain(), true);
    unit.record.counters.AddUseCount(Cause());
    unit.look.SwitchWeapon(AttackType());
    unit.ShowSwitchBarrierEffect(false);
    play.Start(*program, {IsAimedAtPlace() ? aimedPlace : unit.Position(), unit.Forward(), targets, condition.lockOnMode});
    if (RestrictsAttack())
        unit.attacker.Stop();
    if (RestrictsMove())
        unit.mover.Stop();
}

void SkillSlot::Mark(Targets const& wanted) const
{
    auto& locks = unit.battle.lockOns;
    if (SharesShots())
        locks.multi.Register(wanted, unit.Position(), unit.UnitNumber(), std::max(program->multiLockOnDuplicateValue, 1), program->multiLockOnMaxValue);
    else if (condition.lockOnMode == LockOnMode::AoeLockOn)
        locks.area.Register(wanted, unit.UnitNumber());
}

void SkillSlot::Release(Targets const& released) const
{
    unit.battle.lockOns.area.Release(released, unit.UnitNumber());
    unit.battle.lockOns.multi.Release(released, unit.UnitNumber());
}

bool SkillSlot::RestrictsAttack() const { return IsRunning() && !HasPassed(program->restrictSkillAttackTime); }
bool SkillSlot::RestrictsMove() const { return IsRunning() && IsMoveRestricted() && !HasPassed(program->restrictSkillMoveTime); }

bool SkillSlot::HoldsOthers() const
{
    return isInUse && !HasPassed(program->restrictSkillAttackTime) && !(IsMoveRestricted() && HasPassed(program->restrictSkillMoveTime));
}

void SkillSlot::Tell(bool isStart) const
{
    if (condition.isShowLog)
        unit.battle.surroundings.Tell({unit.UnitNumber(), isPilots ? LogSkillType::PilotActive : LogSkillType::ZurActive, isStart ? LogSkillStatus::SkillStart : LogSkillStatus::SkillFinish});
}

Enemy* SkillSlot::NearestMeant() const
{
    Enemy* nearest = nullptr;
    float least = HUGE_VALF;
    for (auto const& target : targets)
        if (auto* enemy = static_cast<Enemy*>(target.Get()); enemy && !enemy->IsNotTargeted())
            if (float const distance = glm::distance2(unit.Position(), enemy->Position()); distance < least)
                nearest = enemy, least = distance;
    return nearest;
}

void SkillSlot::ReleaseTargets()
{
    Release(targets);
    targets.clear();
}

void SkillSlot::Stop()
{
    EndGathering();
    if (!std::exchange(isInUse, false))
        return;
    play.Stop();
    unit.look.SwitchWeapon(ZURAttackType::Normal);
    unit.ShowSwitchBarrierEffect(unit.record.IsBarrier());
    unit.record.EndSkill();
    ReleaseTargets();
    Tell(false);
}

bool SkillSlot::Update(float seconds)
{
    if (!isInUse)
        return false;
    if (program->multiLockReleaseTime > 0 && play.Age() >= program->multiLockReleaseTime)
        ReleaseTargets();
    bool const wasArmed = RestrictsAttack(), goesOn = play.Update(seconds);
    if (wasArmed && !RestrictsAttack())
    {
        unit.look.SwitchWeapon(ZURAttackType::Normal);
        unit.motion.Play("Idle");    // the rest of its pose would keep it from moving
    }
    if (!goesOn)
        Stop();
    return goesOn;
}

}
