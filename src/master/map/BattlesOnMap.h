#pragma once

namespace ziz::Master {

/// The battle stages that the enemy groups of a quest's map start, in the groups' order.
std::vector<int> BattlesOnMap(int simulationId);

}
