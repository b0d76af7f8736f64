#include "devkit/screens/DeveloperScreen.h"

#include "platform/content/Template.h"

namespace ziz::devkit {

void DeveloperView::Open()
{
    battle->Open();
    windows->Open();
    pictures->Open();
    tabs->Initialize(0, [this](int shown, int) {
        battle->SetActive(shown == 0);
        windows->SetActive(shown == 1);
        pictures->SetActive(shown == 2);
    });
}

Task<> DeveloperScene::Prepare(bool)
{
    LoadTemplate<DeveloperView>("devkit/Developer", Object()).Open();
    co_return;
}

void RegisterDeveloperScreens() { Modules::Scene::RegisterScene<DeveloperScene>(Scenes::Development_BattleStart); }

}
