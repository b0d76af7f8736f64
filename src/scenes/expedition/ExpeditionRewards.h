// What an expedition may bring.
#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// What comes only by chance is framed.
class ExpeditionReward : public Component
{
public:
    void Show(data::rt::ItemContainer const& reward);

private:
    Ref<ItemIcon> item;
    Ref<SceneObject> chance;

    FIELDS(ExpeditionReward, item, chance)
};

/// In the order of their table.
std::vector<data::rt::ItemContainer> PossibleRewards(int rewardId);

/// All of it.
class ExpeditionRewardListWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "expedition/Rewards";

    void Prepare(int rewardId) { rewards->Show(PossibleRewards(rewardId)); }

private:
    Ref<RowList<ExpeditionReward>> rewards;

    FIELDS(ExpeditionRewardListWindow, rewards)
};

}
