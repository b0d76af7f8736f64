// One of the player's units on the field: a pilot in his ZUR. Its parts say how it moves, fights and looks.
#pragma once

#include "battle/BattleContext.h"
#include "battle/skills/UnitSkills.h"
#include "battle/units/Attacker.h"
#include "battle/units/Mover.h"
#include "battle/units/UnitLook.h"
#include "battle/weapons/Companion.h"
#include "battle/weapons/ExtendedWeapon.h"
#include "rules/PlayerDamageCalcParams.h"

#include <deque>

namespace ziz::Battle {

class Squad;

class ZurUnit final : public PlayerUnit, public CombatOwner
{
public:
    ZurUnit(Squad& squad, UnitStats const& stats, glm::vec3 position, glm::vec3 forward);

    /// One frame of the fight.
    void Update();
    /// Leads the squad, or follows at this place of the formation; -1 has none.
    void SetPlace(int place);
    /// The battle is over: it stands still, as it is.
    void Halt();

    // As a target
    std::string const& ObjectName() const override { return name; }
    AttributeType Attribute() const override { return stats.attribute; }
    int AttributeCoef() const override { return stats.attributeCoef; }
    int CurrentHp() const override { return currentHp; }
    int MaxHp() const override { return maxHp; }
    glm::vec3 Position() const override { return mover.walker.position; }
    glm::vec3 Forward() const override { return mover.walker.forward; }
    float Radius() const override { return 5; }
    SceneObject* Object() const override { return look.Object(); }
    bool IsVisible() const override { return look.Object() != nullptr; }
    DamageResult ApplyDamage(DamageResult result) override;
    bool IsKnockDown() const override { return isKnockedDown; }
    bool IsDead() const override { return currentHp < 1; }
    bool IsFinish() const override { return false; }
    bool IsNotTargeted() const override { return IsDead() || isKnockedDown; }
    int LifeNumber() const override { return 1; }

    // As a mecha
    bool IsAttack() const override { return attacker.IsAttack(); }
    bool IsCooling() const override { return attacker.IsCooling(); }
    bool IsMoving() const override { return mover.IsMoving(); }
    bool IsEnableCharacterSkill() const override { return skills.pilot.IsRunning(); }
    bool IsEnableZurSkill() const override { return skills.zur.IsRunning(); }
    bool IsRestrictAttack() const override { return skills.pilot.RestrictsAttack() || skills.zur.RestrictsAttack() || skills.IsChoosing() || skills.IsCutIn(); }
    bool IsRestrictMove() const override { return skills.pilot.RestrictsMove() || skills.zur.RestrictsMove() || skills.IsChoosing() || skills.IsCutIn(); }
    bool IsEnableExpandWeapon() const override { return std::ranges::any_of(weapons, &ExtendedWeapon::IsUsing); }
    SceneObject* ModelChest() const override { return look.Node("Spine03"); }
    SceneObject* ModelCenter() const override { return look.Node("Hip"); }

    // As a unit
    int UnitNumber() const override { return stats.unitNumber; }
    int LiveId() const override { return place; }
    bool IsPosession() const override { return place == 0; }
    bool IsGate() const override { return stats.isGate; }
    UnitStats const& Stats() const override { return stats; }
    PlayerDamageCalcParams& Record() override { return record; }
    bool IsMelee() const override { return attacker.IsMelee(); }
    int AmmoRemain() const override { return attacker.Remaining(); }
    UnitGauges Gauges() const override;
    IDamageApplicable* MainTarget() const override { return attacker.MainTarget(); }
    float Reach() const override { return attacker.Reach(); }
    void NoticeHitStop(bool isStop, bool isStopMove, bool isSkillLate) override;
    bool CanUseCharacterSkill() const override { return skills.CanChoose(); }
    void UseCharacterSkill() override { skills.Choose(); }
    void SkillCancel() override { skills.Cancel(); }
    bool IsSkillRegionSelect() const override { return skills.IsChoosing(); }
    bool IsViewCharacterSkillCutIn() const override { return skills.IsCutIn(); }
    void ShowSwitchBarrierEffect(bool isShow) override
    {
        if (look.effects)
            look.effects->SwitchBarrier(isShow);
    }
    bool canAttach() const override { return int(clinging.size()) < battle.tuning.alienTAttachMax; }
    void AttachAlienT(Enemy& enemy) override { clinging.push_back(&enemy); }
    void DetachAlienT(Enemy& enemy) override { std::erase(clinging, &enemy); }
    void NoticeIntoAttackIndicator(Enemy& enemy) override;
    void NoticeTutorialGuidePoint(std::optional<glm::vec3> wanted) override;

    // For its parts
    /// What it does while nothing else moves it.
    void ShowPosture();
    /// Its normal weapon has struck or shot. Others get ready by that.
    void NoticeAttack(int remaining);
    void RecoverKnockDown() { isKnockedDown = false; }
    bool IsFrozen() const { return isStopSelf; }
    bool IsFrozenInPlace() const { return isStopSelf && isStopMove; }
    /// An offset as it sees it - to its right, up and ahead - in the world.
    glm::vec3 Turned(glm::vec3 offset) const;
    /// Where its shots leave it: the muzzle of what it holds, or ahead of its chest.
    glm::vec3 MuzzlePlace() const;
    /// Of this one of the weapons that it shows, or where it stands if there is none.
    glm::vec3 MuzzlePlace(int weapon) const;
    /// Level, from there to an enemy, and never back at itself.
    glm::vec3 AimAt(Enemy const& enemy) const;

    Squad& squad;
    BattleContext& battle;
    UnitStats const& stats;
    PlayerDamageCalcParams record;
    Motion motion;
    UnitLook look;
    Mover mover;
    Attacker attacker;
    UnitSkills skills;
    std::deque<ExtendedWeapon> weapons;
    std::unique_ptr<Companion> companion;    ///< few have one
    Target dodged;                   ///< is about to hit where it stands

private:
    int ChangeHp(int hp, float healRate, bool isAdded) override;
    void ActiveBarrier() override;
    void UpdateAttackMotion(int motionId, bool isValid) override { attacker.ChangeStyle(isValid ? FightingStyle::Find(motionId) : nullptr); }
    void UpdateEmergencyAvoidance(bool isGranted, int abnormalId, float duration, float radius, int stocks) override;
    void AddAbnormalTimeToAvoidance(float seconds) override;

    void Answer(AnimationEvent const& event);
    void ShowHit(DamageResult const& result, int before);
    void HearHit(DamageResult const& result) const;
    void Die();

    std::string name = "ZUR";
    int place = -1;
    int maxHp;
    int currentHp;
    bool isKnockedDown = false;
    bool isStopSelf = false, isStopMove = false;
    std::vector<Enemy*> clinging;
};

}
