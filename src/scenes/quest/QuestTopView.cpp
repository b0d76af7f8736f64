#include "scenes/quest/QuestTopView.h"

#include "app/scene/Ways.h"
#include "app/scene/argument/EventTopSceneArgument.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/sound/Sound.h"
#include "app/window/WindowUtility.h"
#include "data/local/UserUIData.h"
#include "data/quest/EventData.h"
#include "data/quest/HiveData.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SideQuests.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "data/system/TutorialManager.h"
#include "data/tracking/EngagementManager.h"
#include "framework/assets/ExternalResources.h"
#include "framework/device/NativePlugin.h"
#include "framework/store/LocalDataModel.h"
#include "platform/content/Template.h"
#include "scenes/quest/LastQuest.h"

namespace ziz {

CONTENT_COMPONENT(QuestTab)
CONTENT_COMPONENT(QuestTopView)

namespace {

constexpr int chaptersHelp = 600, chaptersSound = 7378;

/// The most important of those that are open, if only for their exchange.
std::shared_ptr<data::rt::EventData> EventToShow()
{
    auto const& events = RuntimeData::Instance()->eventGroupData.events;
    auto const found = std::ranges::max_element(events, {}, [](auto const& event) { return event->master.priority; });
    return found == events.end() ? nullptr : *found;
}

}

void QuestTopView::OnWake()
{
    header->onBack.Subscribe(*this, [this] { GoBack(); });
    materials->onChosen.Subscribe(*this, [this](int stageId) { sheet->Open(QuestType::Material, stageId); });
    tickets->onChosen.Subscribe(*this, [this](int stageId) { sheet->Open(QuestType::Ticket, stageId); });
    toggleEvent->onClick.Subscribe(*this, [] { Ways::To<EventTopSceneArgument>(); });
    toggleLast->onClick.Subscribe(*this, [this] { GoOn(); });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Items) && tickets->IsActiveAndEnabled())
            tickets->Show();
        if (changed.Has(PlayerPart::Quests) && materials->IsActiveAndEnabled())
            materials->Show();
    });
}

void QuestTopView::Open(QuestTopSceneArgument const& argument)
{
    ShowPages();
    ShowEvent();
    ShowLast();
    auto const last = LocalDataModel::Get<LocalData::UserUIData>()->questDisplayMode;
    bool const isFromTower = std::exchange(RuntimeData::Instance()->hiveData.isReturnBattle, false);
    auto const wanted = argument.firstOpenTab == QuestType::None ? last : argument.firstOpenTab;
    int const first = IndexOf(isFromTower ? QuestType::Hive : wanted);
    hasBegunWithTowers = tabs[size_t(first)]->quest == QuestType::Hive;
    kinds->Initialize(first, [this](int chosen, int previous) { ChooseTab(*tabs[size_t(chosen)], previous); });
    if (argument.vuverorTitleID > 0 && !SystemModel::Instance().isVuverorMaintenance)
        OpenSideStory(argument.vuverorTitleID, argument.scrollPos);
}

void QuestTopView::ShowPages()
{
    chapters->Show();
    tickets->Show();
    towers->Show();
    bool const areStoriesClosed = SystemModel::Instance().isVuverorMaintenance && TutorialManager::Instance().IsEnd();
    for (auto const& tab : tabs)
        if (tab->quest == QuestType::RavozudUelected)
            tab->SetActive(!areStoriesClosed);
    titles = LoadTemplate<SideStoryTitles>("story/side/Titles", *sideStories);
    titles->onChosen.Subscribe(*this, [this](int titleId) { ChooseSideStory(titleId); });
    titles->Show();
    auto const& quests = RuntimeData::Instance()->materialQuestData.quests;
    for (auto const& tab : tabs)
        tab->badge->SetActive(tab->quest == QuestType::Material && std::ranges::any_of(quests, [](auto const& quest) { return quest.left() > 0; }));
}

void QuestTopView::ShowEvent()
{
    auto const event = EventToShow();
    toggleEvent->SetActive(event && TutorialManager::Instance().IsEnd() && (event->isEventActive() || event->isShopActive()));
    if (!event)
        return;
    ExternalResources::Show(eventPicture, event->IllustSet().homeButtonBanner).Forget();
    bool const isRunning = event->isEventActive();
    eventPeriodText->SetText(isRunning ? "開催期間" : "交換期間");
    auto const end = isRunning ? event->master.EndDate() : event->master.ShopEndDate();
    auto const from = event->master.StartDate().Parts(), to = end.Parts();
    eventDays->SetText(fmt::format("{}/{}～{}/{}", from.month, from.day, to.month, to.day));
}

