#include "app/sound/Sound.h"

#include "app/sound/SoundUtility.h"
#include "data/local/CurrentUserData.h"
#include "data/local/SoundData.h"
#include "framework/application/ApplicationEvents.h"
#include "framework/store/LocalDataModel.h"
#include "master/character/Sound.h"
#include "platform/ui/UiInput.h"

namespace ziz::Sound {

namespace {

constexpr SoundType kinds[] = {SoundType::Bgm, SoundType::Jingle, SoundType::Ambience, SoundType::Se, SoundType::Voice};

Modules::Cue CueOf(Master::SoundRecord const& record)
{
    return {record.resourcePath, record.cueName};
}

/// The member that holds this type's own volume.
float& VolumeOf(LocalData::SoundData& data, SoundType type)
{
    switch (type)
    {
    case SoundType::Master: return data.masterVolume;
    case SoundType::Voice: return data.voiceVolume;
    case SoundType::Se: return data.seVolume;
    default: return data.bgmVolume;
    }
}

/// The battle's buttons are heard by themselves.
bool HasPressed()
{
    auto const isPress = [](auto const& element) { return element->GetCue().name == "se_battle_ui_press"; };
    return std::ranges::any_of(SoundManagement::Instance().Playing(SoundType::Se), isPress);
}

/// A control that makes no sound of its own clicks.
void ClickControls()
{
    auto& sounds = SoundManagement::Instance();
    UiInput::Get().onClicked.Subscribe(sounds, [](Ref<SceneObject> const& object) {
        auto const* control = object ? object->Get<Selectable>() : nullptr;
        if (control && !SoundUtility::HasPlayedSE() && !HasPressed())
            SoundUtility::PlaySE(SEType::Touch);
    });
}

}

Element Play(SoundType type, int masterId)
{
    // Before the first login there are no tables.
    if (!Master::SoundMaster::IsExist())
        return nullptr;
    if (auto const record = Master::SoundMaster::GetById(masterId))
        return Play(type, CueOf(*record));
    LogError("SoundMaster record not found.\nid = {}", masterId);
    return nullptr;
}

Element Play(SoundType type, Modules::Cue const& cue)
{
    return SoundManagement::Instance().Play(type, cue);
}

Element Press(int masterId)
{
    SoundUtility::KeepSilent();
    return Se(masterId);
}

std::optional<Modules::Cue> PresentBgm()
{
    auto const playing = SoundManagement::Instance().Playing(SoundType::Bgm);
    return playing.empty() ? std::nullopt : std::optional(playing.back()->GetCue());
}

void StopBgm()
{
    SoundManagement::Instance().Stop(SoundType::Bgm);
}

void StopVoice()
{
    SoundManagement::Instance().Stop(SoundType::Voice);
}

bool IsPlaying(SoundType type, int masterId)
{
    auto const record = Master::SoundMaster::GetById(masterId);
    return record && std::ranges::any_of(SoundManagement::Instance().Playing(type),
                                         [&](auto const& element) { return element->GetCue().name == record->cueName; });
}

void SetVolume(SoundType type, float volume, bool save)
{
    auto const data = LocalDataModel::Get<LocalData::SoundData>();
    VolumeOf(*data, type) = std::clamp(volume, 0.0f, 1.0f);
    if (save)
        data->Save();
    TakeVolumes();
}

float GetVolume(SoundType type)
{
    auto const data = LocalDataModel::Get<LocalData::SoundData>();
    return type == SoundType::Master ? data->masterVolume : VolumeOf(*data, type) * data->masterVolume;
}

void TakeVolumes()
{
    for (auto const type : kinds)
        SoundManagement::Instance().SetVolume(type, GetVolume(type));
}

void Initialize()
{
    auto& sounds = SoundManagement::Instance();
    LocalDataModel::SetCurrentUserAccount(LocalDataModel::Get<LocalData::CurrentUserData>()->uuid);  // the title's music is his, too
    TakeVolumes();
    SoundUtility::onPlaySE.Subscribe(sounds, SoundUtility::Play);
    ClickControls();

    auto& application = Modules::ApplicationEventHandler::Instance();
    application.onSuspend.Subscribe(sounds, [] { Mixer::Get().SetSuspended(true); });
    application.onResume.Subscribe(sounds, [](double) { Mixer::Get().SetSuspended(false); });
}

}
