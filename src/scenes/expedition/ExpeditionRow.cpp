#include "scenes/expedition/ExpeditionRow.h"

#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "utility/Time.h"

namespace ziz {

CONTENT_COMPONENT(ExpeditionRow)

void ExpeditionRow::OnWake()
{
    form->onClick.Subscribe(*this, [this] { onForm.Send(shown); });
    callBack->onClick.Subscribe(*this, [this] { onCallBack.Send(shown); });
    receive->onClick.Subscribe(*this, [this] { onReceive.Send(shown); });
}

/// Who is away, or is to go.
static std::vector<data::rt::ItemContainer> FacesOf(Errand const& errand)
{
    auto team = errand->Characters();
    if (errand->record->status == UserExpedition::Waiting)
        std::ranges::transform(errand.planned, team.begin(), [](int64_t id) { return RuntimeData::Instance()->GetCharacter(id); });
    std::vector<data::rt::ItemContainer> faces;
    for (auto const& pilot : team)
        if (pilot)
            faces.emplace_back(ItemContainerType::Character, pilot->CharacterId(), 1);
    return faces;
}

Task<> ExpeditionRow::Show(Errand const& wanted)
{
    constexpr size_t mostRewards = 3;
    shown = wanted;
    head->Show(*shown, mostRewards);
    campaignItemList->Show(CampaignsOn(shown->master.id).Marks());
    pilots->Show(FacesOf(shown));
    OnUpdate();
    co_return;
}

void ExpeditionRow::OnUpdate()
{
    if (!shown.expedition)
        return;
    auto const& expedition = *shown;
    bool const isBack = expedition.isComplete();
    bool const isAway = !isBack && expedition.record->status == UserExpedition::Expedition;
    bool const hasTeam = !pilots->Rows().empty();
    needs->SetActive(!hasTeam);
    pilots->SetActive(hasTeam);
    away->SetActive(isAway);
    back->SetActive(isBack);
    form->SetActive(!isBack && !isAway);
    callBack->SetActive(isAway);
    receive->SetActive(isBack);
    if (isAway)
        left->SetText(CountdownText(std::chrono::seconds(expedition.record->completedTime.UnixTime() - ServerClock::NetworkTime())));
}

}
