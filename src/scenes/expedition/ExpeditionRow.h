#pragma once

#include "scenes/expedition/ExpeditionHead.h"
#include "ui/CampaignStrip.h"
#include "ui/list/ListCell.h"

namespace ziz {

/// An expedition: it waits for a team, is under way, or is back.
class ExpeditionRow : public ListCell<Errand>
{
public:
    Task<> Show(Errand const& wanted) override;

    Event<Errand> onForm, onCallBack, onReceive;

private:
    void OnWake() override;
    void OnUpdate() override;

    Errand shown;
    Ref<ExpeditionHead> head;
    Ref<SceneObject> needs, away;
    Ref<CampaignStrip> campaignItemList;
    Ref<Text> left, back;
    Ref<RowList<ItemIcon>> pilots;
    Ref<Button> form, callBack, receive;

    FIELDS(ExpeditionRow, head, needs, away, campaignItemList, left, back, pilots, form, callBack, receive)
};

}
