#include "battle/BattleSetup.h"

namespace ziz::Battle {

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

}
