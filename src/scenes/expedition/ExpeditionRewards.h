// What an expedition may bring.
#pragma once

#include "app/window/GeneralWindow.h"
#include "scenes/quest/StageSheet.h"

namespace ziz {

/// In the order of their table, where what is certain comes first.
std::vector<data::rt::StageReward> PossibleRewards(int rewardId);

/// All of it.
class ExpeditionRewardListWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "expedition/Rewards";

    void Prepare(int rewardId) { rewards->Show(PossibleRewards(rewardId)); }

private:
    Ref<RowList<StageRewardIcon>> rewards;

    FIELDS(ExpeditionRewardListWindow, rewards)
};

}
