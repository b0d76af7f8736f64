// The stories that the player has been told, to read them again: those of the main quest by chapter, the others by event.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/DictionaryStorySceneArgument.h"
#include "data/quest/StoryGroups.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScrollRect.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

/// A chapter, or an event.
struct StoryShelf
{
    int id = 0;
    std::string banner;                    ///< tells its name
    std::vector<data::rt::StoryGroup> groups;
};

class StoryShelfRow : public Component
{
public:
    void Show(StoryShelf const& shelf);
    void SetChosen(bool isChosen) { chosen->SetActive(isChosen); }
    int Id() const { return id; }

private:
    int id = 0;
    Ref<Image> banner;
    Ref<SceneObject> chosen;

    FIELDS(StoryShelfRow, banner, chosen)
};

class ToldStoryRow : public Component
{
public:
    void Show(data::rt::StoryGroup const& group);

    Event<data::rt::StoryGroup> onRead;

private:
    void OnWake() override;

    data::rt::StoryGroup shown;
    Ref<Text> number, title, summary;
    Ref<Button> readButton;

    FIELDS(ToldStoryRow, number, title, summary, readButton)
};

/// Two doors: behind one the chapters, behind the other first the events, then the stories of one of them. Back leads to where he came in.
class StoryCollection : public Component
{
public:
    void Open(DictionaryStoryScreen first, int eventId);

private:
    enum class Place { Doors, Chapters, Events, OneEvent };

    void Enter(Place wanted);
    void ShowDoors();
    void OpenChapters();
    void OpenEvents();
    void OpenEvent(int id);
    void ShowShelves(std::vector<StoryShelf> wanted, int first);
    void ChooseShelf(int id);
    static Task<> Read(data::rt::StoryGroup group);

    Place place{};
    std::vector<StoryShelf> filled;        ///< beside their stories
    int lastChapter = 0;                   ///< that he looked at
    Task<> reading;

    Ref<ScreenHeader> header;
    Ref<SceneObject> doors, eventList, archive;
    Ref<Button> chapterDoor, eventDoor;
    Ref<RowList<StoryShelfRow>> events, shelves;
    Ref<RowList<ToldStoryRow>> stories;
    Ref<ScrollRect> chapters, told;
    Ref<SceneObject> nothing;              ///< tells who has no events yet

    FIELDS(StoryCollection, header, doors, eventList, archive, chapterDoor, eventDoor, events, shelves, stories, chapters, told, nothing)
};

class StoryCollectionScene : public SceneBase<DictionaryStorySceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
