// One kind of enemy at its level, in the numbers that the rules of battle reckon with.
#pragma once

#include "master/battle/Enemy.h"

namespace ziz::Battle {

struct EnemyStats
{
    EnemyStats() = default;
    /// `shownLevel` stands in for the level wherever levels are compared, but the strength is that of `level`.
    EnemyStats(Master::EnemyRecord const& enemy, int level, std::optional<int> shownLevel = {});

    int enemyId = 0;
    EnemyType type = EnemyType::Invalid;
    int level = 0;
    AttributeType attribute = AttributeType::NONE;
    int attributeCoef = 100;

    int hp = 0;
    int attack = 0, defence = 0, specialDefence = 0;
    int hit = 0, avoid = 0;
    int criticalRate = 0, criticalDamage = 0;
    int abnormalStatus = 0, abnormalStatusMin = 0, abnormalStatusMax = 0, abnormalStatusRegist = 0;
    int shield = 0;  ///< percent that it takes off a hit from the front

    int skillSetGroupId = 0;
    Master::EnemyActionSetMaster::Rows actions;

    Master::EnemyRecord const* master = nullptr;

    float ModelScale() const { return master->modelScale > 0 ? master->modelScale : 1; }
    float Radius() const { return std::hypot(float(master->length), float(master->width)) / 2; }
};

}
