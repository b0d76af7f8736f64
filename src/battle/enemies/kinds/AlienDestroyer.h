// The ram: it turns towards a unit step by step, winds up, and runs straight on through whoever is there.
#pragma once

#include "battle/enemies/EnemyBase.h"

namespace ziz::Battle {

class AlienDestroyer final : public EnemyBase
{
public:
    AlienDestroyer(EnemyManager& side, EnemyStats const& stats, std::string_view model);

    void Reset(EnemyArrival const& wanted) override;

private:
    std::unique_ptr<EnemyAct> MakeAct(Master::EnemyActionSetRecord const& row) override;
    bool Search() override;
    bool Attackable() override;
    void ShowMovement() override;
    void Death() override;
    float PlayDead(DamageResult const& result) override;
    void Vanish() override;
    void PlayDamage(DamageResult const& result) override;

    /// One frame of turning. True once it faces its target, or has none nearby.
    bool Turn();
    /// Degrees to its target; above 0 it is to the right.
    float TargetAngle() const;

    bool Charge();
    bool Run();
    bool Brake();
    /// Runs on while it brakes. False when it stands.
    bool Slide();
    void SwitchEffects(bool isWarning, bool isDashing);

    float noticed = 160;         ///< how near units must be for it to turn to them
    float speed = 100;           ///< of its run
    float stepTime = 0.7f, stepAngle = 30, faced = 10;

    bool isTurning = false;
    float turnFor = 0;           ///< left of this step
    float turnBy = 0;            ///< degrees of this step
    glm::vec3 turnFrom{0, 0, 1};

    float rest = 0;              ///< squared length of its run before it brakes
    glm::vec3 runFrom{0};
    float runFor = 0, brakeFor = 0;
    Ref<Effect> warning, dash, brake;
};

}
