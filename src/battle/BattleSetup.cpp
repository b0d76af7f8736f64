#include "battle/BattleSetup.h"

#include "data/local/UserConfigData.h"
#include "data/local/UserIngameData.h"
#include "data/quest/BattleData.h"
#include "data/quest/BossRushData.h"
#include "data/quest/EventData.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SortieData.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "master/item/Item.h"

namespace ziz::Battle {

namespace {

/// Units and things have their own rarity, everything else the lowest.
Rarity RarityOf(Master::BattleDropRecord const& drop)
{
    switch (drop.itemType)
    {
    case ItemContainerType::Character: return Master::OrDefault(Master::CharacterMaster::GetById(drop.itemId, 1)).rarity;
    case ItemContainerType::Zur: return Master::OrDefault(Master::ZurMaster::GetById(drop.itemId, 1)).rarity;
    case ItemContainerType::Weapon: return Master::OrDefault(Master::WeaponMaster::GetById(drop.itemId)).rarity;
    case ItemContainerType::Item: return Master::OrDefault(Master::ItemMaster::GetById(drop.itemId)).rarity;
    default: return Rarity::N;
    }
}

bool IsCleared(RuntimeData const& runtime, QuestType type, int questId)
{
    if (type == QuestType::Main)
        if (auto const stage = runtime.questMainData.getQuestStageById(questId))
            return stage->cleared();
    if (type == QuestType::Event)
        if (auto const stage = runtime.eventGroupData.GetEventQuestStage(questId))
            return stage->cleared();
    return false;
}

std::vector<UnitStats> SquadOf(data::rt::SortiePlayerGroup const& group)
{
    std::vector<UnitStats> squad;
    for (auto const& place : group.Units)
        if (auto const unit = place.GetUnit(); !place.isEmpty() && unit.isValid())
        {
            auto& stats = squad.emplace_back(StatsOf(unit));
            stats.unitNumber = place.record.unitId;
            stats.maxHp = place.record.userUnitMaxHp;
            stats.currentHp = place.record.userUnitCurrentHp;
        }
    return squad;
}

}

/// They have as many hit points as their ZURs are durable.
std::vector<UnitStats> IntroSquad()
{
    constexpr int boomerang = 9, shockWave = 14, piercingShell = 5, shell = 1;
    constexpr std::pair<int, int> units[] = {{9999991, boomerang}, {9999992, shockWave}, {9999993, piercingShell}, {9999994, shell}};
    std::vector<UnitStats> squad;
    for (auto const& [id, extendedWeapon] : units)
    {
        auto const& zur = Master::OrDefault(Master::ZurMaster::GetById(id, 1));
        auto const& weapon = Master::OrDefault(Master::WeaponMaster::GetById(zur.defaultWeaponId));
        auto& stats = squad.emplace_back(StatsOf(Master::OrDefault(Master::CharacterMaster::GetById(id, 1)), 1, zur, weapon, 1));
        stats.unitNumber = int(squad.size());
        stats.baseHp = stats.maxHp = stats.currentHp = zur.durable;
        if (auto const* mounted = Master::ExtendedWeaponMaster::GetById(extendedWeapon))
            stats.extendedWeapons = {StatsOf(*mounted)};
    }
    return squad;
}

BattleSetup BattleSetup::OfRunningQuest()
{
    auto const& runtime = *RuntimeData::Instance();
    auto const& running = runtime.battleData;
    auto const config = LocalDataModel::Get<LocalData::UserConfigData>();

    auto setup = OfStage(running.StageId());
    setup.questType = LocalDataModel::Get<LocalData::UserIngameData>()->Running().type;
    setup.isFinalBattle = running.isFinalBattle;
    setup.isStageCleared = IsCleared(runtime, setup.questType, running.QuestId);
    setup.isIntroBattle = setup.questType == QuestType::Tutorial;
    bool const isByItself = runtime.sortieSession.autoPlay.has_value();  // nobody is there to lead the squad
    setup.isAutoMove = (config->autoMove || isByItself) && !setup.isIntroBattle;
    setup.isAutoSkill = (config->autoSkill || isByItself) && setup.isAutoMove;
    setup.isQuickPlay = config->enableBattleQuickPlay;
    setup.isForceStoryPlay = config->forceStoryPlay;
    setup.areEffectsOff = config->disableBattleEffect;
    for (auto const* drop : running.Drops)
        setup.drops.push_back({drop->itemId, RarityOf(*drop)});
    if (auto const quest = runtime.bossRushGroupData.GetBossRushQuestData(running.QuestId); quest && setup.bossrush)
        setup.bossrushLevel = quest->Level;

    auto const group = runtime.sortieData.getGroup(running.SortieGroupId);
    setup.SetSquad(setup.isIntroBattle ? IntroSquad() : group ? SquadOf(*group) : std::vector<UnitStats>());
    return setup;
}

BattleSetup BattleSetup::OfStage(int stageId)
{
    auto const* stage = Master::BattleStageMaster::GetById(stageId);
    if (!stage)
        throw std::runtime_error(fmt::format("There is no battle stage {}.", stageId));

    BattleSetup setup{.stage = *stage,
                      .spawners = Master::BattleSpawnerMaster::GetByEncountTableId(stage->encountTableId),
                      .stories = Master::BattleAdvMaster::GetByBattleStageId(stageId)};
    if (stage->questKind == QuestKind::DefenseBattle)
        setup.defense = Master::DefenseBattleMaster::GetByBattleStageId(stageId);
    if (stage->questKind == QuestKind::Bossrush)
        if (auto const* quest = Master::BossrushQuestMaster::GetByBattleStageId(stageId))
            setup.bossrush = Master::BossrushMaster::GetById(quest->bossrushId);
    return setup;
}

void BattleSetup::SetSquad(std::vector<UnitStats> units)
{
    squad = std::move(units);
    if (defense)
        PutGateIn(squad, *defense);
}

std::vector<std::pair<int, int>> BattleSetup::EnemyCounts() const
{
    std::vector<std::pair<int, int>> counts;
    for (auto const* row : spawners)
    {
        int const interval = std::max(row->intervalMin, 1), groups = (row->durationMax + interval - 1) / interval;
        auto found = std::ranges::find(counts, row->enemyId, &std::pair<int, int>::first);
        if (found == counts.end())
            found = counts.insert(found, {row->enemyId, 0});
        found->second += groups * row->countMax;
    }
    return counts;
}

}
