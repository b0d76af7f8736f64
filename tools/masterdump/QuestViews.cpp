/*
 * Describes stages and simulation maps. The stage text is written by an overload that takes a
 * depth and a row, so that event stages can be printed by it under their event, while the view by
 * number adds the map. A map is told square by square, then by its enemy groups, its stories and
 * the faults that its master finds. Both views by number need one that their table has.
 */
#include "Views.h"

#include "master/event/Event.h"
#include "master/map/SimulationMap.h"
#include "master/map/SimulationMass.h"
#include "master/quest/Story.h"

namespace ziz::Master {

namespace {

// No condition gives an empty text, which Joined drops; if all three of a stage are None, the line
// reads "Opened by: none".
std::string Condition(QuestStageCondition type, int parameter)
{
    return type == QuestStageCondition::None ? "" : fmt::format("{} {}", Word(type), parameter);
}

// The text starts with a space because it is set directly behind the square's number. The tag is
// tested before the type, so a start square is told as such even if it is also an item square;
// squares with nothing to tell add nothing.
std::string Purpose(SimulationMassRecord const& square)
{
    if (square.massTag == SimulationMassTag::StartMass)
        return " (start)";
    if (square.massType == SimulationMassType::Item)
        return fmt::format(" ({} {}%)", Word(square.itemMassType), square.itemMass_RecoveryRate);
    return square.massType == SimulationMassType::StageGimic ? fmt::format(" ({})", Word(square.stageGimmickType)) : "";
}

void PrintGroup(SimulationMapRecord const& map, SimulationEnemyGroupInfoRecord const& info)
{
    // A group is found by enemy id and unit id together. The square where it starts comes from the
    // map, by the same unit id.
    auto const& group = OrDefault(SimulationEnemyGroupMaster::GetByEnemyId(info.simulationEnemyId, info.unitId));
    // A finalTargetMassId of 0 means that the group has no target square, and the " to ..." part
    // is left out.
    Line(1, "Enemy group {} at square {}: {}, {}{}", info.unitNum, map.EnemyUnitInitMassId(info.unitId), Word(group.enemyType),
         Word(group.enemyAction), group.finalTargetMassId ? fmt::format(" to {}", group.finalTargetMassId) : "");
    PrintBattle(2, group.battleStageId);
}

}

void PrintStage(int depth, StageRecord const& stage)
{
    // An eventId other than 0 marks an event's stage and replaces the chapter: with eventId 0,
    // chapterId 3 and stageNumber 5 the stage is called 3-5.
    Line(depth, "Stage {}: {}-{} {}, difficulty {}, for {}", stage.id, stage.eventId ? stage.eventId : stage.chapterId,
         stage.stageNumber, stage.subtitle, stage.difficulty, Amount(ItemContainerType::Stamina, 0, stage.stamina));
    Line(depth + 1, "Opened by: {}", Joined({Condition(stage.conditionType1, stage.conditionParam1),
         Condition(stage.conditionType2, stage.conditionParam2), Condition(stage.conditionType3, stage.conditionParam3)}));
    Line(depth + 1, "Won by: {}. Lost by: {}", stage.VictoryCondition().title, stage.LoseCondition().title);

    std::vector<std::string> stars;
    // The list may hold null for a star; its empty text is dropped by Joined.
    for (auto const* star : stage.Achievements())
        stars.push_back(star ? star->title : "");
    Line(depth + 1, "Stars: {}", Joined(std::move(stars)));
    // Event and quest stages keep their squad conditions in separate tables, so the same id may
    // mean different rows. The eventId decides which table is asked.
    Line(depth + 1, "Squads: {}", Conditions(stage.eventId ? EventStageOrganizeConditionMaster::GetByConditionId(stage.organizeConditionId)
                                                           : QuestStageOrganizeConditionMaster::GetByConditionId(stage.organizeConditionId)));
    Line(depth + 1, "Enemies: {}", Enemies(stage.GetStageEnemies()));
    Line(depth + 1, "Rewards: {}", Rewards(stage.GetStageRewards()));
    if (auto const* story = StoryMaster::GetById(stage.storyId))
        Line(depth + 1, "Story {}: {}", story->id, story->name);
}

void PrintStage(int number, Wanted const&)
{
    auto const& stage = *QuestStageMaster::GetById(number);
    // The type of the second argument picks the overload, so this 0 is a depth and not a stage
    // number.
    PrintStage(0, stage);
    Line(1, "Map: {}", stage.simulationId ? std::to_string(stage.simulationId) : "none");
}

void PrintMap(int number, Wanted const&)
{
    auto const& map = *SimulationMapMaster::GetById(number);
    Line(0, "Map {}: {} turns, the player starts at {} and {}", number, map.turnMax, map.playerUnitInitMassId_1, map.playerUnitInitMassId_2);
    for (auto const* square : SimulationMassMaster::GetBySimulationId(map.simulationId))
        Line(1, "Square {}{} leads to {}", square->massId, Purpose(*square), fmt::join(square->movableMassId, ", "));
    for (auto const* info : SimulationEnemyGroupInfoMaster::GetBySimulationId(map.simulationId))
        PrintGroup(map, *info);
    for (auto const* story : SimulationAdvMaster::GetBySimulationId(map.simulationId))
        Line(1, "Story {}: {}, at {}{}", story->storyId, OrDefault(StoryMaster::GetById(story->storyId)).name,
             Word(story->conditionType), story->param1 ? fmt::format(" {}", story->param1) : "");
    // Faults come last and do not stop the output: a faulty map is still printed in full.
    for (auto const& fault : SimulationMapMaster::FindFaults(map.simulationId))
        Line(1, "FAULT: {}", fault);
}

}
