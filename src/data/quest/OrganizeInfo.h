// Sends squads out: fills the sortie from the player's squads, with the unit that another player lends him.
#pragma once

#include "data/quest/BestSquad.h"
#include "data/quest/SortieData.h"

namespace data::rt {

class OrganizeInfo
{
public:
    /// One or two squads by number; 0 for none. The numbers are remembered, so that the sortie can be taken up again.
    static void SetSortie(int group1, int group2);
    /// Those that went the last time.
    static void SetSortieAgain();
    /// For practice: any units, which have more hit points than in a real battle.
    static void SetMockSortie(int organizeNum, std::span<Unit const> units);
    /// Sends the squads of a map quest out again that a restart has interrupted.
    static void CheckSortie();

    /// A squad as the player has saved it, with the unit that he borrows for it.
    static Squad GetSquad(int groupNum);
};

}
