#include "rules/map/MapPlay.h"

#include "TestFolder.h"
#include "framework/store/LocalDataModel.h"
#include "master/MasterDefinition.h"
#include "utility/EnginePathUtility.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Simulation;
using Moves = std::vector<std::string>;

namespace {

struct HasLeft : std::exception
{
};

/// Plays as it was told, and notes what happens.
struct Player : MapHost
{
    bool IsAutomatic() const override { return isAutomatic; }

    Task<MapOrder> NextOrder() override
    {
        if (orders.empty() && turns-- == 0)
            throw HasLeft();
        if (orders.empty())
            co_return MapOrder{MapOrder::EndTurn};
        MapOrder const order{MapOrder::Touch, orders.front()};
        orders.erase(orders.begin());
        co_return order;
    }

    Task<SwapAnswer> AskSwap(int) override { co_return answer; }
    Task<> Move(Piece piece, int square, Standing standing, float seconds) override
    {
        if (seconds > 0)
            moves.push_back(fmt::format("{} {} {}", Name(piece), square, ToString(standing)));
        co_return;
    }
    Task<> Swap(Piece piece, Piece other, float) override
    {
        moves.push_back(fmt::format("{} and {}", Name(piece), Name(other)));
        co_return;
    }
    Task<> Fall(Piece piece) override
    {
        moves.push_back(Name(piece) + " falls");
        co_return;
    }
    Task<> PlayStories(SimulationAdvCondition condition, int param1) override
    {
        moves.push_back(fmt::format("{} {}", ToString(condition), param1));
        co_return;
    }
    Task<bool> Meet(Encounter encounter) override
    {
        met = encounter;
        co_return isBrave;
    }

    static std::string Name(Piece piece) { return fmt::format("{}{}", piece.isEnemy ? 'E' : 'S', piece.number); }

    bool isAutomatic = false, isBrave = true;
    SwapAnswer answer = SwapAnswer::Nothing;
    std::vector<int> orders;  ///< squares; then he ends his turns
    int turns = 1;
    Moves moves;
    std::optional<Encounter> met;
};

struct QuestMap : testing::Test
{
    QuestMap() { EnginePathUtility::SetStorageRoots(EnginePathUtility::StorageRoots::Below(folder)); }
    ~QuestMap() override { LocalDataModel::ReleaseInstance(); }

    /// Squares 1, 2, ... with their neighbours, from left to right.
    void SetSquares(std::vector<std::vector<int>> const& neighbours)
    {
        squares.clear();
        for (auto const& ways : neighbours)
        {
            int const number = int(squares.size()) + 1;
            squares.push_back({.id = number, .simulationId = 1, .massId = number, .movableMassId = ways, .movableMassCost = 1, ._2dX = 100.0f * number});
        }
    }

    void AddEnemy(int square, SimulationEnemyAction action, int goal = 0)
    {
        int const number = int(enemies.size()) + 1;
        placed.push_back({.id = number, .simulationId = 1, .unitNum = number, .simulationEnemyId = 1, .unitId = number});
        enemies.push_back({.id = number, .simulationEnemyId = 1, .unitId = number, .enemyAction = action, .finalTargetMassId = goal});
        (&record.enemyUnitInitMassId_1)[number - 1] = square;
    }

    void AddSquad(int square, std::array<std::pair<int, int>, 3> hitPoints = {{{100, 100}}})
    {
        int const number = int(sortie.Groups.size()) + 1;
        auto squad = std::make_shared<data::rt::SortiePlayerGroup>();
        squad->GroupNum = number;
        for (size_t i = 0; i < hitPoints.size(); ++i)
        {
            auto& unit = squad->Units[i].record;
            std::tie(unit.userUnitCurrentHp, unit.userUnitMaxHp) = hitPoints[i];
            unit.userCharacterId = unit.userZurId = 1;
        }
        sortie.Groups.push_back(squad);
        (number == 1 ? record.playerUnitInitMassId_1 : record.playerUnitInitMassId_2) = square;
    }

