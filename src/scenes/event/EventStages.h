// The stages of an event: the usual ones, and hard ones behind them.
#pragma once

#include "platform/ui/Button.h"
#include "platform/ui/ScrollRect.h"
#include "scenes/event/RunningEvents.h"
#include "ui/Tabs.h"
#include "ui/kit/Label.h"
#include "ui/kit/RowList.h"
#include "ui/kit/StageStars.h"

namespace ziz {

class QuestListItem : public Component
{
public:
    /// Its stars are lit so many seconds later.
    void Show(data::rt::EventQuestStage const& stage, float starsAfter);
    int StageId() const { return stageId; }
    Task<> ShowRecords();

    Ref<Button> button;

private:
    void OnWake() override;

    int stageId = 0, battleStageId = 0;
    Ref<Button> rankingButton;
    Ref<Label> subtitleText, costText;
    Ref<Text> titleText, statusText;
    Ref<StageStars> starsContainer;
    Ref<SceneObject> storyContainer, selected;

    FIELDS(QuestListItem, button, rankingButton, subtitleText, costText, titleText, statusText, starsContainer, storyContainer, selected)
};

class EventStages : public Component
{
public:
    void Show(EventPointer shown, Difficulty wanted);
    /// With what the server has told meanwhile.
    void Renew(EventPointer shown);
    Difficulty Shown() const { return difficulty; }

    Event<int> onChosen;  ///< a stage

private:
    void ShowSide();
    void ShowHard();
    void ShowList(float starsAfter = 0);

    EventPointer event;
    Difficulty difficulty = Difficulty::Normal;

    Ref<Image> eventListPagedKeyVisual, eventPageRank;
    Ref<Label> hardmodeRemainingTriesText;
    Ref<SceneObject> eventPointsRoot;
    Ref<Text> eventTopPagePoints;
    Ref<TabToggleController> difficultyRoot;
    Ref<Toggle> toggleHard;
    Ref<ScrollRect> scroll;
    Ref<RowList<QuestListItem>> questList;

    FIELDS(EventStages, eventListPagedKeyVisual, eventPageRank, hardmodeRemainingTriesText, eventPointsRoot, eventTopPagePoints, difficultyRoot,
           toggleHard, scroll, questList)
};

}
