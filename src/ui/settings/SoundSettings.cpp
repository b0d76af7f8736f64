#include "ui/settings/SoundSettings.h"

#include "app/sound/Sound.h"
#include "data/local/SoundData.h"
#include "framework/application/ApplicationEvents.h"
#include "framework/store/LocalDataModel.h"

namespace ziz {

CONTENT_COMPONENT(SoundSettings)

namespace {

using LocalData::SoundData;

struct { SoundType type; float SoundData::*volume; } const volumes[] = {
    {SoundType::Master, &SoundData::masterVolume}, {SoundType::Bgm, &SoundData::bgmVolume},
    {SoundType::Se, &SoundData::seVolume}, {SoundType::Voice, &SoundData::voiceVolume}};

int Percent(float volume) { return int(std::lround(volume * 100)); }

}

void SoundSettings::OnWake()
{
    auto& application = Modules::ApplicationEventHandler::Instance();
    application.onSuspend.Subscribe(*this, [this] { Save(); });
    application.onQuit.Subscribe(*this, [this] { Save(); });
}

void SoundSettings::OnEnable()
{
    auto const data = LocalDataModel::Get<SoundData>();
    for (size_t i = 0; i < std::min(sliders.size(), std::size(volumes)); ++i)
    {
        auto const [type, volume] = volumes[i];
        sliders[i]->Initialize(0, 100, Percent((*data).*volume), [this, data, type, volume, slider = sliders[i]] {
            if (slider->SliderValue() == Percent((*data).*volume))
                return;
            Sound::SetVolume(type, float(slider->SliderValue()) / 100, false);
            hasChanged = true;
        });
    }
}

void SoundSettings::Save()
{
    if (std::exchange(hasChanged, false))
        LocalDataModel::Get<SoundData>()->Save();
}

}
