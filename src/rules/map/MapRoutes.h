// The cheapest ways between the squares of a quest's map.
#pragma once

#include "data/quest/SimulationMap.h"

namespace ziz::Simulation {

struct Route
{
    std::vector<int> squares;  ///< from the start to the goal, both included. Empty if there is no way.
    int64_t cost = 0;

    explicit operator bool() const { return !squares.empty(); }
    /// Fewer squares count more than a lower cost.
    bool IsBetterThan(Route const& other) const;
};

class MapRoutes
{
public:
    explicit MapRoutes(data::rt::SimulationMap const& map);

    /// By the numbers of the squares.
    Route Find(int start, int goal) const;

private:
    struct Square
    {
        std::vector<int> neighbours;
        int64_t cost = 0;  ///< of leaving it
    };
    std::vector<Square> squares;
};

}
