// Units of the least kind: they run at the nearest enemy and hit it with their normal weapon. For fights that nobody watches.
#pragma once

#include "battle/BattleContext.h"
#include "rules/PlayerDamageCalcParams.h"

namespace ziz::Battle {

class SimpleUnits;

class SimpleUnit final : public PlayerUnit, public CombatOwner
{
public:
    SimpleUnit(SimpleUnits& roster, BattleContext& battle, UnitStats const& stats);

    void Update();

    // As a target
    std::string const& ObjectName() const override { return name; }
    AttributeType Attribute() const override { return stats.attribute; }
    int AttributeCoef() const override { return stats.attributeCoef; }
    int CurrentHp() const override { return currentHp; }
    int MaxHp() const override { return maxHp; }
    glm::vec3 Position() const override { return position; }
    glm::vec3 Forward() const override { return forward; }
    float Radius() const override { return 5; }
    DamageResult ApplyDamage(DamageResult result) override;
    bool IsKnockDown() const override { return false; }
    bool IsDead() const override { return currentHp < 1; }
    bool IsFinish() const override { return false; }
    bool IsNotTargeted() const override { return IsDead(); }
    DamageCalcParams& CombatRecord() override { return record; }
    int LifeNumber() const override { return 1; }

    // As a mecha
    bool IsAttack() const override { return isAttacking; }
    bool IsCooling() const override { return coolTime > 0; }
    bool IsMoving() const override { return !isAttacking; }
    bool IsEnableCharacterSkill() const override { return false; }
    bool IsEnableZurSkill() const override { return false; }
    bool IsRestrictAttack() const override { return false; }
    bool IsRestrictMove() const override { return false; }
    bool IsEnableExpandWeapon() const override { return false; }

    // As a unit
    int UnitNumber() const override { return stats.unitNumber; }
    int LiveId() const override { return IsPosession() ? 0 : 1; }
    bool IsPosession() const override;
    bool IsGate() const override { return stats.isGate; }
    UnitStats const& Stats() const override { return stats; }
    PlayerDamageCalcParams& Record() override { return record; }
    bool IsMelee() const override { return stats.IsMelee(); }
    int AmmoRemain() const override { return ammo; }
    IDamageApplicable* MainTarget() const override { return target.Get(); }
    void NoticeHitStop(bool isStop, bool, bool) override { isStopped = isStop; }

    void MoveTowards(glm::vec3 place, float speed);

private:
    int ChangeHp(int hp, float healRate, bool isAdded) override;

    Enemy* FindNearest() const;
    void Attack(Enemy& enemy);

    SimpleUnits& roster;
    BattleContext& battle;
    UnitStats const& stats;
    PlayerDamageCalcParams record;
    std::string name = "ZUR";
    glm::vec3 position{0};
    glm::vec3 forward{0, 0, 1};
    int maxHp;
    int currentHp;

    Target target;
    bool isAttacking = false;
    bool isStopped = false;
    int ammo;
    float coolTime = 0;
    float nextBlow = 0;
};

class SimpleUnits final : public UnitRoster
{
public:
    explicit SimpleUnits(BattleContext& battle) : battle(battle) {}

    Task<> Init(std::vector<UnitStats> const& squad) override;
    void StartActionSetDestination(glm::vec3 destination, std::function<void()> arrived) override;
    void StartActionUpdate() override;
    void Update() override;

    Units const& ActiveUnits() const override { return active; }
    Units const& AllUnits() const override { return all; }
    PlayerUnit* LastDeadUnit() const override { return lastDead; }

    void ChangePlayCharacter(int unitNumber) override;
    void Pause() override { isPaused = true; }
    void Resume() override { isPaused = false; }
    void Stop() override;

    void NoticeDead(SimpleUnit& unit);
    PlayerUnit* Led() const { return led; }

private:
    void EndAfterDeath(SimpleUnit& unit);

    BattleContext& battle;
    std::vector<std::unique_ptr<SimpleUnit>> units;
    Units all, active;
    PlayerUnit* lastDead = nullptr;
    PlayerUnit* led = nullptr;
    bool isPaused = false;
    glm::vec3 startDestination{0};
    std::function<void()> startArrived;
};

}
