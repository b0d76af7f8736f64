// The one or two squads that are out on a quest: where they stand on its map, and what has become of their units.
#pragma once

#include "data/runtime/Unit.h"
#include "data/user/SortieRecords.h"
#include "master/map/SimulationMass.h"

namespace data::rt {

/// One place of a squad. An empty one has neither pilot nor ZUR.
class SortiePlayerUnit
{
public:
    SortiePlayerUnit() = default;
    explicit SortiePlayerUnit(UserSortiePlayerGroup const& record) : record(record) {}

    /// What changes during the quest: hit points, whether it can still fight.
    UserSortiePlayerGroup record;
    bool unableFightEstimate = false;  ///< it went down in the battle that is just being reported

    bool isEmpty() const { return record.userCharacterId == 0 || record.userZurId == 0; }

    /// Looked up anew each time; null if there is none.
    std::shared_ptr<rt::Character> Character() const;
    std::shared_ptr<rt::Character> SupportCharacter() const;
    std::shared_ptr<ZUR> Zur() const;

    /// As it fights: the pilot is a copy of its own, and already has what his support adds.
    Unit GetUnit() const;

    /// Heals, or hurts below 0. Never leaves the range from 0 to the most it can have.
    void addHp(int amount);
    /// From 0 to 1.
    float HpShare() const { return float(record.userUnitCurrentHp) / float(std::max(record.userUnitMaxHp, 1)); }
};

struct SortiePlayerGroup
{
    int GroupNum = 0;     ///< 1 or 2
    int organizeNum = 0;  ///< the player's squad
    UserSortiePlayerGroupInfo info;
    std::array<SortiePlayerUnit, Group::Size> Units;
    float userItemMass_AttackForces = 0;  ///< in percent, by the last item of a square. Battles don't ask for it either.

    /// Whether anyone is left.
    bool exsistance() const;
    /// What a battle costs. Less with the unit of a friend who follows the player, too.
    int Stamina() const;

    /// Keeps what a square of the map gives to who reaches it.
    void AddStrength(Master::SimulationMassRecord const& square);
    /// In percent, of all these squares: `Bonus(&Master::SimulationMassRecord::playerUnitZur_Hp)`. Battles don't ask for it.
    int Bonus(int Master::SimulationMassRecord::*kind) const;

private:
    std::vector<Master::SimulationMassRecord const*> strengthening;
};

class SortieData
{
public:
    std::vector<std::shared_ptr<SortiePlayerGroup>> Groups;

    /// Null for one that is not out.
    std::shared_ptr<SortiePlayerGroup> getGroup(int groupNum) const;
    int getExistanceGroupNum() const;

    /// For developers: who goes.
    std::string Text() const;
};

/// Whether a ZUR is out on a quest that is still running.
bool IsOnSortie(int64_t zurId);
/// The same for a pilot, also as another's support.
bool IsPilotOnSortie(int64_t pilotId);

}