    /// Nothing if the player has left.
    std::optional<MapEnd> Play(std::optional<FoughtBattle> fought = {})
    {
        if (!map)
        {
            Master::SimulationMassMaster::Instance().SetRecords(squares);
            Master::SimulationEnemyGroupInfoMaster::Instance().SetRecords(placed);
            Master::SimulationEnemyGroupMaster::Instance().SetRecords(enemies);
            map.emplace(record);
        }
        play.emplace(*map, sortie, player, fought);
        std::optional<MapEnd> end;
        [](MapPlay& play, auto& end) -> Task<> {
            try
            {
                end = co_await play.Run();
            }
            catch (HasLeft const&)
            {
            }
        }(*play, end).Forget();
        return end;
    }

    TestFolder const folder;
    decltype(Master::NewMasters()) const tables = Master::NewMasters();
    std::vector<Master::SimulationMassRecord> squares;
    std::vector<Master::SimulationEnemyGroupInfoRecord> placed;
    std::vector<Master::SimulationEnemyGroupRecord> enemies;
    Master::SimulationMapRecord record{.id = 1, .simulationId = 1, .turnMax = 9};
    data::rt::SortieData sortie;
    std::optional<data::rt::SimulationMap> map;
    Player player;
    std::optional<MapPlay> play;
};

}

TEST_F(QuestMap, FindsTheCheapestWay)
{
    SetSquares({{3, 2}, {5}, {4}, {5}, {}, {1}});
    squares[1].movableMassCost = 2;
    AddEnemy(5, SimulationEnemyAction::Stop);
    AddSquad(1);
    Play();
    MapRoutes const routes(*map);
    EXPECT_EQ(routes.Find(1, 5).squares, (std::vector{1, 3, 4, 5})) << "of two that cost 3, the one that goes on from the most expensive square";
    EXPECT_EQ(routes.Find(2, 5).cost, 2) << "what the square costs that is left";
    EXPECT_EQ(routes.Find(5, 5).squares, std::vector{5});
    EXPECT_FALSE(routes.Find(5, 1)) << "a way may lead in one direction only";
}

TEST_F(QuestMap, LetsSquadsMoveInTurnsUntilTheyMeetAnEnemy)
{
    SetSquares({{2}, {1, 3, 4}, {2}, {2}});
    AddSquad(1);
    AddSquad(3);
    AddEnemy(4, SimulationEnemyAction::Stop);
    player.answer = SwapAnswer::Swap;
    // The first order leads too far. Squads change places without having acted.
    player.orders = {4, 2, 2, 2, 2, 4};
    EXPECT_EQ(Play(), MapEnd::Battle);
    EXPECT_EQ(player.moves, (Moves{"S1 2 Middle", "S2 and S1", "S2 4 Left", "E1 4 Right"}));
    EXPECT_EQ(player.met->squad, 2);
}

TEST_F(QuestMap, GivesWhatASquareHoldsOnce)
{
    SetSquares({{2}, {1, 3}, {2, 4}, {}});
    squares[1].massType = SimulationMassType::Item;
    squares[1].itemMassType = SimulationItemMassType::Recovery;
    squares[1].itemMass_RecoveryRate = 15;
    squares[2].massType = SimulationMassType::StageGimic;
    squares[2].stageGimmickType = SimulationStageGimmickType::Adventure;
    AddSquad(1, {{{0, 1000}, {500, 1000}, {1000, 1234}}});
    AddEnemy(4, SimulationEnemyAction::Stop);
    player.orders = {2, 3, 2, 3, 4};
    EXPECT_EQ(Play(), MapEnd::Battle);
    auto const& units = sortie.Groups.front()->Units;
    EXPECT_EQ((std::array{units[0].record.userUnitCurrentHp, units[1].record.userUnitCurrentHp, units[2].record.userUnitCurrentHp}),
              (std::array{0, 650, 1185}));
    EXPECT_EQ(std::ranges::count(player.moves, "StageGimic 3"), 1);
}

