#include "scenes/expedition/ExpeditionRewards.h"

#include "master/event/Expedition.h"

namespace ziz {

CONTENT_COMPONENT(ExpeditionRewardListWindow)

std::vector<data::rt::StageReward> PossibleRewards(int rewardId)
{
    std::vector<data::rt::StageReward> rewards;
    for (auto const* row : Master::ExpeditionRewardMaster::GetByRewardId(rewardId))
        rewards.push_back({{row->itemType, row->itemId, row->amount}, row->fixedReward ? "必ず" : ""});
    return rewards;
}

}
