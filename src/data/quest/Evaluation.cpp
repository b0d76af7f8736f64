#include "data/quest/Evaluation.h"

#include "data/local/UserIngameData.h"
#include "data/quest/SortieData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"

namespace data::rt {

namespace {

/// The most that any of the squads has lost.
int LostUnits()
{
    int most = 0;
    for (auto const& group : RuntimeData::Instance()->sortieData.Groups)
        most = std::max(most, int(std::ranges::count_if(group->Units, [](auto const& unit) {
                            return !unit.isEmpty() && (unit.record.unableFight || unit.unableFightEstimate);
                        })));
    return most;
}

int SentUnits()
{
    auto const group = RuntimeData::Instance()->sortieData.getGroup(LocalDataModel::Get<LocalData::UserIngameData>()->Fight().squad);
    return group ? int(std::ranges::count_if(group->Units, [](auto const& unit) { return !unit.isEmpty(); })) : 0;
}

}

bool CheckEvaluation(Master::QuestAchivementRecord const* goal, SimulationMap const* map, bool areAllEnemiesGone)
{
    if (!goal)
        return true;
    switch (goal->type)
    {
    case QuestAchivementType::StageClear: return true;
    case QuestAchivementType::PlayerDead: return LostUnits() <= goal->value;
    case QuestAchivementType::Turn: return !map || goal->value >= map->state.elapsedTurn + 1;
    case QuestAchivementType::EnemyAllDestroy: return areAllEnemiesGone && (!map || map->getActiveEnemyCount() == 1);
    case QuestAchivementType::SortieUnitNum: return goal->value >= SentUnits();
    }
    return false;
}

}