TEST_F(QuestMap, MovesEachEnemyInItsOwnWay)
{
    using Action = SimulationEnemyAction;
    struct { Action action; int goal; Moves moves; } const cases[] = {
        {Action::Move, 0, {"E1 4 Middle", "E1 3 Middle", "E1 2 Middle", "E1 1 Right", "S1 1 Left"}},
        {Action::Passing, 4, {"E1 4 Middle", "E1 5 Middle", "E1 4 Middle", "E1 5 Middle"}},
        {Action::StopAfterMove, 1, {"E1 4 Middle", "E1 3 Middle", "E1 2 Middle"}},
        {Action::Stop, 0, {}}};
    SetSquares({{2}, {1, 3}, {2, 4}, {3, 5}, {4}});
    AddSquad(1);
    for (auto const& [action, goal, moves] : cases)
    {
        placed.clear();
        enemies.clear();
        AddEnemy(5, action, goal);
        map.reset();
        player = {};
        player.turns = 4;
        Play();
        EXPECT_EQ(player.moves, moves) << ToString(action);
    }
}

TEST_F(QuestMap, SendsSquadsAgainstDifferentEnemiesByThemselves)
{
    // Two ways from 1 and 2 over 3; the nearer group is at 4, another one at 6.
    SetSquares({{3}, {3}, {1, 2, 4, 5}, {3}, {3, 6}, {5}});
    AddSquad(1);
    AddSquad(2);
    AddEnemy(4, SimulationEnemyAction::Stop);
    AddEnemy(6, SimulationEnemyAction::Stop);
    player.isAutomatic = true;
    EXPECT_EQ(Play(), MapEnd::Battle);
    EXPECT_EQ(player.moves, (Moves{"S1 3 Middle", "S2 and S1", "S2 5 Middle", "S1 3 Middle", "S2 6 Left", "E2 6 Right"}));
}

TEST_F(QuestMap, GoesOnAfterABattle)
{
    SetSquares({{2}, {1, 3}, {2, 4}, {3}});
    squares[1].massType = SimulationMassType::StageGimic;
    squares[1].stageGimmickType = SimulationStageGimmickType::Adventure;
    AddSquad(1);
    AddEnemy(2, SimulationEnemyAction::Stop);
    AddEnemy(4, SimulationEnemyAction::Stop);
    player.orders = {2};
    ASSERT_EQ(Play(), MapEnd::Battle);

    player.moves.clear();
    player.turns = 0;
    EXPECT_FALSE(Play(FoughtBattle{true, 1, 1}));
    EXPECT_EQ(player.moves, (Moves{"E1 falls", "S1 2 Middle", "DefeatedEnemy 1", "StageGimic 2"})) << "a square gives what it holds to whoever has won it";
    EXPECT_EQ(play->Enemies().size(), 1);

    player.orders = {3, 4};
    player.turns = 2;
    ASSERT_EQ(Play(), MapEnd::Battle);
    player.moves.clear();
    player.isAutomatic = true;
    EXPECT_EQ(Play(FoughtBattle{false, 1, 2}), MapEnd::Failed) << "nobody is left";
    EXPECT_EQ(player.moves, Moves{"S1 falls"}) << "whoever watches his squads march must see it, too";
    EXPECT_FALSE(sortie.Groups.front()->exsistance());
}

TEST_F(QuestMap, GivesThePlayerHisTurnAfterTheLastEnemyHasAttacked)
{
    SetSquares({{2}, {1, 3}, {2}});
    AddSquad(1);
    AddSquad(3);
    AddEnemy(2, SimulationEnemyAction::Move);
    ASSERT_EQ(Play(), MapEnd::Battle);
    player.turns = 0;
    EXPECT_FALSE(Play(FoughtBattle{false, 1, 1}));
    EXPECT_FALSE(play->IsEnemyTurn());
    EXPECT_EQ(play->Chosen()->GroupNum, 2);
    EXPECT_EQ(map->state.elapsedTurn, 1);
}
