// Plays any story without its quest, for those who write them: `./play --screen VelquinStart`.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/VelquinStartSceneArgument.h"
#include "master/quest/Story.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/InputField.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

class StoryRow : public ListCell<Master::StoryRecord const*>
{
public:
    Task<> Show(Master::StoryRecord const* const& story) override;

    Ref<Button> panel;
    int storyId = 0;

private:
    Ref<Text> label;

    FIELDS(StoryRow, panel, label)
};

class StoryLauncher : public Component
{
public:
    void Prepare(std::optional<Scenes> fromScene);

private:
    void ShowRows();
    void Choose(int storyId);
    void Play() const;

    int storyId = 0;
    Ref<Dropdown> categoryDropdown;
    Ref<InputField> filterInputField;
    Ref<RecyclingList> stories;
    Ref<Text> titleText, detailText;
    Ref<Button> launchButton, back;

    FIELDS(StoryLauncher, categoryDropdown, filterInputField, stories, titleText, detailText, launchButton, back)
};

class StoryLauncherScene : public SceneBase<VelquinStartSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
