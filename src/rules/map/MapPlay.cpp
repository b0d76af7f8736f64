#include "rules/map/MapPlay.h"

#include "platform/Log.h"

namespace ziz::Simulation {

namespace {

bool Contains(std::vector<int> const& squares, int square) { return std::ranges::find(squares, square) != squares.end(); }

Piece PieceOf(MapPlay::Squad const& squad) { return {false, squad->GroupNum}; }
Piece PieceOf(MapPlay::Enemy const& enemy) { return {true, enemy->unitNum()}; }

/// The records call it "already acting", yet mean that the piece may still act in this turn.
bool& MayAct(MapPlay::Squad const& squad) { return squad->info.alreadyActing; }
bool& MayAct(MapPlay::Enemy const& enemy) { return enemy->state.alreadyActing; }

int& SquareOf(MapPlay::Squad const& squad) { return squad->info.currentMassId; }
int& SquareOf(MapPlay::Enemy const& enemy) { return enemy->state.currentMassId; }

template <class Pieces>
typename Pieces::value_type On(Pieces const& pieces, int square)
{
    auto const found = std::ranges::find_if(pieces, [&](auto const& piece) { return SquareOf(piece) == square; });
    return found == pieces.end() ? nullptr : *found;
}

template <class Pieces>
std::vector<int> SquaresOfOthers(Pieces const& pieces, typename Pieces::value_type const& one)
{
    std::vector<int> squares;
    for (auto const& piece : pieces)
        if (piece != one)
            squares.push_back(SquareOf(piece));
    return squares;
}

void ExchangeSquares(auto& one, auto& other)
{
    std::swap(one.currentMassId, other.currentMassId);
    std::swap(one.oldMassId, other.oldMassId);
}

template <class Info>
void GoTo(Info& info, int square)
{
    info.oldMassId = std::exchange(info.currentMassId, square);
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
                LogError("Group {} of map {} has no square to start from.", enemy->unitNum(), map.master.simulationId);
        }
        bool const hasJustLost = this->fought && this->fought->isWon && this->fought->enemy == enemy->unitNum();
        if (state.existence || hasJustLost)
            enemies.push_back(enemy);
    }
    std::ranges::sort(enemies, {}, [](auto const& enemy) { return enemy->unitNum(); });
    if (!squads.empty())
        chosen = squads.front()->GroupNum;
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
        LogError("There is nobody to fight on map {}.", map.master.simulationId);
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
    if (!host.IsAutomatic())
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
    waitsFor = "the end of the player's turn";
    co_await host.Pause(TurnSeconds);
    co_return End();
}

Task<MapPlay::End> MapPlay::Follow(int square)
{
    auto const squad = Chosen();
    auto const other = SquadOn(square);
    if (!Contains(ReachableSquares(), square))
    {
        if (other)
            chosen = other->GroupNum;
        co_return End();
    }
    if (!other)
        co_return co_await Enter(squad, square);

    waitsFor = "whether two squads change places";
    auto const answer = co_await host.AskSwap(other->GroupNum);
    if (answer == SwapAnswer::Choose)
        chosen = other->GroupNum;
    if (answer == SwapAnswer::Swap)
    {
        ExchangeSquares(squad->info, other->info);
        waitsFor = "two squads that change places";
        co_await host.Swap(PieceOf(squad), PieceOf(other), StepSeconds);
    }
    co_return End();
}

Task<MapPlay::End> MapPlay::MoveByItself(Squad squad)
{
    // Each change of places brings it nearer, so it can't make more of them than there are squares.
    for (size_t tries = 0; tries < map.Masses.size(); ++tries)
    {
        int const next = NextSquare(SquareOf(squad), targets[squad->GroupNum], SquaresOfOthers(squads, squad));
        auto const other = SquadOn(next);
        if (!other || other == squad)
            co_return co_await Enter(squad, next);
        ExchangeSquares(squad->info, other->info);
        waitsFor = "two squads that change places";
        co_await host.Swap(PieceOf(squad), PieceOf(other), StepSeconds);
    }
    MayAct(squad) = false;
    co_return End();
}

Task<MapPlay::End> MapPlay::Enter(Squad squad, int square)
{
    auto const enemy = EnemyOn(square);
    bool const isComing = square != SquareOf(squad);
    MayAct(squad) = false;
    if (isComing)
    {
        GoTo(squad->info, square);
        auto const standing = enemy ? SideOf(squad->info.oldMassId, square) : Standing::Middle;
        waitsFor = "a squad on its way";
        co_await host.Move(PieceOf(squad), square, standing, StepSeconds);
    }
    if (enemy)
        co_return co_await Meet(squad, enemy, !isComing);
    co_await Visit(squad);
    ChooseNext();
    co_return End();
}

