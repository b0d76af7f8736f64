#include "scenes/expedition/ExpeditionRow.h"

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

Task<> ExpeditionRow::Show(Errand const& wanted)
{
    constexpr size_t mostRewards = 3;
    shown = wanted;
    head->Show(*shown, mostRewards);
    std::vector<data::rt::ItemContainer> faces;
    for (auto const& pilot : shown->Characters())
        if (pilot)
            faces.emplace_back(ItemContainerType::Character, pilot->CharacterId(), 1);
    pilots->Show(faces);
    OnUpdate();
    co_return;
}

void ExpeditionRow::OnUpdate()
{
    if (!shown)
        return;
    bool const isBack = shown->isComplete();
    bool const isAway = !isBack && shown->record->status == UserExpedition::Expedition;
    needs->SetActive(!isBack && !isAway);
    pilots->SetActive(isBack || isAway);
    away->SetActive(isAway);
    back->SetActive(isBack);
    form->SetActive(!isBack && !isAway);
    callBack->SetActive(isAway);
    receive->SetActive(isBack);
    if (isAway)
        left->SetText(CountdownText(std::chrono::seconds(shown->record->completedTime.UnixTime() - ServerClock::NetworkTime())));
}

}
