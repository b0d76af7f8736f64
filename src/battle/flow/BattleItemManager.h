// The items that come to light when enemies fall.
#pragma once

#include <glm/vec3.hpp>

#include "Common.h"

namespace ziz::Battle {

class BattleContext;

class BattleItemManager
{
public:
    explicit BattleItemManager(BattleContext& battle) : battle(battle) {}

    /// An enemy died there. Below 0, its spawner's enemies drop nothing.
    void DeadEnemy(glm::vec3 place, int dropId);

    std::vector<int> const& ObtainedItems() const { return obtained; }

private:
    BattleContext& battle;
    std::vector<int> obtained;
    float dropRate = 0.01f;
};

}
