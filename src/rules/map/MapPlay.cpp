#include "rules/map/MapPlay.h"

#include "platform/Log.h"
#include "rules/map/PieceState.h"

namespace ziz::Simulation {

namespace {

template <class Pieces>
typename Pieces::value_type On(Pieces const& pieces, int square)
{
    auto const found = std::ranges::find_if(pieces, [&](auto const& piece) { return SquareOf(piece) == square; });
    return found == pieces.end() ? nullptr : *found;
}

}

MapPlay::MapPlay(data::rt::SimulationMap& map, data::rt::SortieData const& sortie, MapHost& host, std::optional<FoughtBattle> fought, bool isForOneSquad)
    : map(map), host(host), routes(map), fought(map.state.suspension ? fought : std::nullopt)
{
    bool const isNew = !map.state.suspension;
    for (auto const& squad : sortie.Groups)
    {
        bool const hasJustLost = this->fought && !this->fought->isWon && this->fought->squad == squad->GroupNum;
        if ((isForOneSquad && !squads.empty()) || !(squad->exsistance() || hasJustLost))
            continue;
        if (isNew || SquareOf(squad) == 0)
        {
            SquareOf(squad) = squad->GroupNum == 1 ? map.master.playerUnitInitMassId_1 : map.master.playerUnitInitMassId_2;
            MayAct(squad) = true;
        }
        squads.push_back(squad);
    }
    for (auto const& enemy : map.EnemyGroupInfo)
    {
        auto& state = enemy->state;
        if (isNew)
        {
            state.currentMassId = map.master.EnemyUnitInitMassId(enemy->placed.unitId);
            state.targetMassId = enemy->group.finalTargetMassId;
            state.alreadyActing = true;
            state.existence = map.getMass(state.currentMassId) != nullptr;
            if (!state.existence)
                LogError("Group {} of map {} has no square to start from.", enemy->unitNum(), map.master.id);
        }
        bool const hasJustLost = this->fought && this->fought->isWon && this->fought->enemy == enemy->unitNum();
        if (state.existence || hasJustLost)
            enemies.push_back(enemy);
    }
    std::ranges::sort(enemies, {}, [](auto const& enemy) { return enemy->unitNum(); });
    if (!squads.empty())
        chosen = this->fought && FindSquad(this->fought->squad) ? this->fought->squad : squads.front()->GroupNum;
}

MapPlay::Squad MapPlay::FindSquad(int number) const
{
    auto const found = std::ranges::find(squads, number, [](auto const& squad) { return squad->GroupNum; });
    return found == squads.end() ? nullptr : *found;
}

MapPlay::Enemy MapPlay::FindEnemy(int number) const
{
    auto const found = std::ranges::find(enemies, number, [](auto const& enemy) { return enemy->unitNum(); });
    return found == enemies.end() ? nullptr : *found;
}

MapPlay::Squad MapPlay::SquadOn(int square) const { return On(squads, square); }
MapPlay::Enemy MapPlay::EnemyOn(int square) const { return On(enemies, square); }

bool MapPlay::MayStillAct(Squad const& squad) { return MayAct(squad); }

std::vector<int> MapPlay::ReachableSquares() const
{
    auto const squad = Chosen();
    auto const* here = squad ? map.getMass(SquareOf(squad)) : nullptr;
    return here && !map.isEnemyTurn && MayAct(squad) ? here->master.movableMassId : std::vector<int>();
}

bool MapPlay::IsAimedAt(Enemy const& enemy) const
{
    return std::ranges::any_of(targets, [&](auto const& target) { return target.second == SquareOf(enemy); });
}

int MapPlay::TurnLimit() const
{
    int limit = map.master.turnMax;
    for (auto const* goal : map.achievements)
        if (goal && goal->type == QuestAchivementType::Turn)
            limit = std::min(limit, goal->value);
    return limit;
}

Task<MapEnd> MapPlay::Run()
{
    if (enemies.empty())
        LogError("There is nobody to fight on map {}.", map.master.id);
    if (squads.empty() || enemies.empty())
        co_return MapEnd::Failed;

    End end;
    if (fought)
        end = co_await Settle(*fought);
    else if (map.state.suspension)
        end = co_await LookAtStart();
    map.state.suspension = true;
    host.Refresh();

    while (!end && !enemies.empty())
    {
        if (map.isEnemyTurn)
        {
            end = co_await EnemyTurn();
            if (!end)
                BeginPlayerTurn();
        }
        else
        {
            end = co_await PlayerTurn();
            if (!end)
                BeginEnemyTurn();
        }
    }
    co_return end.value_or(MapEnd::Failed);
}

void MapPlay::BeginPlayerTurn()
{
    map.isEnemyTurn = false;
    for (auto const& squad : squads)
        MayAct(squad) = true;
    targets.clear();
    chosen = squads.front()->GroupNum;
    map.state.elapsedTurn = std::min(map.state.elapsedTurn + 1, map.master.turnMax);
    host.Refresh();
}

void MapPlay::BeginEnemyTurn()
{
    map.isEnemyTurn = true;
    for (auto const& squad : squads)
        MayAct(squad) = false;
    for (auto const& enemy : enemies)
        MayAct(enemy) = true;
    targets.clear();
    host.Refresh();
}

Task<MapPlay::End> MapPlay::PlayerTurn()
{
    while (std::ranges::any_of(squads, &MayStillAct))
    {
        End end;
        if (host.IsAutomatic())
        {
            if (!MayAct(Chosen()))
                ChooseNext();
            if (targets.empty())
                ChooseTargets();
            host.Refresh();
            end = co_await MoveByItself(Chosen());
        }
        else
        {
            targets.clear();
            host.Refresh();
            waitsFor = {};
            auto const order = co_await host.NextOrder();
            if (order.kind == MapOrder::EndTurn)
                co_return End();
            if (order.kind == MapOrder::Touch)
                end = co_await Follow(order.square);
        }
        if (end)
            co_return end;
    }
    host.Refresh();
    waitsFor = "the end of the player's turn";
    co_await host.Pause(TurnSeconds);
    co_return End();
}

void MapPlay::ChooseNext()
{
    auto const next = std::ranges::find_if(squads, &MayStillAct);
    if (next != squads.end())
        chosen = (*next)->GroupNum;
}

Task<MapPlay::End> MapPlay::EnemyTurn()
{
    for (;;)
    {
        auto const next = std::ranges::find_if(enemies, [](auto const& enemy) { return MayAct(enemy); });
        if (next == enemies.end())
            break;
        auto const end = co_await Act(*next);
        if (end)
            co_return end;
    }
    waitsFor = "the end of the enemy's turn";
    co_await host.Pause(TurnSeconds);
    co_return End();
}

}