void QuestTopView::ShowLast()
{
    auto const last = LastQuest::Find();
    lastStage->SetText(last.name.empty() ? "まだありません" : last.name);
    toggleLast->Object().Get<Image>()->SetColor(*ParseColor(last.isOpen ? "white" : "mist"));
}

void QuestTopView::GoOn()
{
    auto const last = LastQuest::Find();
    if (!last.isOpen)
        return WindowUtility::Tell("現在このクエストに出撃することはできません。").Forget();
    if (last.type == QuestType::Ticket || last.type == QuestType::Material)
        return OpenStage(last.type, last.stageId);
    auto const& inEvent = Master::OrDefault(last.type == QuestType::Event ? Master::EventQuestStageMaster::GetById(last.stageId) : nullptr);
    if (inEvent.isStory)
        return Ways::Event(inEvent.eventId);
    Ways::Stage(last.type, last.stageId);
}

void QuestTopView::OpenStage(QuestType type, int stageId)
{
    kinds->SetActiveTab(IndexOf(type));
    header->SetHelpForLater(header->helpId);
    sheet->Open(type, stageId);
}

int QuestTopView::IndexOf(QuestType quest) const
{
    auto const found = std::ranges::find_if(tabs, [&](auto const& tab) { return tab->quest == quest && tab->Object().IsActiveSelf(); });
    return found == tabs.end() ? 0 : int(found - tabs.begin());
}

void QuestTopView::ChooseTab(QuestTab const& chosen, int previous)
{
    if (chosen.quest == QuestType::Hive && !data::rt::HiveData::IsUnlockHive())
    {
        WindowUtility::Show(Notice::TowersLocked).Forget();
        return previous == TabToggleController::None ? kinds->SetActiveTab(0) : void(kinds->GoBack());
    }
    sheet->Close();
    for (auto const& tab : tabs)
    {
        bool const isChosen = tab.Get() == &chosen;
        tab->page->SetActive(isChosen);
        tab->place->SetActive(isChosen);
    }
    if (chosen.quest == QuestType::Main)
        header->SetHelpForLater(chosen.helpId);
    else
        header->helpId = chosen.helpId;
    if (chosen.quest == QuestType::Material)
        materials->Show();  // they change with the day
    if (chosen.quest == QuestType::Hive)
        towers->ShowToday();
    Sound::Se(chosen.sound);
    Tracking::EngagementManager::Instance().ShownQuests(chosen.quest);
    auto const shown = LocalDataModel::Get<LocalData::UserUIData>();
    if (std::exchange(shown->questDisplayMode, chosen.quest) != chosen.quest)
        shown->Save();
}

/// Newcomers are taught it on every device.
void QuestTopView::ChooseSideStory(int titleId)
{
    auto const model = NativePlugin::GetDeviceModel();
    auto const memory = NativePlugin::GetSystemMemorySizeMB();
    if (!TutorialManager::Instance().IsEnd() || Master::RavozudUupportMaster::IsSupported(model, memory))
        return OpenSideStory(titleId, 1);
    WindowUtility::Tell("外伝を遊ぶための端末スペックを満たしておりません。\n詳しくはヘルプを参照してください。").Forget();
}

void QuestTopView::OpenSideStory(int titleId, float scrolled)
{
    if (!openStory)
        openStory = LoadTemplate<SideStoryChapters>("story/side/Chapters", *sideStory);
    openStory->Show(titleId, scrolled);
    header->helpId = chaptersHelp;
    Sound::Press(chaptersSound);
}

/// Closes what is open, then leads to the tabs before, at last to the screen before. Who has come to the towers goes home.
void QuestTopView::GoBack()
{
    if (sheet->IsOpen())
        return sheet->Close();
    if (openStory && openStory->Object().IsActive())
    {
        openStory->SetActive(false);
        header->SetHelpForLater(tabs[size_t(IndexOf(QuestType::RavozudUelected))]->helpId);
        return titles->Show();
    }
    if (kinds->GoBack())
        return;
    hasBegunWithTowers ? SceneManager::Open<HomeSceneArgument>() : Ways::Back();
}

}
