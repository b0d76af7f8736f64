// Machines like the player's own: they run around the field while they wait, and go on running while they fight.
#pragma once

#include "battle/effects/ZurEffects.h"
#include "battle/enemies/EnemyBase.h"

namespace ziz::Battle {

class EnemyZur : public EnemyBase
{
public:
    EnemyZur(EnemyManager& side, EnemyStats const& stats);

    void Reset(EnemyArrival const& wanted) override;
    void Update() override;

protected:
    /// One frame of its attack, from the first one on. True when it is over.
    virtual bool Fight() = 0;
    virtual void BeginFight() = 0;
    /// What it does when it stands and when it moves.
    virtual std::string_view Stance(bool isMoving) const = 0;

    std::unique_ptr<EnemyAct> MakeAct(Master::EnemyActionSetRecord const& row) override;
    void Answer(AnimationEvent const& event) override;
    void PlayDamage(DamageResult const& result) override;
    void PlayDamageSound(DamageResult const& result) const override;
    float PlayDead(DamageResult const& result) override;

    /// Each shot of a burst and each blow of a combo hits as a row of its set says: the most urgent first, of equal ones the last.
    void HitAs(size_t turn);

    int const weaponKind;
    Ref<SceneObject> weapon;
    std::optional<ZurEffects> effects;   ///< none in a battle that nobody sees
    bool isMoving = false;

private:
    /// It throws up dust as long as it moves.
    void SetMoving(bool isMoving);
    bool Attack();
    bool Interval() override;
    bool Attackable() override;
    void Interrupted() override;
    void ShowMovement() override;
    bool IsLostTarget() const override { return EnemyBase::IsLostTarget() || target->IsNotTargeted(); }
    bool IsLooking() const override { return target && TargetDistance() <= attackRange; }

    void Circle();
    void BeginCircle();

    Master::EnemyActionSetMaster::Rows rows;
    std::optional<float> circleAt;   ///< angle around the middle of the field, in degrees
    float circleWay = 1;             ///< 1 or -1: which way round
};

}
