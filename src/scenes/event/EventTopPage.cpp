#include "scenes/event/EventTopPage.h"

#include "api/Api.h"
#include "api/ModeApi.h"
#include "app/scene/Ways.h"
#include "app/scene/argument/DictionaryStorySceneArgument.h"
#include "app/scene/argument/LoginBonusSceneArgument.h"
#include "app/scene/argument/MissionSceneArgument.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "master/text/LoginBonus.h"
#include "scenes/event/EventBonusPilotWindow.h"

namespace ziz {

CONTENT_COMPONENT(EventTopPage)

void EventTopPage::OnWake()
{
    eventQuestListButton->onClick.Subscribe(*this, [this] { onStages.Send(); });
    eventStoryButton->OnClick(*this, &EventTopPage::OpenStories);
    eventGachaButton->onClick.Subscribe(*this, [this] { Ways::Gacha(Master::OrDefault(Master::EventMaster::GetById(eventId)).gachaId); });
    eventMissionButton->onClick.Subscribe(*this, [this] { OpenMissions(); });
    eventLoginBonusButton->onClick.Subscribe(*this, [this] { OpenLoginBonus(); });
    eventExchangeButton->onClick.Subscribe(*this, [this] { Ways::Exchange(eventId); });
    bonusPilotButton->onClick.Subscribe(*this, [this] { DialogManager::Open<EventBonusPilotWindow>(eventId).Forget(); });
    nextStageButton->onClick.Subscribe(*this, [this] { onNext.Send(nextId); });
}

void EventTopPage::Show(data::rt::EventData const& shown)
{
    eventId = shown.id();
    ExternalResources::Show(eventTopPageKeyVisual, shown.IllustSet().mainVisual).Forget();
    ExternalResources::ShowOrHide(eventTopPageRank, PicturePaths::EventPoint(eventId, shown.master.eventPointId1));
    auto const collected = data::rt::EventGroupData::GetUserEventPoint(eventId);
    eventTopPagePoints->SetText(fmt::to_string(collected ? collected->pointTotal : 0));
    ExternalResources::ShowOrHide(bonusPilotPicture, shown.IllustSet().bonusPilot);

    auto const next = NextStageOf(shown);
    nextStageButton->SetActive(next != nullptr);
    if (!next)
        return;
    nextId = next->questId();
    nextStageText->SetText(fmt::format("ST:{}", next->master.stageNumber));
}

Task<> EventTopPage::OpenStories()
{
    co_await Api<ModeApi>().DictionaryStoryEvent();
    DictionaryStorySceneArgument argument;
    argument.initialScreen = DictionaryStoryScreen::EventList;
    argument.fromScene = Scenes::Event_Event;
    argument.eventId = eventId;
    Ways::To(std::move(argument));
}

void EventTopPage::OpenMissions() const
{
    MissionSceneArgument argument;
    argument.fromScene = Scenes::Event_Event;
    argument.eventId = eventId;
    Ways::To(std::move(argument));
}

void EventTopPage::OpenLoginBonus() const
{
    auto const* bonus = Master::LoginBonusMaster::First(&Master::LoginBonusRecord::eventId, std::to_string(eventId));
    if (!bonus)
        return WindowUtility::Tell("開催期間外です\n詳細はお知らせをご確認ください。").Forget();
    LoginBonusSceneArgument argument;
    argument.viewMode = LoginBonusViewMode::EventTop;
    argument.targetId = bonus->id;
    argument.eventId = eventId;
    SceneManager::OpenAbove(std::move(argument));
}

}
