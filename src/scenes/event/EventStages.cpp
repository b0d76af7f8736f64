#include "scenes/event/EventStages.h"

#include "data/pictures/PicturePaths.h"
#include "data/quest/QuestCourse.h"
#include "data/quest/StageTries.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/ranking/ClearTimes.h"

namespace ziz {

CONTENT_COMPONENT(QuestListItem)
CONTENT_COMPONENT(EventStages)

namespace {

std::vector<std::shared_ptr<data::rt::EventQuestStage>> StagesOf(data::rt::EventData const& event, Difficulty difficulty)
{
    auto stages = event.stages;
    std::erase_if(stages, [&](auto const& stage) { return stage->master.difficulty != int(difficulty); });
    return stages;
}

/// What is next is marked; stories and hard battles stand out.
char const* ColorOf(data::rt::EventQuestStage const& stage)
{
    if (!stage.cleared())
        return "lamp";
    if (stage.master.isStory)
        return "mist";
    return stage.master.difficulty == int(Difficulty::Hard) ? "loss" : "edge";
}

}

void QuestListItem::OnWake() { rankingButton->OnClick(*this, &QuestListItem::ShowRecords); }

Task<> QuestListItem::ShowRecords() { return ShowClearTimes(battleStageId, titleText->GetText()); }

void QuestListItem::Show(data::rt::EventQuestStage const& stage, float starsAfter)
{
    stageId = stage.questId();
    auto const& master = stage.master;
    bool const isStory = master.isStory != 0, isCleared = stage.cleared();
    subtitleText->SetText(fmt::format("#{}", master.stageNumber));
    subtitleText->SetTextColor(ParseColor(isStory || !isCleared ? "ink" : "sand").value());
    subtitleText->Object().Get<Image>()->SetColor(ParseColor(ColorOf(stage)).value());
    titleText->SetText(stage.subtitle());
    statusText->SetText(isCleared ? "clear" : "new");
    statusText->SetColor(ParseColor(isCleared ? "good" : "lamp").value());
    storyContainer->SetActive(isStory);
    starsContainer->SetActive(!isStory && isCleared && std::ranges::count(stage.evaluations(), true) > 0);
    starsContainer->Light(stage.evaluations(), starsAfter);
    costText->SetText(isStory ? "" : std::to_string(master.stamina));
    battleStageId = data::rt::HasMap(QuestType::Event, stageId) ? 0 : master.battleStageId;
    rankingButton->SetInteractable(battleStageId > 0);
    selected->SetActive(!isCleared);
}

void EventStages::Show(EventPointer shown, Difficulty wanted)
{
    questList->onNewRow = [this](QuestListItem& row) { row.button->onClick.Subscribe(*this, [this, &row] { onChosen.Send(row.StageId()); }); };
    event = std::move(shown);
    Log("eventId: {}", event->id());
    ShowSide();
    ShowHard();
    bool const isHard = wanted == Difficulty::Hard && toggleHard->Object().IsActiveSelf();
    difficultyRoot->Initialize(isHard, [this](int chosen, int previous) {
        constexpr float untilListStands = 0.9f;
        difficulty = chosen == 1 ? Difficulty::Hard : Difficulty::Normal;
        Log("On {}", chosen == 1 ? fmt::format("hard: {}", StagesOf(*event, difficulty).size()) : "normal");
        ShowList(previous == TabToggleController::None ? untilListStands : 0);
    });
    difficultyRoot->SetActive(event->master.kind == EventKind::Normal);
}

void EventStages::Renew(EventPointer shown)
{
    event = std::move(shown);
    ShowSide();
    ShowHard();
    ShowList();
}

void EventStages::ShowSide()
{
    ExternalResources::Show(eventListPagedKeyVisual, event->IllustSet().mainVisual).Forget();
    eventPointsRoot->SetActive(HasTopPage(*event));
    if (!eventPointsRoot->IsActiveSelf())
        return;
    ExternalResources::ShowOrHide(eventPageRank, PicturePaths::EventPoint(event->id(), event->master.eventPointId1));
    auto const points = data::rt::EventGroupData::GetUserEventPoint(event->id());
    eventTopPagePoints->SetText(fmt::to_string(points ? points->pointTotal : 0));
}

void EventStages::ShowHard()
{
    auto const hard = StagesOf(*event, Difficulty::Hard);
    toggleHard->SetActive(!hard.empty());
    toggleHard->SetInteractable(std::ranges::any_of(hard, &data::rt::EventQuestStage::isOpen));
}

/// As far as the player has come, with the newest on top.
void EventStages::ShowList(float starsAfter)
{
    auto stages = StagesOf(*event, difficulty);
    auto const tries = stages.empty() ? std::nullopt : data::rt::TriesLeft(QuestType::Event, stages.front()->questId());
    hardmodeRemainingTriesText->SetText(tries ? fmt::format("ハードは今日 あと{}/{}回", *tries, event->master.hardChallengesLimit) : "");

    std::erase_if(stages, [](auto const& stage) { return !stage->isOpen(); });
    std::ranges::reverse(stages);
    questList->Show(stages, [&](QuestListItem& row, auto const& stage) { row.Show(*stage, starsAfter); });
    scroll->SetVerticalPosition(1);
}

}
