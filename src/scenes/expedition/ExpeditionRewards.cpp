#include "scenes/expedition/ExpeditionRewards.h"

#include "master/event/Expedition.h"

namespace ziz {

CONTENT_COMPONENT(ExpeditionReward)
CONTENT_COMPONENT(ExpeditionRewardListWindow)

void ExpeditionReward::Show(data::rt::ItemContainer const& reward)
{
    item->Show(reward);
    chance->SetActive(reward.slotType == SlotType::Lottery);
}

std::vector<data::rt::ItemContainer> PossibleRewards(int rewardId)
{
    std::vector<data::rt::ItemContainer> rewards;
    for (auto const* row : Master::ExpeditionRewardMaster::GetByRewardId(rewardId))
    {
        rewards.emplace_back(row->itemType, row->itemId, row->amount);
        rewards.back().slotType = row->fixedReward ? SlotType::Fixed : SlotType::Lottery;
    }
    return rewards;
}

}
