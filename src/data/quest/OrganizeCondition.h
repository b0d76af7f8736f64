// What stages and expeditions ask of the units that are sent. One rule for the formation, the squad choice and expeditions.
#pragma once

#include "data/runtime/Unit.h"
#include "master/quest/StageSets.h"

namespace data::rt {

using OrganizeConditions = std::vector<Master::OrganizeConditionRecord const*>;

/// The four places of a squad. In the tower a condition on the attribute means the opposite.
using SquadSlots = std::span<Unit const>;

/// Which places break the condition, counted from 0. Empty places never do.
std::vector<int> FindBreaking(Master::OrganizeConditionRecord const& condition, SquadSlots squad, bool isTower = false);

/// Expeditions look at the pilots only. Nobody fulfils other conditions.
bool IsMetByPilots(Master::OrganizeConditionRecord const& condition, std::span<std::shared_ptr<Character> const> pilots);

}
