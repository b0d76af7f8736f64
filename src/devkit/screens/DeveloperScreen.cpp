#include "devkit/screens/DeveloperScreen.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/BattleSceneArgument.h"
#include "app/sound/Sound.h"
#include "battle/OpenBattle.h"
#include "data/quest/BattleData.h"
#include "data/runtime/RuntimeData.h"
#include "devkit/play/WindowCommands.h"
#include "framework/assets/ExternalResources.h"
#include "master/character/Character.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "utility/Numbers.h"

namespace ziz::devkit {

void OptionRow::Show(Field const& field, void* record, std::function<void()> onChange)
{
    void* const value = static_cast<char*>(record) + field.offset;
    bool const isSwitch = field.type->kind == Kind::Bool;
    label->SetText(std::string(field.name));
    toggle->SetActive(isSwitch);
    number->SetActive(!isSwitch);
    if (isSwitch)
    {
        toggle->SetIsOnWithoutNotify(*static_cast<bool*>(value));
        toggle->onValueChanged.Subscribe(*this, [value, onChange](bool isOn) {
            *static_cast<bool*>(value) = isOn;
            onChange();
        });
        return;
    }
    number->SetTextWithoutNotify(fmt::to_string(*static_cast<int*>(value)));
    number->onValueChanged.Subscribe(*this, [value, onChange](std::string const& typed) {
        if (auto const parsed = ParseNumber<int>(typed))
        {
            *static_cast<int*>(value) = *parsed;
            onChange();
        }
    });
}

void BattleLauncher::Open()
{
    options = LaunchOptions::Load();
    std::set<std::string> backgrounds;
    for (auto const* stage : Master::BattleStageMaster::GetAllRecords())
        backgrounds.insert(stage->background);
    std::vector<std::string> const maps(backgrounds.begin(), backgrounds.end());
    stageSelectDropdown->SetOptions(maps);
    stageSelectDropdown->SetValueWithoutNotify(int(std::ranges::find(maps, options.MapName) - maps.begin()));
    stageSelectDropdown->onValueChanged.Subscribe(*this, [this, maps](int chosen) {
        options.MapName = maps.at(size_t(chosen));
        options.Save();
    });

    auto const isSimple = [](Field const& field) { return field.type->kind != Kind::Text; };
    rows->Show(LaunchOptions::Fields() | std::views::filter(isSimple), [this](OptionRow& row, Field const& field) {
        row.Show(field, &options, [this] { options.Save(); });
    });
    launchButton->onClick.Subscribe(*this, [this] { Launch(); });
}

void BattleLauncher::Launch() const
{
    Battle::SampleBattle::stage = options.StageId();
    Battle::SampleBattle::kind = {};
    Battle::SampleBattle::adjust = [chosen = options](Battle::BattleSetup& setup) { chosen.Apply(setup); };
    RuntimeData::Instance()->battleData.Clear();
    SceneManager::Open<BattleSceneArgument>();
}

void WindowSamples::Open()
{
    rows->Show(SampleWindows(), [this](NamedButton& row, std::string const& name) {
        row.button->SetText(name);
        row.button->onClick.Subscribe(*this, [this, name] { Show(name).EndWith(Token()).Forget(); });
    });
    playButton->onClick.Subscribe(*this, [this] {
        constexpr int lastMusic = 999;
        int const id = ParseNumber<int>(soundId->GetText()).value_or(1);
        if (id <= lastMusic)
            Sound::Bgm(id);
        else
            Sound::Se(id);
    });
}

Task<> WindowSamples::Show(std::string window)
{
    auto const answered = co_await OpenSample(window);
    answer->SetText(fmt::format("{}: {}", window, answered));
}

void PictureRow::Show(int pilotId, PilotPicture wanted)
{
    label->SetText(std::string(ToString(wanted)));
    ExternalResources::ShowOrHide(picture, PicturePaths::Pilot(pilotId, wanted));
}

void PictureCheck::Open()
{
    backButton->onClick.Subscribe(*this, [this] { Step(-1); });
    forwardButton->onClick.Subscribe(*this, [this] { Step(1); });
    Step(0);
}

void PictureCheck::Step(int by)
{
    auto const pilots = Master::CharacterMaster::Where(&Master::CharacterRecord::exceedLimitStage, 1);
    index = (index + by + int(pilots.size())) % int(pilots.size());
    auto const& pilot = *pilots[size_t(index)];
    pilotName->SetText(fmt::format("{} {}", pilot.characterId, pilot.Name()));
    rows->Show(NamesOf(PilotPicture()), [&](PictureRow& row, auto const& picture) { row.Show(pilot.characterId, PilotPicture(picture.value)); });
}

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
    Object().GetOrAdd<Canvas>();
    LoadTemplate<DeveloperView>("devkit/Developer", Object()).Open();
    co_return;
}

void RegisterDeveloperScreens() { Modules::Scene::RegisterScene<DeveloperScene>(Scenes::Development_BattleStart); }

}
