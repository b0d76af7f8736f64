#include "platform/Log.h"
#include "rules/map/PieceState.h"

namespace ziz::Simulation {

/// The loser leaves the map, the winner takes the middle of the square.
Task<MapPlay::End> MapPlay::Settle(FoughtBattle battle)
{
    auto const squad = FindSquad(battle.squad);
    auto const enemy = FindEnemy(battle.enemy);
    if (!squad || !enemy)
    {
        LogError("Squad {} and group {}, who have fought, are not on the map.", battle.squad, battle.enemy);
        co_return End();
    }
    chosen = squad->GroupNum;
    co_await host.Move(PieceOf(squad), SquareOf(squad), Standing::Left, 0);
    co_await host.Move(PieceOf(enemy), SquareOf(squad), Standing::Right, 0);
    if (!battle.isWon)
        co_return co_await Lose(squad, enemy);

    ++map.state.battleCount;
    enemy->state.existence = MayAct(enemy) = false;
    waitsFor = "a group that is beaten";
    co_await host.Fall(PieceOf(enemy));
    std::erase(enemies, enemy);
    host.Refresh();
    co_await host.Move(PieceOf(squad), SquareOf(squad), Standing::Middle, AsideSeconds);
    waitsFor = "the player's new level";
    co_await host.ShowLevelUp();
    waitsFor = "the stories of a beaten group";
    co_await host.PlayStories(SimulationAdvCondition::DefeatedEnemy, battle.enemy);
    co_await host.Pause(TurnSeconds);
    co_await Visit(squad);
    ChooseNext();
    co_return End();
}

/// What a restart has interrupted.
Task<MapPlay::End> MapPlay::LookAtStart()
{
    for (auto const& squad : std::vector(squads))
    {
        chosen = squad->GroupNum;
        if (auto const enemy = EnemyOn(SquareOf(squad)))
            co_return co_await Meet(squad, enemy, true);
        co_await Visit(squad);
    }
    chosen = squads.front()->GroupNum;
    co_return End();
}

Task<MapPlay::End> MapPlay::Meet(Squad squad, Enemy enemy, bool isOld)
{
    int const square = SquareOf(squad);
    waitsFor = "two who meet";
    if (isOld)
    {
        co_await host.Move(PieceOf(squad), square, Standing::Left, 0);
        co_await host.Move(PieceOf(enemy), square, Standing::Right, 0);
    }
    else
    {
        // Whoever was there steps aside.
        auto const from = map.isEnemyTurn ? enemy->state.oldMassId : squad->info.oldMassId;
        auto const side = SideOf(from, square) == Standing::Left ? Standing::Right : Standing::Left;
        auto const piece = map.isEnemyTurn ? PieceOf(squad) : PieceOf(enemy);
        co_await host.Move(piece, square, side, AsideSeconds);
    }
    chosen = squad->GroupNum;
    host.Refresh();

    Encounter const encounter{squad->GroupNum, enemy->unitNum(), isOld};
    waitsFor = "the beginning of a battle";
    bool const isFighting = co_await host.Meet(encounter);
    if (isFighting)
        co_return MapEnd::Battle;
    co_return co_await Lose(squad, enemy);
}

Task<MapPlay::End> MapPlay::Lose(Squad squad, Enemy enemy)
{
    ++map.state.battleCount;
    for (auto& unit : squad->Units)
    {
        unit.record.userUnitCurrentHp = 0;
        unit.record.unableFight = !unit.isEmpty();
    }
    host.Refresh();
    waitsFor = "a squad that is lost";
    co_await host.Fall(PieceOf(squad));
    SquareOf(squad) = 0;
    MayAct(squad) = false;
    std::erase(squads, squad);
    if (IsLost())
        co_return MapEnd::Failed;

    chosen = squads.front()->GroupNum;
    ChooseNext();
    host.Refresh();
    co_await host.Move(PieceOf(enemy), SquareOf(enemy), Standing::Middle, AsideSeconds);
    co_return End();
}

/// Asked when a squad is lost. Turns alone lose nothing.
bool MapPlay::IsLost() const
{
    auto const* condition = map.loseCondition;
    return squads.empty() || (condition && condition->type == QuestLoseConditionType::Turn && map.state.elapsedTurn > condition->value);
}

}
