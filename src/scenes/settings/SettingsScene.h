// Everything that the player can set, on one page for each kind.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/ConfigSceneArgument.h"
#include "ui/Tabs.h"
#include "ui/page/PageView.h"

namespace ziz {

class SettingsView : public Component
{
public:
    void Open();

private:
    void Choose(int tab, int previous);
    Task<> AskForTitle(int previous);

    Ref<TabToggleController> tabs;
    std::vector<Ref<SceneObject>> pages;  ///< the tab behind the last one leads to the title
    Ref<PageView> help;                   ///< on a page of its own
    bool hasHelp = false;

    FIELDS(SettingsView, tabs, pages, help)
};

class SettingsScene : public SceneBase<ConfigSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
