#include "master/MasterDefinition.h"
#include "master/References.h"
#include "master/TextTables.h"
#include "master/battle/BattleStage.h"
#include "master/battle/Encounter.h"
#include "master/map/SimulationMap.h"
#include "master/quest/QuestStage.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/EffectKinds.h"
#include "master/skill/PassiveSkill.h"
#include "master/skill/ZurSkill.h"
#include "utility/File.h"

#include <gtest/gtest.h>

#include <set>

using namespace ziz;
using namespace ziz::Master;

namespace {

template <class Skills>
void ExpectDescriptions()
{
    for (auto const* skill : Skills::GetAllRecords())
    {
        auto const* text = skill->Description();
        EXPECT_TRUE(text && !text->description.empty() && text->description.find('{') == std::string::npos)
            << Skills::FileName << " " << skill->id;
    }
}

/// Whom the player fights on a quest's map.
std::set<int> EnemiesOnMap(int simulationId)
{
    std::set<int> enemies;
    for (auto const* placed : SimulationEnemyGroupInfoMaster::GetBySimulationId(simulationId))
        if (auto const* group = SimulationEnemyGroupMaster::GetByEnemyId(placed->simulationEnemyId, placed->unitId))
            for (auto const* enemy : BattleEnemyMaster::GetByEncountTableId(OrDefault(BattleStageMaster::GetById(group->battleStageId)).encountTableId))
                enemies.insert(enemy->enemyId);
    return enemies;
}

}

TEST(SampleContent, CanBeReadAndLeadsNowhereInVain)
{
    auto tables = NewMasters();
    EXPECT_EQ(tables.size(), 187u);
    EXPECT_EQ(ReadTextTables(tables, "content/master"), std::vector<std::string>());

    std::vector<TableBase const*> all;
    for (auto const& table : tables)
        all.push_back(table.get());
    EXPECT_EQ(FindDeadReferences(all, ReadTextFile("content/references.txt")), std::vector<std::string>());

    for (auto const* map : SimulationMapMaster::GetAllRecords())
        EXPECT_EQ(SimulationMapMaster::FindFaults(map->id), std::vector<std::string>());

    for (auto const* stage : QuestStageMaster::GetAllRecords())
    {
        std::set<int> listed;
        for (auto const* enemy : QuestStageEnemyMaster::GetByStageEnemyId(stage->stageEnemyId))
            listed.insert(enemy->enemyId);
        EXPECT_EQ(listed, EnemiesOnMap(stage->simulationId)) << stage->subtitle << " " << stage->id;
    }

    EXPECT_EQ(FindIdleEffects(), std::vector<std::string>());
    ExpectDescriptions<CharacterSkillMaster>();
    ExpectDescriptions<ZurSkillMaster>();
    ExpectDescriptions<PassiveSkillMaster>();
}
