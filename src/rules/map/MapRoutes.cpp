#include "rules/map/MapRoutes.h"

#include <limits>

namespace ziz::Simulation {

namespace {

/// Hands out the most expensive first. Which of several equally cheap ways is found depends on its order, so moves would change with it.
class Queue
{
public:
    struct Entry
    {
        int square;
        int64_t cost;
    };

    bool IsEmpty() const { return entries.empty(); }

    void Push(Entry entry)
    {
        entries.push_back(entry);
        for (size_t at = entries.size() - 1; at > 0; at = (at - 1) / 2)
        {
            auto& parent = entries[(at - 1) / 2];
            if (entries[at].cost <= parent.cost)
                break;
            std::swap(entries[at], parent);
        }
    }

    Entry Pop()
    {
        std::swap(entries.front(), entries.back());
        auto const top = entries.back();
        entries.pop_back();
        for (size_t at = 0, child = 1; child < entries.size(); child = 2 * at + 1)
        {
            if (child + 1 < entries.size() && entries[child].cost < entries[child + 1].cost)
                ++child;
            if (entries[at].cost >= entries[child].cost)
                break;
            std::swap(entries[at], entries[child]);
            at = child;
        }
        return top;
    }

private:
    std::vector<Entry> entries;
};

}

bool Route::IsBetterThan(Route const& other) const
{
    if (squares.empty() || other.squares.empty())
        return !squares.empty();
    return std::pair(squares.size(), cost) < std::pair(other.squares.size(), other.cost);
}

MapRoutes::MapRoutes(data::rt::SimulationMap const& map)
{
    for (auto const& mass : map.Masses)
    {
        auto& square = squares.emplace_back(Square{mass.master.movableMassId, mass.master.movableMassCost});
        std::erase_if(square.neighbours, [&](int number) { return number < 1 || number > int(map.Masses.size()); });
    }
}

Route MapRoutes::Find(int start, int goal) const
{
    auto const isOnMap = [&](int number) { return number >= 1 && number <= int(squares.size()); };
    if (!isOnMap(start) || !isOnMap(goal))
        return {};

    constexpr auto Unreached = std::numeric_limits<int64_t>::max();
    std::vector<int64_t> costs(squares.size() + 1, Unreached);
    std::vector<int> before(squares.size() + 1);
    costs[start] = 0;
    Queue queue;
    queue.Push({start, 0});
    while (!queue.IsEmpty())
    {
        auto const [number, cost] = queue.Pop();
        if (cost != costs[number])
            continue;
        auto const& square = squares[number - 1];
        for (int const next : square.neighbours)
            if (cost + square.cost < costs[next])
            {
                costs[next] = cost + square.cost;
                before[next] = number;
                queue.Push({next, costs[next]});
            }
    }
    if (costs[goal] == Unreached)
        return {};

    Route route{.squares = {goal}, .cost = costs[goal]};
    while (route.squares.back() != start)
        route.squares.push_back(before[route.squares.back()]);
    std::ranges::reverse(route.squares);
    return route;
}

}
