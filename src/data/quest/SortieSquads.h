// Which of the player's squads go to a stage, and what keeps them here.
#pragma once

#include "data/quest/SquadRules.h"

namespace data::rt {

/// Squads that a stage takes; 0: one or two.
using SquadLimit = int;

struct SortieSquads
{
    std::array<int, 2> numbers{};  ///< 0 for none

    /// Those of the last sortie, as far as they can still go. None before the first one.
    static SortieSquads Last(SquadLimit limit);

    /// Who has the other place already changes places with whom he replaces.
    void Put(size_t place, int number);
    /// Whether both would need the same pilot or ZUR then.
    bool WouldClash(size_t place, int number) const;
    void Release(int number);
    /// Squads that nobody is in any more.
    void ReleaseEmpty();
};

/// A squad as it would go, with the unit that it borrows. All places of squad 0 are empty.
Squad UnitsOfSquad(int number);
bool HasUnits(Squad const& squad);
/// Whether a pilot or a ZUR is in both. Who only supports may serve in one and fight in the other.
bool Clash(Squad const& one, Squad const& other);
/// Of `squad` the places whose pilot, support pilot or ZUR also serves in the other.
std::array<bool, Group::Size> SharedWith(Squad const& other, Squad const& squad);

/// In words for the player; empty if none of this keeps them here. Faults in a squad, travellers and fuel are told after it.
std::string WhyNotSortie(StageDemands const& stage, SquadLimit limit, SortieSquads const& squads);

}
