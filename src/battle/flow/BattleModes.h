// What makes battles of two kinds different: a gate to defend, and points for each boss.
#pragma once

#include "master/battle/BattleStage.h"
#include "master/event/BossRush.h"
#include "rules/UnitStats.h"

namespace ziz::Battle {

/// The gate takes the place of a unit, and keeps its passive skills and traits. Somebody is always left to defend it.
void PutGateIn(std::vector<UnitStats>& squad, Master::DefenseBattleRecord const& defense);

class BossrushScore
{
public:
    /// Null in other battles: nothing earns points there.
    BossrushScore(Master::BossrushRecord const* bossrush, int level) : bossrush(bossrush), level(level) {}

    void Add(int enemyId);
    int Total() const { return total; }
    bool IsCounted() const { return bossrush != nullptr; }

private:
    Master::BossrushRecord const* bossrush;
    int level;
    int total = 0;
};

}
