// What campaigns make cheaper or richer here, as a plate each. Where they are many, some after others.
#pragma once

#include "data/quest/CampaignData.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/kit/RowList.h"

namespace ziz {

class CampaignPlate : public Component
{
public:
    void Show(data::rt::CampaignMark const& mark);

private:
    Ref<Image> icon;
    Ref<Text> amount;

    FIELDS(CampaignPlate, icon, amount)
};

class CampaignStrip : public Component
{
public:
    size_t atOnce = 4;

    /// Hides itself if there are none.
    void Show(std::vector<data::rt::CampaignMark> shown);

private:
    void OnEnable() override { StartRoutine(Turn()).Forget(); }
    Task<> Turn();
    void ShowGroup();

    std::vector<data::rt::CampaignMark> marks;
    size_t first = 0;
    Ref<RowList<CampaignPlate>> plates;

    FIELDS(CampaignStrip, atOnce, plates)
};

}
