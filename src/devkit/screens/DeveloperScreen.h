// For developers: battles as they want them, all windows and pictures to look at, and the ground of stages to walk on. `./play --screen BattleStart` opens it.
#pragma once

#include "app/scene/SceneArgument.h"
#include "app/scene/SceneBase.h"
#include "devkit/screens/BattleLauncher.h"
#include "devkit/screens/PictureCheck.h"
#include "devkit/screens/WindowSamples.h"
#include "ui/Tabs.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz::devkit {

/// Which ground to walk on.
class FieldChoice : public Component
{
public:
    void Open(SceneObject& screen);

private:
    Ref<RowList<NamedButton>> rows;

    FIELDS(FieldChoice, rows)
};

class DeveloperView : public Component
{
public:
    void Open();

private:
    Ref<ScreenHeader> header;
    Ref<TabToggleController> tabs;
    Ref<BattleLauncher> battle;
    Ref<WindowSamples> windows;
    Ref<PictureCheck> pictures;
    Ref<FieldChoice> fields;

    FIELDS(DeveloperView, header, tabs, battle, windows, pictures, fields)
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