/// What lies on its square is taken, or told, once.
Task<> MapPlay::Visit(Squad squad)
{
    auto* const square = map.getMass(SquareOf(squad));
    if (!square)
        co_return;
    auto const& master = square->master;
    if (master.massType == SimulationMassType::StageGimic && master.stageGimmickType == SimulationStageGimmickType::Adventure &&
        !square->stageGimmickActivated())
    {
        square->ActivateGimmick();
        waitsFor = "the stories of a square";
        co_await host.PlayStories(SimulationAdvCondition::StageGimic, master.massId);
    }
    else if (master.massType == SimulationMassType::Item && master.itemMassType == SimulationItemMassType::Recovery && !square->itemAcquired())
    {
        square->AcquireItem(squad->GroupNum);
        for (auto& unit : squad->Units)
            if (unit.record.userUnitCurrentHp > 0)
                unit.addHp(int(master.itemMass_RecoveryRate / 100.0 * unit.record.userUnitMaxHp));
        waitsFor = "a squad that is restored";
        co_await host.Heal(squad->GroupNum, master.itemMass_RecoveryRate);
    }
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

Task<MapPlay::End> MapPlay::Act(Enemy enemy)
{
    auto& state = enemy->state;
    int next = state.currentMassId;
    for (size_t tries = 0; tries < map.Masses.size(); ++tries)
    {
        next = NextSquare(state.currentMassId, GoalOf(enemy), SquaresOfOthers(enemies, enemy));
        auto const other = EnemyOn(next);
        if (!other || other == enemy)
            break;
        ExchangeSquares(state, other->state);
        next = state.currentMassId;
        waitsFor = "two groups that change places";
        co_await host.Swap(PieceOf(enemy), PieceOf(other), StepSeconds);
    }

    state.alreadyActing = false;
    auto const squad = SquadOn(next);
    if (next == state.currentMassId || (squad && enemy->group.enemyAction == SimulationEnemyAction::StopAfterMove))
        co_return End();
    GoTo(state, next);
    if (enemy->group.enemyAction == SimulationEnemyAction::Passing)
    {
        int const start = map.master.EnemyUnitInitMassId(enemy->placed.unitId);
        if (next == start)
            state.targetMassId = enemy->group.finalTargetMassId;
        else if (next == enemy->group.finalTargetMassId)
            state.targetMassId = start;
    }
    auto const standing = squad ? SideOf(state.oldMassId, next) : Standing::Middle;
    waitsFor = "a group on its way";
    co_await host.Move(PieceOf(enemy), next, standing, StepSeconds);
    if (squad)
        co_return co_await Meet(squad, enemy);
    co_return End();
}

/// Where a group wants to be; 0 if it stays.
int MapPlay::GoalOf(Enemy const& enemy) const
{
    auto const& [state, group] = std::tie(enemy->state, enemy->group);
    int const stored = map.getMass(state.targetMassId) ? state.targetMassId : group.finalTargetMassId;
    switch (group.enemyAction)
    {
    case SimulationEnemyAction::Move: return SquareOf(Nearest(squads, state.currentMassId));
    case SimulationEnemyAction::Passing: return stored;
    case SimulationEnemyAction::StopAfterMove: return state.currentMassId == group.finalTargetMassId ? 0 : stored;
    default: return 0;
    }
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
    if (!host.IsAutomatic())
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

void MapPlay::ChooseNext()
{
    auto const next = std::ranges::find_if(squads, &MayStillAct);
    if (next != squads.end())
        chosen = (*next)->GroupNum;
}

/// Two squads don't head for the same group as long as there is another.
void MapPlay::ChooseTargets()
{
    std::map<int, Route> ways;
    for (auto const& squad : squads)
    {
        auto const enemy = Nearest(enemies, SquareOf(squad));
        targets[squad->GroupNum] = SquareOf(enemy);
        ways[squad->GroupNum] = routes.Find(SquareOf(squad), SquareOf(enemy));
    }
    if (squads.size() < 2 || enemies.size() < squads.size() || targets[1] != targets[2])
        return;
    int const farther = ways[1].squares.size() > ways[2].squares.size() ? 1 : 2;
    auto const other = std::ranges::find_if(enemies, [&](auto const& enemy) { return SquareOf(enemy) != targets[1]; });
    if (other != enemies.end())
        targets[farther] = SquareOf(*other);
}

/// The first square of the way. A piece of the same side that stands next to it and nearer to the goal lets it through.
int MapPlay::NextSquare(int start, int goal, std::vector<int> const& friends) const
{
    auto best = routes.Find(start, goal);
    int next = best.squares.size() > 1 ? best.squares[1] : start;
    if (auto const* here = map.getMass(start); here && goal != start)
        for (int const neighbour : here->master.movableMassId)
            if (Contains(friends, neighbour))
                if (auto way = routes.Find(neighbour, goal); way.IsBetterThan(best))
                {
                    best = std::move(way);
                    next = neighbour;
                }
    return next;
}

/// By squares. Of several equally near ones it is the one with the lowest number.
template <class Pieces>
typename Pieces::value_type MapPlay::Nearest(Pieces const& pieces, int square) const
{
    auto const distance = [&](auto const& piece) {
        auto const way = routes.Find(square, SquareOf(piece));
        return way ? way.squares.size() : std::numeric_limits<size_t>::max();
    };
    return *std::ranges::min_element(pieces, {}, distance);
}

/// Whoever comes from the left stays at the left.
Standing MapPlay::SideOf(int from, int square) const
{
    auto const* start = map.getMass(from);
    auto const* end = map.getMass(square);
    return start && end && start->master._2dX > end->master._2dX ? Standing::Right : Standing::Left;
}

}
