#pragma once

#include "data/quest/CampaignData.h"
#include "data/quest/ExpeditionData.h"
#include "platform/ui/Button.h"
#include "scenes/expedition/ExpeditionRewards.h"

namespace ziz {

data::rt::Campaigns CampaignsOn(int expeditionId);
std::string IconOf(ExpeditionKind kind);

/// What an expedition is, asks and brings.
class ExpeditionHead : public Component
{
public:
    void Show(data::rt::Expedition const& expedition);
    /// How long it takes, or still takes.
    void ShowTime(data::rt::Expedition const& expedition);

private:
    void OnWake() override;

    int rewardId = 0;
    Ref<Image> kind;
    Ref<Text> title, stage, level, fuel, time, experience;
    Ref<RowList<ExpeditionReward>> rewards;
    Ref<Button> listButton;

    FIELDS(ExpeditionHead, kind, title, stage, level, fuel, time, experience, rewards, listButton)
};

}
