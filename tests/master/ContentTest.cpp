#include "master/Limits.h"
#include "master/MasterDefinition.h"
#include "master/References.h"
#include "master/TextTables.h"
#include "master/battle/BattleStage.h"
#include "master/battle/Encounter.h"
#include "master/battle/Enemy.h"
#include "master/character/Character.h"
#include "master/character/Experience.h"
#include "master/event/BossRush.h"
#include "master/event/Event.h"
#include "master/event/Hive.h"
#include "master/item/Item.h"
#include "master/map/BattlesOnMap.h"
#include "master/map/SimulationMap.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"
#include "master/quest/MaterialQuest.h"
#include "master/quest/QuestStage.h"
#include "master/quest/TicketQuest.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/EffectKinds.h"
#include "master/skill/PassiveSkill.h"
#include "master/skill/ZurSkill.h"
#include "utility/File.h"
#include "utility/Text.h"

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

bool HasBoss(int simulationId)
{
    return std::ranges::any_of(SimulationEnemyGroupInfoMaster::GetBySimulationId(simulationId), [](auto const* placed) {
        auto const* group = SimulationEnemyGroupMaster::GetByEnemyId(placed->simulationEnemyId, placed->unitId);
        return group && group->enemyType == SimulationEnemyType::Boss;
    });
}

/// Whom the player fights on a quest's map.
std::set<int> EnemiesOnMap(int simulationId)
{
    std::set<int> enemies;
    for (int battle : BattlesOnMap(simulationId))
        for (auto const* enemy : BattleEnemyMaster::GetByEncountTableId(OrDefault(BattleStageMaster::GetById(battle)).encountTableId))
            enemies.insert(enemy->enemyId);
    return enemies;
}

/// A new level fills the tank: who gained levels faster than he burns fuel would play without end.
void ExpectToBurnFuel(std::string const& stage, int fuel, std::vector<int> const& battles)
{
    constexpr int endOfStory = 30;
    auto const& level = *PlayerExpMaster::GetLevel(endOfStory);
    int exp = 0;
    for (int battle : battles)
        exp += OrDefault(BattleStageMaster::GetById(battle)).playerRewardExp;
    EXPECT_LE(exp * level.staminaMax / level.exp, fuel) << stage << " " << battles.front();
}

void ExpectNoEndlessStage()
{
    constexpr int squad = 8;  // the least that a battle costs four units
    for (auto const* stage : QuestStageMaster::GetAllRecords())
        if (auto const battles = BattlesOnMap(stage->simulationId); stage->difficulty == 1)
            ExpectToBurnFuel(stage->subtitle, stage->stamina + squad * int(battles.size()), battles);
    for (auto const* stage : EventQuestStageMaster::GetAllRecords())
        if (!stage->isStory && stage->difficulty == 1)
            ExpectToBurnFuel(stage->subtitle, stage->stamina + squad, {stage->battleStageId});
    for (auto const* stage : MaterialQuestStageMaster::GetAllRecords())
        ExpectToBurnFuel(stage->subTitle, stage->stamina, {stage->battleId});
    for (auto const* floor : HiveStageMaster::GetAllRecords())
        ExpectToBurnFuel(floor->subTitle, floor->stamina, {floor->battleId});
    for (auto const* quest : BossrushQuestMaster::GetAllRecords())
        ExpectToBurnFuel(quest->title, 0, {quest->battleStageId});
}

/// What the sheet of an event's stage promises is ticked off after its battle, in the same order.
void ExpectGoalsThatAreJudged()
{
    std::map<QuestAchivementType, BattleObjectiveType> const judgedAs{{QuestAchivementType::StageClear, BattleObjectiveType::Time},
                                                                      {QuestAchivementType::PlayerDead, BattleObjectiveType::Survive},
                                                                      {QuestAchivementType::EnemyAllDestroy, BattleObjectiveType::AllEnemies}};
    for (auto const* stage : EventQuestStageMaster::GetAllRecords())
        if (auto const* battle = BattleStageMaster::GetById(stage->battleStageId))
        {
            int const judged[] = {battle->objectiveId1, battle->objectiveId2, battle->objectiveId3};
            for (size_t i = 0; i < std::size(judged); ++i)
                EXPECT_EQ(judgedAs.at(stage->Achievements()[i]->type), BattleObjectiveMaster::GetById(judged[i])->objectiveKind) << stage->id;
        }
}

