#include "data/guide/StageEnemies.h"

namespace data::rt {

std::vector<StageEnemy> EnemiesOfStage(std::vector<Master::StageEnemyRecord const*> const& listed,
                                       std::vector<Master::BattleEnemyRecord const*> const& fighting, int level)
{
    std::vector<StageEnemy> enemies;
    for (auto const* row : listed)
    {
        auto const* enemy = Master::EnemyMaster::GetById(row->enemyId);
        if (!enemy)
            continue;
        auto const isLike = [&](Master::BattleEnemyRecord const* other) {
            auto const* look = Master::EnemyMaster::GetById(other->enemyId);
            return other->enemyId == enemy->id || (look && look->illustSetId == enemy->illustSetId);
        };
        StageEnemy found{.enemy = enemy, .isUnknown = row->isUnknown};
        for (auto const* other : fighting | std::views::filter(isLike))
        {
            int const its = level > 0 ? level : other->enemyLevel;
            found.lowestLevel = found.lowestLevel > 0 ? std::min(found.lowestLevel, its) : its;
            found.highestLevel = std::max(found.highestLevel, its);
        }
        enemies.push_back(found);
    }
    return enemies;
}

}
