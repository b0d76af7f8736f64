// The combat record of an enemy, and the damage that it does to the player's units.
#pragma once

#include "rules/DamageCalcParams.h"
#include "rules/EnemyStats.h"

namespace ziz::Battle {

class EnemyDamageCalcParams final : public DamageCalcParams
{
public:
    /// `enemy` must stay.
    EnemyDamageCalcParams(EnemyStats const& enemy, Surroundings& surroundings, CombatOwner& owner);

    EnemyDamageCalcParams* AsEnemy() override { return this; }

    EnemyStats const& enemy;
    float SpecialDefense = 0;
    float ShieldReduce = 0;  ///< percent

    void SetBuffAtStartOfBattle() override;

    /// The hit is reckoned, not yet applied. `attackKind` names the attack in the enemy's action set.
    DamageResult CalcEnemyToPlayerDamage(PlayerDamageCalcParams& target, DamageType damageType, int attackKind = 0, bool isDotDamage = false);

private:
    void StartAttackBuffs(DamageCalcParams& target, int attackKind);
};

}
