#include "ui/settings/CameraSettings.h"

#include "ui/settings/Options.h"

namespace ziz {

CONTENT_COMPONENT(CameraSettings)

namespace {

using Config = LocalData::UserConfigData;

constexpr bool Config::*yesNo[] = {&Config::enableBattleThirdPersonCamera, &Config::battle3DCameraAutoCameraSwitch,
                                   &Config::battle3DCameraUseStick, &Config::battle3DCameraLookStickInvertY};

struct { int Config::*value; int min, max; } const numbers[] = {
    {&Config::battle3DCameraCameraPositionX, -50, 50},
    {&Config::battle3DCameraCameraPositionY, -10, 100},
    {&Config::battle3DCameraCameraPositionZ, -20, 100},
    {&Config::battle3DCameraAutoRotateSpeed, 0, 500},
    {&Config::battle3DCameraMoveStickDeadZone, 0, 100},
    {&Config::battle3DCameraLookStickSensitivity, 0, 100},
    {&Config::battle3DCameraLookStickDeadZone, 0, 100}};

}

void CameraSettings::OnWake()
{
    for (size_t i = 0; i < std::min(switches.size(), std::size(yesNo)); ++i)
        switches[i]->onChoose.Subscribe(*this, [member = yesNo[i]](int chosen) { StoreOption(member, chosen == 0); });
    resetToDefault->onClick.Subscribe(*this, [this] { Reset(); });
}

void CameraSettings::Show()
{
    auto const config = LocalDataModel::Get<Config>();
    for (size_t i = 0; i < std::min(switches.size(), std::size(yesNo)); ++i)
        switches[i]->Show((*config).*yesNo[i] ? 0 : 1);
    for (size_t i = 0; i < std::min(sliders.size(), std::size(numbers)); ++i)
    {
        auto const& [member, min, max] = numbers[i];
        sliders[i]->Initialize(min, max, (*config).*member, [slider = sliders[i], member] { StoreOption(member, slider->SliderValue()); });
    }
}

void CameraSettings::Reset()
{
    auto const config = LocalDataModel::Get<Config>();
    Config const first;
    for (auto const member : yesNo)
        (*config).*member = first.*member;
    for (auto const& number : numbers)
        (*config).*number.value = first.*number.value;
    config->Save();
    Show();
}

}
