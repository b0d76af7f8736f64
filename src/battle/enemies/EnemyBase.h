// What all enemies on the field have in common: they look for the nearest unit, walk there, attack, suffer and fall.
#pragma once

#include "battle/enemies/EnemyAct.h"
#include "battle/enemies/EnemyLook.h"
#include "battle/units/Walker.h"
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

    /// Makes its attacks. Once, before anything else.
    void Init();
    virtual void Reset(EnemyArrival const& wanted);
    /// One frame of the battle.
    virtual void Update();
    /// The battle is over: it stands still, as it is. Who has fallen goes on to his end.
    void Halt();

    // As a target
    std::string const& ObjectName() const override { return stats.master->Name(); }
    AttributeType Attribute() const override { return stats.attribute; }
    int AttributeCoef() const override { return stats.attributeCoef; }
    int CurrentHp() const override { return currentHp; }
    int MaxHp() const override { return stats.hp; }
    glm::vec3 Position() const override { return walker.position; }
    glm::vec3 ModelPosition() const override { return Position() + lift; }
    glm::vec3 Forward() const override { return walker.forward; }
    float Radius() const override { return radius; }
    SceneObject* Object() const override { return look.Object(); }
    bool IsVisible() const override;
    DamageResult ApplyDamage(DamageResult result) override;
    bool IsKnockDown() const override { return false; }
    bool IsDead() const override { return phase >= EnemyActionPhase::Dead; }
    bool IsFinish() const override { return phase == EnemyActionPhase::Finish; }
    bool IsNotTargeted() const override { return IsDead(); }
    int LifeNumber() const override { return arrival.life; }

    EnemyStats const& Stats() const override { return stats; }
    EnemyDamageCalcParams& Record() override { return record; }
    PlayerUnit* AimsAt() const override { return phase == EnemyActionPhase::Attackable || phase == EnemyActionPhase::Attack ? target : nullptr; }
    void NoticeStopEnemy(bool isStop, bool isMove) override;
    void SetSkillRangeColor(SkillHighlightType type) override { look.Highlight(type); }

    EnemyArrival const& Arrival() const { return arrival; }
    EnemyActionPhase Phase() const { return phase; }
    /// Out of the ground.
    bool HasRisen() const { return look.HasRisen(); }
    /// It stands still by itself, or goes on.
    void SetPause(bool isOn);
    void SetHidden(bool isHidden) { look.SetHidden(isHidden); }
    virtual void StopSE() {}

protected:
    /// Null for an attack that this kind doesn't know.
    virtual std::unique_ptr<EnemyAct> MakeAct(Master::EnemyActionSetRecord const& row) = 0;

    // The phases. Each is asked once a frame, and the next one follows when it is true.
    virtual bool Interval();
    virtual bool Search();
    virtual bool Move();
    virtual bool Attackable();
    virtual void Death() {}
    /// The state of its model outside of attacks.
    virtual void ShowMovement();
    /// It looks at its target while it walks.
    virtual bool IsLooking() const { return phase >= EnemyActionPhase::Attackable; }

    /// What a kind shows of its end. Returns after how many seconds nothing is left of it.
    virtual float PlayDead(DamageResult const& result) = 0;
    virtual void PlayDamage(DamageResult const& result);
    virtual void PlayDamageSound(DamageResult const& result) const;
    /// The last that is seen of it.
    virtual void Vanish() {}
    /// A timed event of its model's states.
    virtual void Answer(AnimationEvent const& event);
    /// Its blow comes down.
    virtual void PlayAttackSound() {}

    /// Something keeps it from going on with what it was about to do.
    virtual void Interrupted() {}

    bool IsStun() const { return record.IsParalysis(); }
    bool IsHitStop() const { return isStopSelf; }
    /// What it was about to do has to wait.
    bool IsHeld() const { return IsHitStop() || IsStun() || battle.time.isSkillPause; }
    /// Its model stands as it is.
    virtual bool IsFrozen() const { return phase == EnemyActionPhase::Attack ? battle.time.isSkillPause : IsHeld(); }
    virtual bool IsLostTarget() const { return !target || target->IsDead(); }
    float TargetDistance() const { return glm::distance(target->Position(), Position()); }

    /// The most urgent of its attacks that are ready.
    void SetAction();
    PlayerUnit* FindNearest(float within = HUGE_VALF) const;
    /// Where there is a gate to fight for, only that counts.
    bool MayAttack(PlayerUnit const& unit) const { return !battle.setup.defense || unit.IsGate(); }
    void LookAt(glm::vec3 place, float share = 1);
    void LookTarget();

    /// Its attack ends with its next frame.
    void CutShort();
    bool HasPlayed(std::string_view state) const { return motion.Name() != state || motion.IsOver(); }

    void SwitchBlow(bool isOn);
    virtual void SwitchWarning(bool isOn);
    /// One hit of an attack on one unit.
    DamageResult Strike(PlayerUnit& unit, EnemyAct const& act, DamageType type = DamageType::NORMAL, bool isThroughBarrier = false);
    /// An alien's end: the stain on the ground, and what is heard.
    void Splatter(float size, DamageResult const& last) const;
    /// An effect that it keeps, to play and stop it again and again. None in a battle that nobody sees.
    Ref<Effect> Hang(std::string_view effect, glm::vec3 place = glm::vec3(0), EffectLook const& wanted = {}) const;

    EnemyManager& side;
    BattleContext& battle;
    EnemyStats const& stats;
    EnemyDamageCalcParams record;
    float scale;
    float radius;

    Walker walker;
    Motion motion;
    EnemyLook look;
    glm::vec3 lift{0};           ///< of its model off its place on the ground
    glm::quat tilt{1, 0, 0, 0};  ///< of its model in its own space

    PlayerUnit* target = nullptr;
    std::vector<std::unique_ptr<EnemyAct>> acts;
    EnemyAct* act = nullptr;
    float attackRange = 0, attackableRange = 0;
    bool isPeaceful = false;     ///< in practice, and after the battle: it stands there and loses nothing
    float waitsFor = 0;          ///< before its attack, and before it looks for another target. Who is held aims anew afterwards
    EnemyActionPhase phase = EnemyActionPhase::Finish;

private:
    void UpdatePhase();
    void UpdateInterval();
    void UpdateAttack();
    void UpdateZones();
    void UpdateDead(float seconds);
    void Walk(float seconds);
    void ShowHit(DamageResult const& result) const;
    void BeginDeath(DamageResult const& result);

    EnemyArrival arrival;
    int currentHp = 0;
    bool isStopSelf = false, isStopMove = false, isPaused = false;
    float goneIn = 0;
};

}
