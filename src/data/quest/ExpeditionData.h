// The expeditions, and who is away on them.
#pragma once

#include "data/quest/OrganizeCondition.h"
#include "data/quest/StageBattles.h"
#include "data/runtime/ItemContainer.h"
#include "data/user/SocialRecords.h"
#include "master/event/Expedition.h"

namespace data::rt {

/// Reads the player's record each time: it is changed in place.
class Expedition
{
public:
    Expedition(std::shared_ptr<UserExpedition> record, Master::ExpeditionRecord const& master) : record(std::move(record)), master(master) {}

    std::shared_ptr<UserExpedition> const record;
    Master::ExpeditionRecord const& master;

    /// A stage of the main quest may have to be cleared first.
    bool isOpen() const;
    /// Back, or due by now.
    bool isComplete() const;

    /// The four places; null where nobody goes.
    std::array<std::shared_ptr<Character>, 4> Characters() const;
    std::vector<ItemContainer> Rewards() const;
    auto Conditions() const { return Master::ExpeditionConditionMaster::GetByConditionId(master.conditionId); }
    bool AreConditionsMet(std::span<std::shared_ptr<Character> const> pilots) const;
};

class ExpeditionData
{
public:
    void reload();

    std::vector<std::shared_ptr<Expedition>> Expedtions;

    /// Null if there is none.
    std::shared_ptr<Expedition> getExpedition(int expeditionId) const;
};

}
