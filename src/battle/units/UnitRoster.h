// The player's side, as the flow of the battle, the enemies, the cameras and the HUD know it.
#pragma once

#include "battle/Fighters.h"
#include "rules/UnitStats.h"

namespace ziz::Battle {

class Enemy;
class PlayerDamageCalcParams;

/// What a unit's panel shows beside its hit points: how near its skills and weapons are to their next use, from 0 to 1.
struct UnitGauges
{
    struct Weapon
    {
        float share = 0;
        bool isRunning = false;
    };

    float pilotSkill = 0, zurSkill = 0;
    bool isZurSkillRunning = false;
    bool isZurSkillHeld = false;         ///< another ZUR's skill runs, or has just ended
    std::array<Weapon, 3> weapons;       ///< by their places in the panel
    float barrier = 0;                   ///< what is left of it
    float reload = 1;                    ///< how much of it is over; 1: loaded
};

/// One of the player's units: a pilot in his ZUR, or the gate that they defend.
class PlayerUnit : public IDamageApplicable, public IZURStatus, public IPCStatus
{
public:
    virtual UnitStats const& Stats() const = 0;
    virtual PlayerDamageCalcParams& Record() = 0;

    virtual bool IsMelee() const = 0;
    virtual int AmmoRemain() const { return 0; }
    virtual UnitGauges Gauges() const { return {}; }
    /// What its normal weapon aims at; null if it lost it.
    virtual IDamageApplicable* MainTarget() const = 0;
    /// Of its normal weapon.
    virtual float Reach() const = 0;

    /// Stands still for a hit stop, or goes on.
    virtual void NoticeHitStop(bool isStop, bool isStopMove, bool isSkillLate) = 0;

    /// The pilot's skill: first the player chooses its region, then a cut-in shows, then it runs.
    virtual bool CanUseCharacterSkill() const { return false; }
    virtual void UseCharacterSkill() {}
    virtual void SkillCancel() {}
    virtual bool IsSkillRegionSelect() const { return false; }
    virtual bool IsViewCharacterSkillCutIn() const { return false; }

    /// Aliens that hang on to it.
    virtual bool canAttach() const { return false; }
    virtual void AttachAlienT(Enemy&) {}
    virtual void DetachAlienT(Enemy&) {}

    /// It stands where this enemy is about to hit.
    virtual void NoticeIntoAttackIndicator(Enemy&) {}
    virtual void ShowSwitchBarrierEffect(bool /*isShow*/) {}

    virtual void NoticeTutorialGuidePoint(std::optional<glm::vec3>) {}
};

class UnitRoster
{
public:
    virtual ~UnitRoster() = default;

    using Units = std::vector<PlayerUnit*>;

    virtual Task<> Init(std::vector<UnitStats> const& squad) = 0;
    virtual void OnTransition() {}

    /// The flight to the place where the battle starts. `arrived` comes once.
    virtual void StartActionSetDestination(glm::vec3 destination, std::function<void()> arrived) = 0;
    virtual void StartActionUpdate() = 0;

    virtual void Update() = 0;

    /// In the squad's order; the living ones, and all.
    virtual Units const& ActiveUnits() const = 0;
    virtual Units const& AllUnits() const = 0;
    virtual PlayerUnit* LastDeadUnit() const = 0;

    PlayerUnit* Find(int unitNumber) const;
    PlayerUnit* FindActive(int unitNumber) const;
    PlayerUnit* PosessedUnit() const;
    /// The unit with the smallest share of its hit points left; `ALL` asks for any colour.
    PlayerUnit* LeastHpUnit(AttributeType attribute = AttributeType::ALL) const;

    /// The player leads this unit from now on, or the first living one if it can't fight.
    virtual void ChangePlayCharacter(int unitNumber) = 0;

    virtual void Pause() = 0;
    virtual void Resume() = 0;
    /// The battle is over: keeps the player's choice of automatic play, and ends all buffs.
    virtual void Stop() = 0;
    virtual void NoticeStopAll(bool isStop, bool isStopMove, bool isSkillLate);

    bool IsAutoMove = false;
    bool IsAutoSkill = false;

    /// Pilots' skills: one holds the field, or somebody chooses a region.
    virtual bool IsActivatedSkill() const { return false; }
    virtual bool IsAnyoneSelectRegion() const { return false; }

    /// The jumps of all units out of a danger that are left, the next one first: whether each runs out soon.
    virtual std::vector<bool> AvoidanceJumps() const { return {}; }
    /// `chosen` gets whether a place was chosen, the place, and the state that granted it.
    using AvoidanceChosen = std::function<void(bool isChosen, glm::vec3 place, int abnormalId)>;
    virtual void UseAvoidance(AvoidanceChosen) {}
    virtual void CancelAvoidance() {}
    virtual void UpdateUsedAvoidanceSkill(int /*abnormalId*/) {}
    virtual void MoveAvoidancePosition(glm::vec3) {}
    virtual bool IsAvoidanceMoving() const { return false; }
    virtual bool IsExistDeadAvoidSkill() const { return false; }
};

}
