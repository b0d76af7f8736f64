#include "data/quest/ExpeditionData.h"

#include "data/quest/StageView.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"

namespace data::rt {

bool Expedition::isOpen() const
{
    return master.questId == 0 || IsOpenedBy(QuestStageCondition::Stage, master.questId);
}

bool Expedition::isComplete() const
{
    bool const isDue = record->status == UserExpedition::Expedition && record->completedTime.UnixTime() <= ServerClock::NetworkTime();
    return record->status == UserExpedition::Complete || isDue;
}

std::array<std::shared_ptr<Character>, 4> Expedition::Characters() const
{
    auto const& runtime = *RuntimeData::Instance();
    return {runtime.GetCharacter(record->characterId1), runtime.GetCharacter(record->characterId2),
            runtime.GetCharacter(record->characterId3), runtime.GetCharacter(record->characterId4)};
}

std::vector<ItemContainer> Expedition::Rewards() const
{
    std::vector<ItemContainer> rewards;
    for (int id : record->rewardIds)
        if (auto const* reward = Master::ExpeditionRewardMaster::GetById(id))
        {
            rewards.emplace_back(reward->itemType, reward->itemId, reward->amount);
            rewards.back().slotType = reward->fixedReward ? SlotType::Fixed : SlotType::Lottery;
        }
    return rewards;
}

bool Expedition::AreConditionsMet(std::span<std::shared_ptr<Character> const> pilots) const
{
    return std::ranges::all_of(Conditions(), [&](auto const* condition) { return IsMetByPilots(*condition, pilots); });
}

void ExpeditionData::reload()
{
    Expedtions.clear();
    for (auto const& record : UserData::Instance()->userExpeditionData.data)
        if (auto const* master = Master::ExpeditionMaster::GetById(record->expeditionId))
            Expedtions.push_back(std::make_shared<Expedition>(record, *master));
}

std::shared_ptr<Expedition> ExpeditionData::getExpedition(int expeditionId) const
{
    auto found = std::ranges::find(Expedtions, expeditionId, [](auto const& expedition) { return expedition->master.id; });
    return found == Expedtions.end() ? nullptr : *found;
}

}
