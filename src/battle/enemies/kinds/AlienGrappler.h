// Soldiers and their leaders: they strike with their arms, or sweep around themselves and throw units over.
#pragma once

#include "battle/enemies/EnemyBase.h"

namespace ziz::Battle {

class AlienGrappler : public EnemyBase
{
public:
    using EnemyBase::EnemyBase;

    /// What they carry before them is no shield.
    bool HasShield() const override { return false; }

protected:
    std::unique_ptr<EnemyAct> MakeAct(Master::EnemyActionSetRecord const& row) override;
    float PlayDead(DamageResult const& result) override;
    void Vanish() override;
    void PlayAttackSound() override;
    /// Where the arms come down.
    virtual Region BlowRegion(EnemyActArea const& area) const;

private:
    bool Swing(std::string_view state);
};

/// So large that the ground shakes where it strikes.
class AlienFortress final : public AlienGrappler
{
public:
    AlienFortress(EnemyManager& side, EnemyStats const& stats, std::string_view model);

private:
    bool Attackable() override;
    void SwitchWarning(bool isOn) override;
    float PlayDead(DamageResult const& result) override;
    void PlayAttackSound() override;
    Region BlowRegion(EnemyActArea const& area) const override;

    Ref<Effect> danger;
};

}
