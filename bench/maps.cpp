// A thousand random maps, played to their end by themselves. A map that is still played after 300 turns is stuck.
#include "framework/store/LocalDataModel.h"
#include "master/MasterDefinition.h"
#include "rules/map/MapPlay.h"

#include <benchmark/benchmark.h>

#include <random>

using namespace ziz;
using namespace ziz::Simulation;

namespace {

// Plays random maps without a screen and counts those that don't come to an end. MakeMap puts its
// squares and enemies into the shared masters, and RandomPlayer answers whatever the play asks its
// host. PlayToTheEnd joins one MapPlay to the next through the outcome of the battle between them.
// All chance comes from one generator, so adding, dropping or moving a single roll changes every
// map and game after it.
struct Stuck : std::exception
{
};

/// Now and then the player takes over, and touches squares at random.
struct RandomPlayer : MapHost
{
    RandomPlayer(std::mt19937& dice, data::rt::SimulationMap& map) : dice(dice), map(map) {}

    // From 0 to count - 1; count must not be 0.
    int Roll(int count) { return int(dice() % unsigned(count)); }

    bool IsAutomatic() const override { return isAutomatic; }
    Task<MapOrder> NextOrder() override
    {
        // One order in eight hands the play back to the automatic. Of the orders, one in twelve
        // ends the turn and the others touch a square, whose ids start at 1: with 8 squares, 1 to
        // 8.
        isAutomatic = Roll(8) == 0;
        co_return MapOrder{Roll(12) ? MapOrder::Touch : MapOrder::EndTurn, 1 + Roll(int(map.Masses.size()))};
    }
    Task<SwapAnswer> AskSwap(int) override { co_return SwapAnswer(Roll(3)); }
    Task<bool> Meet(Encounter encounter) override
    {
        // Kept because PlayToTheEnd needs the squad and the enemy after the play has ended.
        met = encounter;
        co_return Roll(10) > 0;
    }
    Task<> Pause(float) override
    {
        // One pause in eight ends automatic play, and only NextOrder brings it back. While it is
        // off, no roll is made here.
        isAutomatic = isAutomatic && Roll(8);
        // Counts over all battles of a map, since one player serves them all. The 601st pause
        // gives up.
        if (++pauses > 600)
            throw Stuck();
        co_return;
    }

