#include "scenes/settings/SettingsScene.h"

#include "app/scene/argument/TitleSceneArgument.h"
#include "app/window/CannedWindows.h"
#include "data/system/SystemModel.h"

namespace ziz {

CONTENT_COMPONENT(SettingsView)

void SettingsView::Open()
{
    Log("ConfigTitle - Initialize");
    tabs->Initialize(0, [this](int tab, int previous) { Choose(tab, previous); });
}

void SettingsView::Choose(int tab, int previous)
{
    if (tab == int(pages.size()))
        return AskForTitle(previous).EndWith(Token()).Forget();
    for (size_t i = 0; i < pages.size(); ++i)
        pages[i]->SetActive(int(i) == tab);
    if (help->Object().IsActive() && !std::exchange(hasHelp, true))
        help->Load(SystemModel::Instance().urls.help).Forget();
}

Task<> SettingsView::AskForTitle(int previous)
{
    auto const answer = co_await DialogManager::Open<ConfirmWindow>("タイトル画面に戻りますか？");
    if (answer != WindowResult::Ok)
        co_return tabs->SetActiveTab(previous);
    Log("ConfigTitle - Setup");
    SceneManager::Instance().ClearTransitionHistory();
    SceneManager::Open<TitleSceneArgument>();
}

Task<> SettingsScene::Prepare(bool)
{
    LoadTemplate<SettingsView>("settings/Settings", Object()).Open();
    co_return;
}

}
