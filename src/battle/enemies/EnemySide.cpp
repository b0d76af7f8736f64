#include "battle/enemies/EnemySide.h"

namespace ziz::Battle {

int EnemySide::TotalSpawnCount() const
{
    int count = 0;
    for (auto const& spawner : Spawners())
        count += spawner.plannedCount;
    return count;
}

int EnemySide::TotalDieCount() const
{
    int count = 0;
    for (auto const& spawner : Spawners())
        count += spawner.dieCount;
    return count;
}

void EnemySide::SetSkillRangeColor(Targets const& inside)
{
    for (auto* enemy : Enemies())
        enemy->SetSkillRangeColor(std::ranges::find(inside, Target(enemy)) != inside.end() ? SkillHighlightType::InTargetRange : SkillHighlightType::OutRange);
}

void EnemySide::ResetSkillRangeColorAll()
{
    for (auto* enemy : Enemies())
        enemy->SetSkillRangeColor(SkillHighlightType::None);
}

}
