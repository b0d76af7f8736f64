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
    Ref<Text> count;
    Ref<SceneObject> chosen;

    FIELDS(StoryShelfRow, banner, count, chosen)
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

/// Two doors, and behind each of them an archive. Who comes from an event goes back there.
class StoryCollection : public Component
{
public:
    /// 0: the event that came last.
    void Open(DictionaryStoryScreen first, int eventId);

private:
    enum class Kind { Chapters, Events };

    void ShowDoors();
    void OpenArchive(Kind wanted);
    void ChooseShelf(int id);
    void GoToNewStories() const;
    static Task<> Read(data::rt::StoryGroup group);

    Kind kind{};
    std::vector<StoryShelf> filled;
    std::map<Kind, int> shelfOfKind;       ///< the last one that he looked at
    Task<> reading;

    Ref<ScreenHeader> header;
    Ref<SceneObject> doors, archive;
    Ref<Button> chapterDoor, eventDoor;
    Ref<RowList<StoryShelfRow>> shelves;
    Ref<RowList<ToldStoryRow>> stories;
    Ref<ScrollRect> chapters, told;
    Ref<SceneObject> nothing;
    Ref<Button> questsButton;

    FIELDS(StoryCollection, header, doors, archive, chapterDoor, eventDoor, shelves, stories, chapters, told, nothing, questsButton)
};

class StoryCollectionScene : public SceneBase<DictionaryStorySceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
