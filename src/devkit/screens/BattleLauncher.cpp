#include "devkit/screens/BattleLauncher.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/BattleSceneArgument.h"
#include "battle/BattleContext.h"
#include "battle/OpenBattle.h"
#include "data/quest/BattleData.h"
#include "data/runtime/RuntimeData.h"
#include "devkit/screens/BattleWatch.h"
#include "utility/Numbers.h"

#include <set>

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
    std::set<std::string> backgrounds{options.MapName};
    for (auto const* stage : Master::BattleStageMaster::GetAllRecords())
        backgrounds.insert(stage->background);
    std::vector<std::string> const maps(backgrounds.begin(), backgrounds.end());
    auto names = maps;
    std::ranges::replace(names, "", "腕だめし");
    stageSelectDropdown->SetOptions(std::move(names));
    stageSelectDropdown->SetValueWithoutNotify(int(std::ranges::find(maps, options.MapName) - maps.begin()));
    stageSelectDropdown->onValueChanged.Subscribe(*this, [this, maps](int chosen) {
        options.MapName = maps.at(size_t(chosen));
        options.Save();
    });

    auto const isSimple = [](Field const& field) { return field.type->kind != Kind::Text; };
    rows->Show(LaunchOptions::Fields() | std::views::filter(isSimple), [this](OptionRow& row, Field const& field) {
        row.Show(field, &options, [this] {
            options.ZurUnits = std::clamp(options.ZurUnits, 1, int(data::rt::Group::Size));
            options.Save();
        });
    });
    launchButton->onClick.Subscribe(*this, [this] { Launch(); });
}

void BattleLauncher::Launch() const
{
    Battle::SampleBattle::stage = options.StageId();
    Battle::SampleBattle::kind = {};
    Battle::SampleBattle::adjust = [chosen = options](Battle::BattleSetup& setup) { chosen.Apply(setup); };
    Battle::SampleBattle::watch = [chosen = options](Battle::BattleContext& battle) {
        if (chosen.OverwriteParams)
            battle.world->Add<BattleWatch>().Start(battle, chosen);
    };
    RuntimeData::Instance()->battleData.Clear();
    SceneManager::Open<BattleSceneArgument>();
}

}
