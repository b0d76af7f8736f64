// How a battle ended.
#pragma once

#include "data/quest/ResultStatus.h"
#include "master/Enums.h"
#include "rules/DamageReport.h"

namespace ziz::Battle {

using data::rt::ResultStatus;

struct BattleReport
{
    ResultStatus status = ResultStatus::Retreat;
    QuestType questType{};
    bool areAllEnemiesGone = false;
    /// The objectives of the stage, in its order, and whether they were reached.
    std::vector<std::pair<int, bool>> objectives;
    DamageReport damage;

    /// Hundredths of a second; 0 without a time limit.
    int64_t clearTime = 0;
    int score = 0;
    int scoreBonus = 0;

    struct Unit
    {
        int unitNumber = 0;
        int maxHp = 0;
        int currentHp = 0;
        bool unableFight = false;
    };
    /// What the sortie goes on with.
    std::vector<Unit> units;
};

class BattleContext;
BattleReport MakeReport(BattleContext& battle);

}
