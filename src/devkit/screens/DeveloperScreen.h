// For developers: battles as they want them, and all windows and pictures to look at. `./play --screen BattleStart` opens it.
#pragma once

#include "app/scene/SceneArgument.h"
#include "app/scene/SceneBase.h"
#include "devkit/screens/BattleLauncher.h"
#include "devkit/screens/PictureCheck.h"
#include "devkit/screens/WindowSamples.h"
#include "ui/Tabs.h"

namespace ziz::devkit {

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
