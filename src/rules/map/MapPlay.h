// The course of a quest's map: squads and enemies move in turns until two meet, and a battle decides who stays.
#pragma once

#include "data/quest/SimulationMap.h"
#include "data/quest/SortieData.h"
#include "rules/map/MapHost.h"
#include "rules/map/MapRoutes.h"

namespace ziz::Simulation {

/// The battle that the map comes back from.
struct FoughtBattle
{
    bool isWon = false;
    int squad = 0;
    int enemy = 0;
};

/// Why a map isn't played on: its pieces stay where they are.
ENUM(MapEnd, Battle, Failed)

class MapPlay
{
public:
    using Squad = std::shared_ptr<data::rt::SortiePlayerGroup>;
    using Enemy = std::shared_ptr<data::rt::SimulationEnemyGroupInfo>;

    /// Places the pieces of a new map, or finds them where they stood.
    MapPlay(data::rt::SimulationMap& map, data::rt::SortieData const& sortie, MapHost& host, std::optional<FoughtBattle> fought = {},
            bool isForOneSquad = false);
    MapPlay(MapPlay const&) = delete;

    Task<MapEnd> Run();

    std::vector<Squad> const& Squads() const { return squads; }
    std::vector<Enemy> const& Enemies() const { return enemies; }
    Squad FindSquad(int number) const;
    Enemy FindEnemy(int number) const;
    Squad SquadOn(int square) const;
    Enemy EnemyOn(int square) const;

    /// Null once none is left.
    Squad Chosen() const { return FindSquad(chosen); }
    static bool MayStillAct(Squad const& squad);
    /// Where it may go now.
    std::vector<int> ReachableSquares() const;
    bool IsEnemyTurn() const { return map.isEnemyTurn; }
    /// Whom the squads head for by themselves.
    bool IsAimedAt(Enemy const& enemy) const;

    /// The turn from which on a star is lost, or the counter stands still.
    int TurnLimit() const;
    bool IsLate() const { return map.state.elapsedTurn >= TurnLimit(); }

    /// What the map waits for at this moment, for whoever looks after it; empty while the player is to act.
    std::string_view WaitsFor() const { return waitsFor; }

private:
    using End = std::optional<MapEnd>;
    static constexpr float StepSeconds = 1, AsideSeconds = 0.3f, TurnSeconds = 0.5f;

    Task<End> Settle(FoughtBattle battle);
    Task<End> LookAtStart();
    Task<End> PlayerTurn();
    Task<End> EnemyTurn();
    void BeginPlayerTurn();
    void BeginEnemyTurn();

    Task<End> Follow(int square);
    Task<End> MoveByItself(Squad squad);
    Task<End> Enter(Squad squad, int square);
    Task<End> Act(Enemy enemy);
    Task<> Visit(Squad squad);
    Task<End> Meet(Squad squad, Enemy enemy, bool isOld = false);
    Task<End> Lose(Squad squad, Enemy enemy);

    void ChooseTargets();
    void ChooseNext();
    int GoalOf(Enemy const& enemy) const;
    int NextSquare(int start, int goal, std::vector<int> const& friends) const;
    template <class Pieces>
    typename Pieces::value_type Nearest(Pieces const& pieces, int square) const;
    Standing SideOf(int from, int square) const;
    bool IsLost() const;

    data::rt::SimulationMap& map;
    MapHost& host;
    MapRoutes const routes;
    std::optional<FoughtBattle> const fought;
    std::vector<Squad> squads;
    std::vector<Enemy> enemies;
    int chosen = 0;
    std::map<int, int> targets;  ///< the square that each squad heads for by itself
    std::string_view waitsFor;
};

}
