// What the player is told of a stage before he goes there, whatever kind of quest it belongs to.
#pragma once

#include "data/guide/StageEnemies.h"
#include "data/quest/StageDemands.h"
#include "data/quest/StageRewards.h"

namespace ziz {

struct SortieStage
{
    QuestType type = QuestType::None;
    int id = 0;
    data::rt::StageDemands demands;  ///< on the squads

    std::string number;  ///< "1-3"; empty if it has none, like the next
    std::string title, victory, defeat;
    AttributeType attribute = AttributeType::ALL;  ///< of a boss
    std::string tries;   ///< that are left today
    struct Goal
    {
        std::string title;
        bool isReached = false;
    };
    std::vector<Goal> goals;

    std::vector<data::rt::StageEnemy> enemies;
    std::vector<data::rt::StageReward> rewards, drops;

    bool isCleared = false;
    bool hasStory = false;
    bool isOnlyStory = false;
    int squadLimit = 1;  ///< 0: one or two

    /// None if there is no such stage today.
    static std::optional<SortieStage> Find(QuestType type, int stageId);
};

}
