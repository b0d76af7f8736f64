#include "scenes/home/HomeExpedition.h"

#include "app/scene/Ways.h"
#include "app/scene/argument/ExpeditionSceneArgument.h"
#include "data/pictures/PicturePaths.h"
#include "data/quest/StageNumber.h"
#include "data/runtime/Character.h"
#include "data/system/ServerClock.h"
#include "framework/assets/ExternalResources.h"
#include "master/quest/QuestStage.h"
#include "scenes/expedition/ExpeditionResults.h"
#include "utility/Time.h"

namespace ziz {

CONTENT_COMPONENT(HomeExpedition)

void HomeExpedition::OnWake()
{
    completeButton->OnClick(*this, &HomeExpedition::Receive);
    for (auto* button : {toExpedition.Get(), Object().Get<Button>()})
        button->onClick.Subscribe(*this, [this] {
            if (!IsBack())
                Ways::To<ExpeditionSceneArgument>();
        });
}

void HomeExpedition::Show(std::shared_ptr<data::rt::Expedition> wanted)
{
    expedition = std::move(wanted);
    canExpedition->SetActive(!expedition);
    team->SetActive(expedition != nullptr);
    ShowTime();
    if (!expedition)
        return;

    titleText->SetText(expedition->master.title);
    auto const* row = Master::QuestStageMaster::GetById(expedition->master.questId);
    stage->SetActive(row != nullptr);
    if (row)
        stage->GetInChildren<Text>(true)->SetText(data::rt::StageNumber(*row));
    auto const leader = expedition->Characters()[0];
    if (auto const path = leader ? PicturePaths::Pilot(leader->MasterRow(), PilotPicture::IconS) : ""; !path.empty())
        ExternalResources::Show(icon, path).Forget();
}

void HomeExpedition::ShowTime()
{
    back->SetActive(IsBack());
    away->SetActive(expedition && !IsBack());
    if (!away->IsActiveSelf())
        return;
    using namespace std::chrono;
    seconds const left(std::max<int64_t>(expedition->record->completedTime.UnixTime() - ServerClock::NetworkTime(), 0));
    auto const whole = std::max<int64_t>(seconds(minutes(expedition->master.time)).count(), 1);
    timeText->SetText(CountdownText(left));
    fill->SetFillAmount(1 - std::min(float(left.count()) / float(whole), 1.f));
}

Task<> HomeExpedition::Receive()
{
    if (IsBack())
        co_await ReceiveExpedition(expedition->record->id);
}

}
