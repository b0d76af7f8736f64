#pragma once

#include "app/scene/argument/QuestTopSceneArgument.h"
#include "scenes/quest/ChapterList.h"
#include "scenes/quest/SideQuestPages.h"
#include "scenes/quest/StageSheet.h"
#include "scenes/quest/TowerPage.h"
#include "scenes/story/side/SideStoryChapters.h"
#include "scenes/story/side/SideStoryTitles.h"
#include "ui/Tabs.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

/// Opens the page of one kind of quest.
class QuestTab : public Component
{
public:
    QuestType quest = QuestType::Main;
    int helpId = 0, sound = 0;
    Ref<SceneObject> page, place;  ///< what it opens, and the picture behind it
    Ref<SceneObject> badge;

    FIELDS(QuestTab, quest, helpId, sound, page, place, badge)
};

class QuestTopView : public Component
{
public:
    void Open(QuestTopSceneArgument const& argument);
    void Enter() { header->OfferHelp(); }
    /// With its sheet.
    void OpenStage(QuestType type, int stageId);

private:
    void OnWake() override;
    void ShowPages();
    void ShowEvent();
    void ShowLast();
    /// Of its tab; the first one for a kind that has none.
    int IndexOf(QuestType quest) const;
    /// It is the one that opens the next time.
    void ChooseTab(QuestTab const& tab, int previous);
    void ChooseSideStory(int titleId);
    void OpenSideStory(int titleId, float scrolled);
    /// To the quest that was begun last.
    void GoOn();
    void GoBack();

    Ref<ScreenHeader> header;
    Ref<TabToggleController> kinds;
    std::vector<Ref<QuestTab>> tabs;
    Ref<ChapterList> chapters;
    Ref<MaterialPage> materials;
    Ref<TicketPage> tickets;
    Ref<TowerPage> towers;
    Ref<SceneObject> sideStories, sideStory;
    Ref<SideStoryTitles> titles;
    Ref<SideStoryChapters> openStory;  ///< null until one is chosen
    bool hasBegunWithTowers = false;

    Ref<Button> toggleEvent, toggleLast;
    Ref<Image> eventPicture;
    Ref<Text> eventPeriodText, eventDays, lastStage;
    Ref<StageSheet> sheet;

    FIELDS(QuestTopView, header, kinds, tabs, chapters, materials, tickets, towers, sideStories, sideStory, toggleEvent, toggleLast, eventPicture,
           eventPeriodText, eventDays, lastStage, sheet)
};

}
