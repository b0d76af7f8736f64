#include "data/quest/SimulationMap.h"

#include "data/local/UserIngameData.h"
#include "data/quest/QuestCourse.h"
#include "data/quest/StageBattles.h"
#include "framework/store/LocalDataModel.h"
#include "master/event/Event.h"

namespace data::rt {

std::vector<SimulationLine> SimulationMass::lines() const
{
    std::vector<SimulationLine> lines{
        {{master.lineX_1, master.lineY_1, master.lineZ_1}, master.lineAngle_1, master.lineLength_1},
        {{master.lineX_2, master.lineY_2, master.lineZ_2}, master.lineAngle_2, master.lineLength_2},
        {{master.lineX_3, master.lineY_3, master.lineZ_3}, master.lineAngle_3, master.lineLength_3}};
    std::erase_if(lines, [](auto const& line) { return line.length <= 0; });
    return lines;
}

void SimulationMass::AcquireItem(int groupNum)
{
    if (!state)
        return;
    state->itemAcquired = true;
    state->itemAcquiredPlayerUnitNum = groupNum;
    state->itemSustainedTurn = master.itemMass_SustainedTurn;
}

void SimulationMass::ActivateGimmick()
{
    if (state)
        state->stageGimmickActivated = true;
}

SimulationEnemyGroupInfo::SimulationEnemyGroupInfo(Master::SimulationEnemyGroupInfoRecord const& placed, Master::SimulationEnemyGroupRecord const& group)
    : placed(placed), group(group), met{.simulationId = placed.simulationId, .simulationEnemyId = group.simulationEnemyId, .unitId = group.unitId}
{
    int64_t weights = 0, levels = 0;
    for (auto const* row : BattleEnemiesOf({group.battleStageId}))
    {
        auto const* enemy = Master::EnemyMaster::GetById(row->enemyId);
        if (!enemy)
            continue;
        auto known = std::ranges::find(enemies, enemy->dictionaryNumber, [](auto const& each) { return each.master.dictionaryNumber; });
        if (known == enemies.end())
            enemies.push_back({*enemy, row->enemyAppear});
        else
            known->appearanceRate += row->enemyAppear;
        weights += row->enemyAppear;
        levels += int64_t(row->enemyAppear) * row->enemyLevel;
    }
    averageLevel = weights > 0 ? int((levels * 10 / weights + 5) / 10) : 0;
}

void SimulationEnemyGroupInfo::SetEncountered(size_t enemy, bool isMet)
{
    if (enemy < met.enemyEncountered.size())
        met.enemyEncountered[enemy] = isMet;
}

std::vector<ItemContainer> SimulationEnemyGroupInfo::DropItems() const
{
    return DropsOf({group.battleStageId});
}

SimulationMap::SimulationMap(Master::SimulationMapRecord const& master) : master(master)
{
    state.id = master.id;
    state.simulationId = master.id;
    for (auto const* mass : Master::SimulationMassMaster::GetBySimulationId(master.id))
        Masses.push_back({*mass, Masses.size() < state.masses.size() ? &state.masses[Masses.size()] : nullptr});

    for (auto const* placed : Master::SimulationEnemyGroupInfoMaster::GetBySimulationId(master.id))
    {
        auto const* group = Master::SimulationEnemyGroupMaster::GetByEnemyId(placed->simulationEnemyId, placed->unitId);
        if (!group)
        {
            LogError("Group {} of map {} does not exist.", placed->unitId, master.id);
            continue;
        }
        auto info = std::make_shared<SimulationEnemyGroupInfo>(*placed, *group);
        info->state.currentMassId = master.EnemyUnitInitMassId(placed->unitId);
        info->state.existence = true;
        EnemyGroupInfo.push_back(std::move(info));
    }
    for (auto const* story : Master::SimulationAdvMaster::GetBySimulationId(master.id))
        Adv.push_back({*story});

    auto const running = LocalDataModel::Get<LocalData::UserIngameData>();
    auto const& quest = running->Running();
    auto const* stage = quest.type == QuestType::Main    ? Master::QuestStageMaster::GetById(quest.stageId)
                        : quest.type == QuestType::Event ? Master::EventQuestStageMaster::GetById(quest.stageId)
                                                         : nullptr;
    if (!stage)
        return;
    achievements = stage->Achievements();
    victoryCondition = &stage->VictoryCondition();
    loseCondition = &stage->LoseCondition();
}

SimulationMass* SimulationMap::getMass(int massId)
{
    return massId >= 1 && massId <= int(Masses.size()) ? &Masses[massId - 1] : nullptr;
}

std::shared_ptr<SimulationEnemyGroupInfo> SimulationMap::getEnemyGroupInfoByNumber(int unitNum) const
{
    auto found = std::ranges::find(EnemyGroupInfo, unitNum, [](auto const& group) { return group->unitNum(); });
    return found == EnemyGroupInfo.end() ? nullptr : *found;
}

int SimulationMap::getActiveEnemyCount() const
{
    return int(std::ranges::count_if(EnemyGroupInfo, [](auto const& group) { return group->state.existence; }));
}

void SimulationMap::RemoveEnemy(int unitNum)
{
    if (auto const group = getEnemyGroupInfoByNumber(unitNum))
        group->state.existence = false;
}

std::vector<SimulationAdv*> SimulationMap::StoriesFor(SimulationAdvCondition condition, int param1)
{
    bool const asksForParam = condition == SimulationAdvCondition::StageGimic || condition == SimulationAdvCondition::DefeatedEnemy;
    std::vector<SimulationAdv*> stories;
    for (auto& story : Adv)
        if (story.master.conditionType == condition && (!asksForParam || story.master.param1 == param1))
            stories.push_back(&story);
    return stories;
}

bool SimulationMap::isEnable(SimulationAdv const& story) const
{
    auto const before = std::ranges::find(Adv, story.master.preAvdId, [](auto const& each) { return each.master.id; });
    return before == Adv.end() || before->isPlayed;
}

std::shared_ptr<SimulationMap> SimulationData::GetSimulationMap(int simulationId)
{
    auto const running = LocalDataModel::Get<LocalData::UserIngameData>();
    if (map && map->master.id == simulationId && running->Running().mapId != 0)
        return map;

    auto const* master = Master::SimulationMapMaster::GetById(simulationId);
    if (!master)
    {
        LogError("There is no map {}.", simulationId);
        return nullptr;
    }
    if (running->Running().mapId == 0)
    {
        running->EnterMap(simulationId);
        running->Save();
    }
    map = std::make_shared<SimulationMap>(*master);
    return map;
}

bool SimulationData::IsFinalBattle(int enemyNumber) const
{
    auto const quest = LocalDataModel::Get<LocalData::UserIngameData>()->Running();
    if (!HasMap(quest.type, quest.stageId))
        return true;
    if (enemyNumber == 0 || !map)
        return false;
    auto const enemy = map->getEnemyGroupInfoByNumber(enemyNumber);
    return map->getActiveEnemyCount() == 1 || (enemy && enemy->isBoss());
}

void SimulationData::PartClear()
{
    if (!map)
        return;
    map->state.suspension = false;
    map->state.elapsedTurn = map->state.battleCount = 0;
}

}
