#include "scenes/expedition/ExpeditionRewards.h"

#include "master/event/Expedition.h"

namespace ziz {

CONTENT_COMPONENT(ExpeditionRewardListWindow)

std::vector<data::rt::StageReward> PossibleRewards(int rewardId)
{
    auto rows = Master::ExpeditionRewardMaster::GetByRewardId(rewardId);
    std::ranges::stable_partition(rows, [](auto const* row) { return !row->fixedReward; });
    std::vector<data::rt::StageReward> rewards;
    for (auto const* row : rows)
        rewards.push_back({{row->itemType, row->itemId, row->amount}, row->fixedReward ? "必ず" : ""});
    return rewards;
}

}
