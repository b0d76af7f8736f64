// What all enemies on the field have in common: they look for the nearest unit, walk there, attack, suffer and fall.
#pragma once

#include "battle/enemies/EnemyAct.h"
#include "platform/content/Animator.h"
#include "platform/world/Collider.h"
#include "platform/world/ModelInstance.h"
#include "platform/world/NavigationAgent.h"
#include "rules/EnemyDamageCalcParams.h"

namespace ziz::Battle {

class EnemyManager;

ENUM(EnemyActionPhase, Interval, Search, Move, Attackable, Attack, Dead, Finish)

/// Where an enemy comes, and for whom.
struct EnemyArrival
{
    glm::vec3 place{0};
    size_t spawnerIndex = 0;
    int dropId = 0;
    int life = 0;                ///< another number each time
};

/// One enemy of the pool. It comes, falls and comes again.
class EnemyBase : public Enemy, public CombatOwner
{
public:
    /// Both must stay. `model` is a file of content/world/models.
    EnemyBase(EnemyManager& side, EnemyStats const& stats, std::string_view model);
    ~EnemyBase() override;

    /// Makes its attacks. Once, before anything else.
    void Init();
    virtual void Reset(EnemyArrival const& wanted);
    /// One frame of the battle.
    virtual void Update();
    void Hide();
    /// The battle is over: it stands as it is.
    void Halt();

    // As a target
    std::string const& ObjectName() const override { return stats.master->Name(); }
    AttributeType Attribute() const override { return stats.attribute; }
    int AttributeCoef() const override { return stats.attributeCoef; }
    int CurrentHp() const override { return currentHp; }
    int MaxHp() const override { return stats.hp; }
    glm::vec3 Position() const override { return body->transform.Position(); }
    glm::vec3 Forward() const override { return body->transform.Forward(); }
    float Radius() const override { return radius; }
    SceneObject* Object() const override { return body.Get(); }
    bool IsVisible() const override;
    DamageResult ApplyDamage(DamageResult result) override;
    bool IsKnockDown() const override { return false; }
    bool IsDead() const override { return phase >= EnemyActionPhase::Dead; }
    bool IsFinish() const override { return phase == EnemyActionPhase::Finish; }
    bool IsNotTargeted() const override { return IsDead(); }
    DamageCalcParams& CombatRecord() override { return record; }
    int LifeNumber() const override { return arrival.life; }

    EnemyStats const& Stats() const override { return stats; }
    EnemyDamageCalcParams& Record() override { return record; }
    void NoticeStopEnemy(bool isStop, bool isMove) override;
    void SetSkillRangeColor(SkillHighlightType type) override;

    EnemyArrival const& Arrival() const { return arrival; }
    EnemyActionPhase Phase() const { return phase; }
    virtual void StopSE() {}

    bool isSandbag = false;      ///< for practice: it stands there and loses nothing
    bool isFrozen = false;       ///< a lesson is being told

protected:
    /// Null for an attack that this kind doesn't know.
    virtual std::unique_ptr<EnemyAct> MakeAct(Master::EnemyActionSetRecord const& row) = 0;

    // The phases. Each is asked once a frame; the ones that return something go on when it is true.
    virtual bool Interval();
    virtual bool Search();
    virtual void Searched() { SetAction(); }
    virtual bool Move();
    virtual bool Attackable();
    virtual void Death() {}
    /// The state of its model outside of attacks.
    virtual void ShowMovement();

    /// What a kind shows of its end. Returns after how many seconds nothing is left of it.
    virtual float PlayDead(DamageResult const& result) = 0;
    virtual void PlayDamage(DamageResult const& result);
    /// The last that is seen of it.
    virtual void Vanish() {}
    /// Its blow comes down.
    virtual void PlayAttackSound() {}
    /// Where its damage is shown.
    virtual glm::vec3 DamagePlace() const { return Position(); }

    /// Something keeps it from going on with what it was about to do.
    virtual void Interrupted() {}
    virtual void StopForSkill();
    virtual void ResumeAfterSkill();

    bool IsStun() const { return record.IsParalysis(); }
    bool IsHitStop() const { return isStopSelf; }
    bool IsLostTarget() const { return !target || target->IsDead(); }
    float TargetDistance() const { return glm::distance(target->Position(), Position()); }

    /// The most urgent of its attacks that are ready.
    void SetAction();
    PlayerUnit* FindNearest(float within = HUGE_VALF) const;
    void LookAt(glm::vec3 place, float share = 1);
    void LookTarget();
    void WalkTo(glm::vec3 place);
    void Stop();
    /// Puts the body there, through what agents otherwise keep apart.
    void Place(glm::vec3 place);

    /// Plays a state from its beginning, at its own speed.
    void Play(std::string_view state);
    bool HasPlayed(std::string_view state) const { return animator->StateName() != state || animator->NormalizedTime() >= 1; }

    void SwitchBlow(bool isOn);
    void SwitchWarning(bool isOn);
    /// One hit of an attack on one unit.
    DamageResult Strike(PlayerUnit& unit, EnemyAct const& act, DamageType type = DamageType::NORMAL, bool isThroughBarrier = false);
    /// An alien's end: the stain on the ground, and what is heard.
    void Splatter(float size) const;

    EnemyManager& side;
    BattleContext& battle;
    EnemyStats const& stats;
    EnemyDamageCalcParams record;

    Ref<SceneObject> body;
    Ref<SceneObject> figure;     ///< its model, which may leave the ground
    Ref<Animator> animator;
    Ref<NavigationAgent> agent;
    Ref<Collider> collider;
    float scale;
    float radius;

    PlayerUnit* target = nullptr;
    std::vector<std::unique_ptr<EnemyAct>> acts;
    EnemyAct* act = nullptr;
    float attackRange = 0, attackableRange = 0;
    float attackIntervalTimer = 0;
    EnemyActionPhase phase = EnemyActionPhase::Finish;

private:
    void UpdatePhase();
    void UpdateInterval();
    void UpdateAttack();
    void UpdateZones();
    void Rise(float seconds);
    void ShowHit(DamageResult const& result) const;
    void BeginDeath(DamageResult const& result);
    bool IsHeld() const { return IsHitStop() || IsStun() || battle.time.isSkillPause; }

    EnemyArrival arrival;
    int currentHp = 0;
    bool isStopSelf = false, isStopMove = false;
    float pace = 1;              ///< of its model's movement
    float goneIn = 0;
    float risenFor = 0;
    float flashFor = 0;
    SkillHighlightType highlight = SkillHighlightType::None;
};

}
