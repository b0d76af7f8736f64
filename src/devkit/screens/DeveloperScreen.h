// For developers: battles as they want them, and all windows and pictures to look at. `./play --screen BattleStart` opens it.
#pragma once

#include "app/scene/SceneBase.h"
#include "data/pictures/PicturePaths.h"
#include "devkit/screens/LaunchOptions.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Toggle.h"
#include "ui/Tabs.h"
#include "ui/kit/RowList.h"

namespace ziz::devkit {

/// A member of a record, to be switched or typed in.
class OptionRow : public Component
{
public:
    void Show(Field const& field, void* record, std::function<void()> onChange);

private:
    Ref<Text> label;
    Ref<Toggle> toggle;
    Ref<InputField> number;

    FIELDS(OptionRow, label, toggle, number)
};

/// Starts battles on any field.
class BattleLauncher : public Component
{
public:
    void Open();

private:
    void Launch() const;

    LaunchOptions options;
    Ref<Dropdown> stageSelectDropdown;
    Ref<RowList<OptionRow>> rows;
    Ref<Button> launchButton;

    FIELDS(BattleLauncher, stageSelectDropdown, rows, launchButton)
};

class NamedButton : public Component
{
public:
    Ref<Button> button;

    FIELDS(NamedButton, button)
};

/// Opens the windows that many screens use, and tells how they were answered. Music and sounds play by their numbers.
class WindowSamples : public Component
{
public:
    void Open();

private:
    Task<> Show(std::string window);

    Ref<RowList<NamedButton>> rows;
    Ref<Text> answer;
    Ref<InputField> soundId;
    Ref<Button> playButton;

    FIELDS(WindowSamples, rows, answer, soundId, playButton)
};

class PictureRow : public Component
{
public:
    void Show(int pilotId, PilotPicture picture);

private:
    Ref<Image> picture;
    Ref<Text> label;

    FIELDS(PictureRow, picture, label)
};

/// One pilot in all pictures that screens have of him.
class PictureCheck : public Component
{
public:
    void Open();

private:
    void Step(int by);

    int index = 0;
    Ref<RowList<PictureRow>> rows;
    Ref<Text> pilotName;
    Ref<Button> backButton, forwardButton;

    FIELDS(PictureCheck, rows, pilotName, backButton, forwardButton)
};

class DeveloperView : public Component
{
public:
    void Open();

private:
    Ref<TabToggleController> tabs;
    Ref<BattleLauncher> battle;
    Ref<WindowSamples> windows;
    Ref<PictureCheck> pictures;

    FIELDS(DeveloperView, tabs, battle, windows, pictures)
};

struct DeveloperSceneArgument : SceneArgumentOf<Scenes::Development_BattleStart> {};

class DeveloperScene : public SceneBase<DeveloperSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

/// Players' programs don't have it.
void RegisterDeveloperScreens();

}