/// A stage without a place on its chapter's map isn't shown there.
void ExpectPlacesOnMaps()
{
    for (auto const* chapter : QuestChapterMaster::GetAllRecords())
    {
        auto const map = Split(ReadTextFile(fmt::format("content/quest/maps/{}_{}.txt", chapter->stageBg, chapter->id)), "\n");
        auto const places = std::ranges::count_if(map, [](auto const& line) { return line.starts_with("    place "); });
        for (int const difficulty : {1, 2})
            EXPECT_EQ(std::ranges::count_if(QuestStageMaster::GetAllRecords(), [&](auto const* stage) {
                return stage->chapterId == chapter->id && stage->difficulty == difficulty;
            }), places) << "chapter " << chapter->id;
    }
}

/// The boss is the last one listed.
void ExpectColoursOfBosses()
{
    for (auto const* quest : BossrushQuestMaster::GetAllRecords())
        EXPECT_EQ(AttributeType(quest->attribute), OrDefault(EnemyMaster::GetById(quest->GetStageEnemies().back()->enemyId)).attribute) << quest->title;
}

/// By its base skill the record of a battle knows whose skill it tells of.
void ExpectSkillsOfTheirOwn()
{
    std::set<int> ofPilots, both;
    auto const forEach = [](auto const& skills, auto const& take) {
        for (auto const* skill : skills)
            for (auto const& effect : skill->Effects())
                for (auto const* condition : effect.conditions)
                    take(condition->id);
    };
    auto const add = [&](int id) { ofPilots.insert(id); };
    auto const check = [&](int id) { if (ofPilots.contains(id)) both.insert(id); };

    forEach(CharacterSkillMaster::GetAllRecords(), add);
    for (auto const* pilot : CharacterMaster::GetAllRecords())
        for (int const id : {pilot->passiveSkillId, pilot->exPassiveSkillId})
            forEach(PassiveSkillMaster::GetBySkillId(id), add);
    forEach(ZurSkillMaster::GetAllRecords(), check);
    for (auto const* zur : ZurMaster::GetAllRecords())
        for (int const id : {zur->passiveSkillId_1, zur->passiveSkillId_2})
            forEach(PassiveSkillMaster::GetBySkillId(id), check);
    EXPECT_EQ(both, std::set<int>());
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
    EXPECT_EQ(FindBrokenLimits(all, ReadTextFile("content/limits.txt")), std::vector<std::string>());

    for (auto const* map : SimulationMapMaster::GetAllRecords())
        EXPECT_EQ(SimulationMapMaster::FindFaults(map->id), std::vector<std::string>());

    for (auto const* stage : QuestStageMaster::GetAllRecords())
    {
        std::set<int> listed;
        for (auto const* enemy : QuestStageEnemyMaster::GetByStageEnemyId(stage->stageEnemyId))
            listed.insert(enemy->enemyId);
        EXPECT_EQ(listed, EnemiesOnMap(stage->simulationId)) << stage->subtitle << " " << stage->id;
        EXPECT_EQ(stage->VictoryCondition().type == QuestVictoryConditionType::Boss, HasBoss(stage->simulationId)) << "his end decides: " << stage->id;
    }

    ExpectNoEndlessStage();
    ExpectGoalsThatAreJudged();
    ExpectSkillsOfTheirOwn();
    ExpectPlacesOnMaps();
    ExpectColoursOfBosses();
    EXPECT_EQ(FindIdleEffects(), std::vector<std::string>());
    ExpectDescriptions<CharacterSkillMaster>();
    ExpectDescriptions<ZurSkillMaster>();
    ExpectDescriptions<PassiveSkillMaster>();
}
