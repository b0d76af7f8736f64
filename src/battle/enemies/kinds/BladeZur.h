// An enemy machine with a blade: it runs its target down, blow after blow of its combo.
#pragma once

#include "battle/enemies/kinds/EnemyZur.h"
#include "platform/world/Trail.h"

namespace ziz::Master { struct WeaponKindRecord; }

namespace ziz::Battle {

class BladeZur final : public EnemyZur
{
public:
    BladeZur(EnemyManager& side, EnemyStats const& stats);

    void Update() override;

private:
    std::unique_ptr<EnemyAct> MakeAct(Master::EnemyActionSetRecord const& row) override;
    bool Fight() override;
    void BeginFight() override;
    std::string_view Stance(bool isMoving) const override { return isMoving ? "Boost" : "Idle"; }
    void Answer(AnimationEvent const& event) override;
    float PlayDead(DamageResult const& result) override;

    Master::WeaponKindRecord const& Kind() const;
    int ComboLength() const;
    void Cut();
    void SwitchTrail(bool isOn);

    Ref<Trail> trail;
    int blows = 0;               ///< of this combo
    bool isStriking = false;
    float cutsFor = 0;
};

}
