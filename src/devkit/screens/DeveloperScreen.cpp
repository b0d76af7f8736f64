#include "devkit/screens/DeveloperScreen.h"

#include "devkit/screens/TestField.h"
#include "platform/content/Template.h"

#include <set>

namespace ziz::devkit {

void FieldChoice::Open(SceneObject& screen)
{
    std::set<std::string> stages;
    for (auto const& file : std::filesystem::directory_iterator(ContentPath("world/stages")))
        stages.insert(file.path().stem().string());
    rows->Show(stages, [this, &screen](NamedButton& row, std::string const& stage) {
        row.button->SetText(stage);
        row.button->onClick.Subscribe(*this, [&screen, stage] { TestField::Open(screen, stage); });
    });
}

void DeveloperView::Open()
{
    battle->Open();
    windows->Open(header->Purse());
    pictures->Open();
    fields->Open(Object());
    tabs->Initialize(0, [this](int shown, int) {
        battle->SetActive(shown == 0);
        windows->SetActive(shown == 1);
        pictures->SetActive(shown == 2);
        fields->SetActive(shown == 3);
    });
}

Task<> DeveloperScene::Prepare(bool)
{
    LoadTemplate<DeveloperView>("devkit/Developer", Object()).Open();
    co_return;
}

void RegisterDeveloperScreens() { Modules::Scene::RegisterScene<DeveloperScene>(Scenes::Development_BattleStart); }

}
