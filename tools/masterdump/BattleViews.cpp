#include "Views.h"

#include "master/battle/BattleStage.h"
#include "master/battle/Encounter.h"
#include "master/battle/Enemy.h"

namespace ziz::Master {

namespace {

std::string WaveTimes(BattleSpawnerRecord const& spawner)
{
    if (spawner.StartsByDetection())
        return fmt::format("within {} of it", spawner.detectRange);

    auto waitsFor = spawner.refSpawnerIndexes;
    std::erase_if(waitsFor, [](int id) { return id <= 0; });
    return waitsFor.empty() ? "at once" : fmt::format("after spawners {}", fmt::join(waitsFor, ", "));
}

void PrintSpawner(int depth, BattleSpawnerRecord const& spawner)
{
    auto const& fighter = OrDefault(BattleEnemyMaster::GetById(spawner.enemyId));
    Line(depth, "Spawner {}: {} to {} x {} (enemy {}, level {}), {}", spawner.id, spawner.countMin, spawner.countMax,
         OrDefault(EnemyMaster::GetById(fighter.enemyId)).Name(), fighter.enemyId, fighter.enemyLevel, WaveTimes(spawner));
}

void PrintAttack(EnemyActionSetRecord const& attack)
{
    Line(1, "Attack {}: kind {}, +{}% damage, range {}, after {} s, then every {} s", attack.memo, attack.attackKind, attack.actionValue,
         attack.value1_1, attack.initialCooltime, attack.normalCooltime);
}

}

void PrintEnemy(int number, Wanted const& wanted)
{
    auto const& enemy = *EnemyMaster::GetById(number);
    int const level = std::max(wanted.level, 1);
    auto atLevel = [&](int min, int max) { return enemy.AtLevel(level, min, max); };

    Line(0, "Enemy {}: {}, {}, {}, level {} of {}", number, enemy.Name(), Word(enemy.type), ToString(enemy.attribute), level, enemy.levelMax);
    Line(1, "{} {}", enemy.Description().description, enemy.Description().briefDescription);
    Line(1, "HP {}, attack {}, defence {}, special defence {}, hit {}, avoidance {}, shield {}, speed {}",
         atLevel(enemy.hpMin, enemy.hpMax), atLevel(enemy.attackMin, enemy.attackMax), atLevel(enemy.defenceMin, enemy.defenceMax),
         atLevel(enemy.specialDefenceMin, enemy.specialDefenceMax), atLevel(enemy.hitMin, enemy.hitMax),
         atLevel(enemy.avoidMin, enemy.avoidMax), atLevel(enemy.shieldMin, enemy.shieldMax), enemy.speed);
    Line(1, "Critical {}%, then +{}% damage", enemy.criticalRate, enemy.criticalDamage);
    for (auto const* attack : enemy.ActionSet())
        PrintAttack(*attack);
}

void PrintBattle(int depth, int battleStageId)
{
    auto const* stage = BattleStageMaster::GetById(battleStageId);
    if (!stage)
        return Line(depth, "There is no battle {}.", battleStageId);

    Line(depth, "Battle {}: {}, {}, won by {}, {} s", stage->id, stage->comment, stage->background, Word(stage->victryCondisionType),
         stage->timeLimit);
    for (auto const* spawner : BattleSpawnerMaster::GetByEncountTableId(stage->encountTableId))
        PrintSpawner(depth + 1, *spawner);

    std::vector<std::string> objectives;
    for (int id : {stage->objectiveId1, stage->objectiveId2, stage->objectiveId3})
        objectives.push_back(OrDefault(BattleObjectiveMaster::GetById(id)).title);
    Line(depth + 1, "Objectives: {}", Joined(std::move(objectives)));
    Line(depth + 1, "Drops: {}", Amounts(BattleDropMaster::GetByDropTableId(stage->dropTableId)));
}

}
