#include "scenes/expedition/ExpeditionRow.h"

namespace ziz {

CONTENT_COMPONENT(ExpeditionRow)

void ExpeditionRow::Show(std::shared_ptr<data::rt::Expedition> wanted, TeamIds const& planned)
{
    shown = std::move(wanted);
    head->Show(*shown);
    campaignItemList->Show(CampaignsOn(Id()).Marks());
    team->Show(*shown, planned);
    OnUpdate();
}

void ExpeditionRow::SetOpen(int openId)
{
    team->SetActive(openId == Id());
    closer->SetActive(openId != 0 && openId != Id());
}

void ExpeditionRow::OnUpdate()
{
    if (!shown)
        return;
    bool const isBack = shown->isComplete();
    bool const isAway = !isBack && shown->record->status == UserExpedition::Expedition;
    front->SetInteractable(!isBack && !isAway);
    opens->SetActive(!isBack && !isAway);
    callBack->SetActive(isAway);
    back->SetActive(isBack);
    receive->SetActive(isBack);
    head->ShowTime(*shown);
}

}
