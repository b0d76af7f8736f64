// Plays any story without its quest, for those who write them: `./play --screen VelquinStart`.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/VelquinStartSceneArgument.h"
#include "framework/sound/SoundManagement.h"
#include "master/quest/Story.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Toggle.h"
#include "ui/list/RecyclingList.h"
#include "utility/Stopwatch.h"

namespace ziz {

/// A story of a quest or an event, or a chapter of a side story.
struct LaunchedStory
{
    int id = 0;
    std::string name;
    bool isSide = false;
    bool isChosen = false;
};

class StoryRow : public ListCell<LaunchedStory>
{
public:
    Task<> Show(LaunchedStory const& wanted) override;

    Ref<Button> panel;
    LaunchedStory story;

private:
    Ref<Text> label;
    Ref<SceneObject> chosen;

    FIELDS(StoryRow, panel, label, chosen)
};

class StoryLauncher : public Component
{
public:
    void Prepare(std::optional<Scenes> fromScene);

private:
    void ShowRows();
    void Choose(int id, bool isSide);
    void ShowDetails();
    Task<> Play();
    void ShowTime(std::string_view what, Stopwatch const& watch);
    Task<> ShowPicturesTime(Stopwatch watch);
    void PlayChapter() const;

    int storyId = 0;
    bool isSide = false;
    Ref<Dropdown> categoryDropdown;
    Ref<InputField> filterInputField;
    Ref<InputField> speakerInputField, parameterInputField;  ///< what a few words of a pilot are filled in with
    Ref<RecyclingList> stories;
    Ref<Text> titleText, detailText;
    Ref<Toggle> stopsTime;           ///< of the game, as some battles do
    Ref<Button> launchButton, back;

    FIELDS(StoryLauncher, categoryDropdown, filterInputField, speakerInputField, parameterInputField, stories, titleText, detailText, stopsTime,
           launchButton, back)
};

class StoryLauncherScene : public SceneBase<VelquinStartSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;

private:
    std::optional<Modules::Cue> musicBefore;
};

}