    std::mt19937& dice;
    data::rt::SimulationMap& map;
    Encounter met;
    bool isAutomatic = true;
    int pauses = 0;
};

/// A tree of squares with some further ways, so that each can be reached.
Master::SimulationMapRecord MakeMap(std::mt19937& dice)
{
    auto const roll = [&](int count) { return int(dice() % unsigned(count)); };
    std::vector<Master::SimulationMassRecord> squares(8 + roll(10));
    // Takes indexes and stores ids, which are one higher, in both directions: join(3, 1) gives
    // square 4 the neighbour 2 and square 2 the neighbour 4.
    auto const join = [&](int one, int other) {
        squares[one].movableMassId.push_back(other + 1);
        squares[other].movableMassId.push_back(one + 1);
    };
    for (int i = 0; i < int(squares.size()); ++i)
    {
        auto& square = squares[i];
        square.id = square.massId = i + 1;
        square.simulationId = 1;
        square.movableMassCost = 1 + roll(3);
        square._2dX = float(roll(1000));
        square.massType = SimulationMassType(1 + roll(3));
        square.itemMassType = SimulationItemMassType::Recovery;
        square.itemMass_RecoveryRate = 20;
        square.stageGimmickType = SimulationStageGimmickType(1 + roll(8));
        // Each square is tied to an earlier one, so all hang together with the first, and none is
        // tied to itself. The further way below may repeat the same neighbour.
        if (i > 0)
            join(i, roll(i));
        if (i > 2 && roll(2))
            join(i, roll(i));
    }
    std::vector<Master::SimulationEnemyGroupInfoRecord> placed;
    std::vector<Master::SimulationEnemyGroupRecord> groups;
    // The limit is rolled again before each pass: a second group comes with a chance of 3 in 4, a
    // third then with 2 in 4, a fourth with 1 in 4, and never a fifth.
    for (int number = 1; number <= 1 + roll(4); ++number)
    {
        placed.push_back({.id = number, .simulationId = 1, .unitNum = number, .simulationEnemyId = 1, .unitId = number});
        groups.push_back({.id = number, .simulationEnemyId = 1, .unitId = number, .enemyAction = SimulationEnemyAction(1 + roll(4)),
                          .finalTargetMassId = 1 + roll(int(squares.size()))});
    }
    // Read before the squares are moved away. With at least 8 of them, the four enemy places, 5 to
    // 8 at the least, never meet the players' 1 and 2.
    int const last = int(squares.size());
    // The masters are shared, so a map has to be played out before the next one is made.
    Master::SimulationMassMaster::Instance().SetRecords(std::move(squares));
    Master::SimulationEnemyGroupInfoMaster::Instance().SetRecords(std::move(placed));
    Master::SimulationEnemyGroupMaster::Instance().SetRecords(std::move(groups));
    return {.id = 1, .simulationId = 1, .turnMax = 20, .playerUnitInitMassId_1 = 1, .playerUnitInitMassId_2 = 2,
            .enemyUnitInitMassId_1 = last, .enemyUnitInitMassId_2 = last - 1, .enemyUnitInitMassId_3 = last - 2, .enemyUnitInitMassId_4 = last - 3};
}

data::rt::SortieData MakeSquads(int count)
{
    data::rt::SortieData sortie;
    for (int number = 1; number <= count; ++number)
    {
        auto squad = std::make_shared<data::rt::SortiePlayerGroup>();
        squad->GroupNum = number;
        squad->Units[0].record.userUnitCurrentHp = squad->Units[0].record.userUnitMaxHp = 1000;
        sortie.Groups.push_back(std::move(squad));
    }
    return sortie;
}

/// From battle to battle, as the screens do it.
Task<> PlayToTheEnd(data::rt::SimulationMap& map, data::rt::SortieData const& sortie, RandomPlayer& player, int& battles)
{
    std::optional<FoughtBattle> fought;
    for (;;)
    {
        MapPlay play(map, sortie, player, fought);
        // Any end but failure is taken as a battle, which is won three times in four. After a lost
        // one the enemy stays, and the next play learns of it through fought.
        auto const end = co_await play.Run();
        if (end == MapEnd::Failed)
            co_return;
        ++battles;
        fought = FoughtBattle{player.Roll(4) > 0, player.met.squad, player.met.enemy};
        // Looks at the count before the beaten enemy is removed, so 1 means that it was the last.
        if (fought->isWon && map.getActiveEnemyCount() == 1)
            co_return;
        if (fought->isWon)
            map.RemoveEnemy(fought->enemy);
    }
}

void Maps(benchmark::State& state)
{
    auto const tables = Master::NewMasters();
    int stuck = 0, battles = 0;
    for (auto _ : state)
    {
        // The same seed in each iteration gives the same thousand maps, so the counters can be
        // compared between runs.
        std::mt19937 dice(1);
        stuck = battles = 0;
        for (int i = 0; i < 1000; ++i)
        {
            auto const record = MakeMap(dice);
            data::rt::SimulationMap map(record);
            auto const sortie = MakeSquads(1 + i % 2);
            RandomPlayer player(dice, map);
            // Everything is passed as an argument, because captures would die with the temporary
            // lambda while its coroutine could still need them. The arguments are references to
            // locals of this pass, so the game must end within the call; RandomPlayer answers
            // without waiting.
            [](auto& map, auto& sortie, auto& player, int& battles, int& stuck) -> Task<> {
                try
                {
                    co_await PlayToTheEnd(map, sortie, player, battles);
                }
                catch (Stuck const&)
                {
                    ++stuck;
                }
            }(map, sortie, player, battles, stuck).Forget();
        }
    }
    state.counters["stuck"] = stuck;
    state.counters["battles"] = battles;
}

}

BENCHMARK(Maps)->Unit(benchmark::kMillisecond)->Iterations(1);
