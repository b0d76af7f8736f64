#pragma once

#include "app/window/GeneralWindow.h"
#include "master/text/Campaign.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// What a campaign changes, as a plate each: "-50%" of fuel.
class CampaignRow : public Component
{
public:
    void Show(Master::CampaignRecord const* campaign);

private:
    Ref<Image> picture;
    Ref<Text> titleText, descriptionText;
    Ref<SceneObject> stamina, playerExp, exp, credit, arms, item, upgrades;

    FIELDS(CampaignRow, picture, titleText, descriptionText, stamina, playerExp, exp, credit, arms, item, upgrades)
};

/// The campaigns that run now.
class CampaignWindow : public GeneralWindow
{
public:
    void Prepare() { emptyText->SetActive(false); }

private:
    Task<> Load() override;

    Ref<RowList<CampaignRow>> campaigns;
    Ref<SceneObject> emptyText;

    FIELDS(CampaignWindow, campaigns, emptyText)
};

}
