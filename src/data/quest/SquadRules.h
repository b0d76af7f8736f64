// What keeps a squad from being confirmed or sent out. The formation, the choice of squads and the lists ask the same rules.
#pragma once

#include "data/quest/LocalOrg.h"
#include "data/quest/StageDemands.h"

namespace data::rt {

ENUM(SquadFault, ZurWithoutWeapon, PilotWithoutZur, ZurWithoutPilot, TooFewDefenders, NoGuardian, GuardianOfOtherAttribute)

/// Whether all its own ZURs carry weapons that the player has. A `ZurWithoutWeapon` may go all the same, with its maker's.
bool IsArmed(SquadSlots squad);
/// What is wrong with a squad wherever it goes; the last three only where it defends a gate.
std::vector<SquadFault> FaultsOf(SquadSlots squad, Master::DefenseBattleRecord const* gate = nullptr);
/// For the player, a line for each.
std::string TextOf(std::vector<SquadFault> const& faults);
/// All faults keep a squad from being confirmed; one that was saved with the last of them may go all the same.
bool StopSortie(std::vector<SquadFault> const& faults);

/// Of the four places those that break a condition of the stage.
std::array<bool, Group::Size> Breaking(StageDemands const& stage, SquadSlots squad);
/// Whether there is any: then the squad has to stay.
bool IsBarred(StageDemands const& stage, SquadSlots squad);
/// Whether a pilot, support pilot, ZUR or weapon breaks one if it comes into this place. Lists say so before he is chosen.
bool WouldBreak(StageDemands const& stage, LocalOrgs places, int place, OrganizeItem item, int64_t id);
/// The same for a whole unit that another player lends.
bool WouldBreak(StageDemands const& stage, LocalOrgs places, int place, LocalOrg const& lent);

/// A pilot or a ZUR who serves in more than one squad.
struct SharedMember
{
    int squad = 0, place = 0;  ///< of the other, from 1 and from 0
    OrganizeItem item{};
    int64_t id = 0;
};
/// Who of this squad is in another of the first five, too.
std::vector<SharedMember> SharedMembers(LocalOrgs const& places, int squad);

/// Somebody of the player's own must go, too.
bool IsOnlyLent(SquadSlots squad);
/// Whether a pilot or a support pilot is away on an expedition.
bool HasTraveller(SquadSlots squad);
/// What a battle costs it. A friend's unit is cheaper if both follow each other.
int FuelOf(SquadSlots squad, bool isMutualFollow);
/// What is taken at once if it goes to the stage.
int FuelToBegin(StageDemands const& stage, SquadSlots squad, bool isMutualFollow);
/// Pilot, support, ZUR and weapon of all units.
std::array<int, 4> PowerOf(SquadSlots squad);

/// Whether pilots of his attribute fight at his level if he is the first of a squad.
inline bool LeadsLevels(Unit const& unit) { return unit.character && !unit.isLending && unit.character->IsLeaderLevelSync(); }
/// How many levels each of the four gains by their leader.
std::array<int, Group::Size> LevelBonuses(SquadSlots squad);

}
