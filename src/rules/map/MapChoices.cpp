#include "rules/map/PieceState.h"

namespace ziz::Simulation {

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
            if (std::ranges::count(friends, neighbour))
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
