#include "scenes/event/EventView.h"

#include "app/scene/Ways.h"
#include "app/scene/argument/EventTopSceneArgument.h"
#include "app/sound/Sound.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "framework/application/BlockInput.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Tween.h"
#include "scenes/quest/Sortie.h"

namespace ziz {

namespace {

constexpr int eventHelp = 200, defenseHelp = 240;
/// Of the arrows.
constexpr glm::vec2 atFoot{96, 19}, inPicture{132, 90}, abovePoints{132, 236};

/// By so many widths of the screen, to the right.
Tween Slide(SceneObject& page, float from, float to)
{
    constexpr float seconds = 0.2f;
    auto& rect = *page.transform.rect;
    return TweenValue(rect, from, to, seconds, [&rect](float way) { rect.shift = {way * rect.Width(), 0}; }, {.ease = from == 0 ? Ease::InCubic : Ease::OutCubic});
}

}

void EventView::OnWake()
{
    header->onBack.Subscribe(*this, [this] { GoBack(); });
    buttonLeft->onClick.Subscribe(*this, [this] { Turn(-1).EndWith(Token()).Forget(); });
    buttonRight->onClick.Subscribe(*this, [this] { Turn(1).EndWith(Token()).Forget(); });
    top->onStages.Subscribe(*this, [this] { Show(eventId, true, Difficulty::Normal); });
    top->onNext.Subscribe(*this, [this](int stageId) { GoTo(stageId).EndWith(Token()).Forget(); });
    list->onChosen.Subscribe(*this, [this](int stageId) { GoTo(stageId).EndWith(Token()).Forget(); });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Quests) || changed.Has(PlayerPart::Events) || changed.Has(PlayerPart::Missions))
            Renew();
    });
}

void EventView::Open(EventSceneArgument const& argument)
{
    isFromElsewhere = argument.fromScene.has_value();
    areStagesWanted = argument.showListPage;
    wantedDifficulty = argument.selectedDifficulty;
    auto const running = RunningEvents();
    int const wanted = argument.eventId > 0 ? argument.eventId : RuntimeData::Instance()->candidateEventId;
    auto const found = std::ranges::find(running, wanted, [](auto const& event) { return event->id(); });
    if (!running.empty())
        Show(found == running.end() ? running.front()->id() : wanted, areStagesWanted, wantedDifficulty);
}

EventPointer EventView::Shown() const { return RuntimeData::Instance()->eventGroupData.GetEventData(eventId); }

void EventView::Remember(EventSceneArgument& argument) const
{
    argument.eventId = eventId;
    argument.showListPage = areStagesWanted || (hasTopPage && showsStages);
    argument.selectedDifficulty = list->Shown();
}

void EventView::Show(int wanted, bool wantsStages, Difficulty difficulty)
{
    eventId = RuntimeData::Instance()->candidateEventId = wanted;
    auto const event = Shown();
    if (!event)
        return;
    Log("eventId: {}, EventData.skipEventTop: {}", wanted, event->master.skipEventTop);
    hasTopPage = HasTopPage(*event);
    showsStages = wantsStages || !hasTopPage;
    areStagesWanted &= !hasTopPage;
    sheet->Close();
    header->SetTitle(showsStages ? event->master.title : "イベント");
    header->helpId = event->master.kind == EventKind::DefenseBattle ? defenseHelp : eventHelp;
    ExternalResources::Show(background, event->IllustSet().backgroundImage).Forget();
    top->SetActive(!showsStages);
    list->SetActive(showsStages);
    pageButtonParent->SetActive(true);
    pageButtonParent->transform.rect->SetAnchoredPosition(!showsStages ? atFoot : hasTopPage ? abovePoints : inPicture);
    bool const hasOthers = RunningEvents().size() > 1 && event->master.kind != EventKind::DefenseBattle && !(showsStages && hasTopPage);
    buttonLeft->SetActive(hasOthers);
    buttonRight->SetActive(hasOthers);
    if (showsStages)
        list->Show(event, difficulty);
    else
        top->Show(*event);
    ShowEnd(*event);
}

void EventView::Renew()
{
    auto const event = Shown();
    if (!event)
        return;
    if (showsStages)
        list->Renew(event);
    else
        top->Show(*event);
}

void EventView::ShowEnd(data::rt::EventData const& event)
{
    auto const end = event.master.EndDate();
    timeLimitDate->SetText(fmt::format("{:%Y-%m-%d}", end));
    timeLimitTime->SetText(fmt::format("{:%H:%M:%S}", end));
}

/// An event may end while the player looks at it, and none of its stages could be begun any more.
void EventView::OnUpdate()
{
    auto const event = RuntimeData::Instance() ? Shown() : nullptr;
    bool const isBusy = DialogManager::Instance().DialogExists() || SceneManager::Instance().IsTransition();
    if ((!event || !event->isEventActive()) && !isBusy && !std::exchange(isLeaving, true))
        LeaveEnded().EndWith(Token()).Forget();
}

Task<> EventView::LeaveEnded()
{
    std::string const why = eventId > 0 ? "このイベントは終了しました。" : "今は開催中のイベントがありません。";
    co_await WindowUtility::Tell(why);
    SceneManager::Instance().ClearTransitionHistory();
    SceneManager::Open<EventTopSceneArgument>();
}

Task<> EventView::Turn(int by)
{
    auto const running = RunningEvents();
    auto const found = std::ranges::find(running, eventId, [](auto const& event) { return event->id(); });
    if (found == running.end() || std::exchange(isTurning, true))
        co_return;
    auto const count = int(running.size());
    auto const next = running[size_t((int(found - running.begin()) + by + count) % count)];
    Modules::BlockInput const block;
    auto const place = ExternalResources::LoadAsset<Sprite>(next->IllustSet().backgroundImage);  // comes meanwhile
    co_await Slide(*pages, 0, float(-by));
    Show(next->id(), areStagesWanted, wantedDifficulty);
    co_await ExternalResources::UntilShown();
    co_await Slide(*pages, float(by), 0);
    isTurning = false;
}

/// What is only a story begins at once.
Task<> EventView::GoTo(int stageId)
{
    auto const stage = SortieStage::Find(QuestType::Event, stageId);
    if (!stage)
        co_return;
    if (!stage->isOnlyStory)
        co_return OpenStage(stageId);
    sheet->Close();
    Sound::Press(6702);
    co_await SortieTo(*stage);
    if (RuntimeData::Instance() && Shown())
        Show(eventId, true, list->Shown());
}

void EventView::OpenStage(int stageId)
{
    auto const& stage = Master::OrDefault(Master::EventQuestStageMaster::GetById(stageId));
    if (!RuntimeData::Instance()->eventGroupData.GetEventQuestStage(stageId))
        return;
    if (!showsStages || eventId != stage.eventId || int(list->Shown()) != stage.difficulty)
        Show(stage.eventId, true, Difficulty(stage.difficulty));
    RuntimeData::Instance()->openDetailStageId = stageId;
    if (!stage.isStory)
        sheet->Open(QuestType::Event, stageId);
}

void EventView::GoBack()
{
    if (showsStages && hasTopPage && sheet->IsOpen())
        return sheet->Close();
    if (showsStages && hasTopPage && Shown())
        return Show(eventId, false, Difficulty::Normal);
    if (isFromElsewhere)
        return Ways::Back();
    SceneManager::Instance().ClearTransitionHistory();
    SceneManager::Open<EventTopSceneArgument>();
}

}
