// The swarm: it scratches, or leaps at a unit and clings to it for a while.
#pragma once

#include "battle/enemies/EnemyBase.h"

namespace ziz::Battle {

class AlienTank final : public EnemyBase
{
public:
    using EnemyBase::EnemyBase;

    void Reset(EnemyArrival const& wanted) override;
    /// While it clings to a unit, a blow would hit that one.
    bool IsNotTargeted() const override { return isGrapple || EnemyBase::IsNotTargeted(); }

private:
    std::unique_ptr<EnemyAct> MakeAct(Master::EnemyActionSetRecord const& row) override;
    float PlayDead(DamageResult const& result) override;

    bool Scratch();
    bool Leap();
    bool TakeOff();
    bool Fly();
    bool Hold();
    bool Drop();
    bool EndLeap();

    void Seize(PlayerUnit& unit);
    void LetGo();
    void Ride();
    /// True while it is in the air.
    bool Fall();

    PlayerUnit* held = nullptr;
    bool isGrapple = false;
    float rise = 0;              ///< speed upward
    float holdFor = 0, nextBiteAt = 0;
    glm::vec3 ridePlace{0};      ///< on the unit that it holds
    glm::quat rideTurn{1, 0, 0, 0};
    std::vector<PlayerUnit*> struck;  ///< in this leap
};

}
