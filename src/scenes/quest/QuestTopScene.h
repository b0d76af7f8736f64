#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "data/quest/QuestMainData.h"
#include "platform/ui/Image.h"
#include "platform/ui/Toggle.h"
#include "scenes/story/side/SideStoryChapters.h"
#include "scenes/story/side/SideStoryTitles.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

/// A chapter of the main quest, and how many of its stars are won.
class ChapterBanner : public Component
{
public:
    void Show(data::rt::QuestChapter const& chapter, data::rt::StageList<data::rt::QuestStage> const& stages);
    int ChapterId() const { return chapterId; }

    Ref<Button> button;

private:
    int chapterId = 0;
    Ref<Image> banner;
    Ref<SceneObject> complete, closed;
    Ref<Text> title, normalText, hardText;

    FIELDS(ChapterBanner, button, banner, complete, closed, title, normalText, hardText)
};

/// A stage for materials or tickets.
class SideQuestRow : public Component
{
public:
    void Show(std::string const& picture, std::string const& title, std::string const& price, std::string const& rest, bool isOpen);

    int stageId = 0;
    Ref<Button> button;

private:
    Ref<Image> banner;
    Ref<Text> title, price, rest;

    FIELDS(SideQuestRow, button, banner, title, price, rest)
};

/// Opens the page of one kind of quest.
class QuestTab : public Component
{
public:
    QuestType quest = QuestType::Main;
    Ref<Toggle> toggle;
    Ref<SceneObject> page;

    FIELDS(QuestTab, quest, toggle, page)
};

class QuestTopView : public Component
{
public:
    void Show(QuestTopSceneArgument const& argument);

private:
    void ShowMain();
    void ShowMaterials();
    void ShowTickets();
    Task<> ShowTowers();
    void ShowSideStories();
    void OpenTab(QuestType quest);
    void OpenSideStory(int titleId, float scrolled);
    void GoBack();

    Ref<ScreenHeader> header;
    std::vector<Ref<QuestTab>> tabs;
    Ref<RowList<ChapterBanner>> chapters;
    Ref<RowList<SideQuestRow>> materials, tickets, towers;
    Ref<Button> nextButton;
    Ref<SceneObject> sideStories, sideStory;
    Ref<SideStoryTitles> titles;
    Ref<SideStoryChapters> openStory;  ///< null until one is chosen

    FIELDS(QuestTopView, header, tabs, chapters, materials, tickets, towers, nextButton, sideStories, sideStory)
};

/// Where the player chooses what to play.
class QuestTopScene : public SceneBase<QuestTopSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
