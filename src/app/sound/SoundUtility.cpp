#include "app/sound/SoundUtility.h"

#include "app/sound/Sound.h"
#include "master/character/Sound.h"
#include "platform/Clock.h"

namespace ziz::SoundUtility {

namespace {

uint64_t lastFrame = std::numeric_limits<uint64_t>::max();

Sound::Element performance[2], appearance, voice;

void Stop(Sound::Element& element)
{
    if (element)
        element->Stop();
    element = nullptr;
}

/// Rarities 2 to 4 have sounds of their own, which follow the first.
int ByRarity(int first, int rarity)
{
    return rarity >= 2 && rarity <= 4 ? first + rarity - 1 : first;
}

void Speak(int characterId, int Master::SoundVoiceRecord::*line)
{
    voice = nullptr;
    if (auto const voices = Master::SoundVoiceMaster::GetById(characterId); voices && (*voices).*line)
        voice = Sound::Voice((*voices).*line);
}

}

void PlaySE(SEType type)
{
    if (type == SEType::None)
        return;
    lastFrame = GetClock().frame;
    onPlaySE.Send(type);
}

void KeepSilent()
{
    lastFrame = GetClock().frame;
}

bool HasPlayedSE()
{
    return lastFrame == GetClock().frame;
}

void Play(SEType type)
{
    switch (type)
    {
    case SEType::None: break;
    case SEType::Touch:
    case SEType::HelpButton:
    case SEType::FilterButton:
    case SEType::SortButton:
    case SEType::SortOrderButton:
    case SEType::ChangeIconSizeButton: Sound::Se(Sounds::Touch); break;
    case SEType::Open: Sound::Se(Sounds::Open); break;
    case SEType::Confirm: Sound::Se(Sounds::Confirm); break;
    case SEType::Reject:
    case SEType::HomeButton: Sound::Se(Sounds::Reject); break;
    case SEType::Warning: Sound::Se(Sounds::Warning); break;
    case SEType::BackButton: Sound::Se(6722); break;
    case SEType::Lock: Sound::Se(6692); break;
    case SEType::Unlock: Sound::Se(6721); break;
    case SEType::Reinforcement: Sound::Se(6689); break;
    case SEType::ZurAnimation: Sound::Se(6690); break;
    case SEType::ZurReroll: Sound::Se(6695); break;
    case SEType::ZurEquipWeapon: Sound::Se(6691); break;
    case SEType::ZurDisassembly: Sound::Se(6693); break;
    case SEType::OpenWeaponParameter: Sound::Se(6696); break;
    case SEType::OpenShopTop: Sound::Se(6713); break;
    case SEType::OpenShop: Sound::Se(6714); break;
    case SEType::PurchaseCompleted: Sound::Se(6715); break;
    }
}

void PlayBGM(BGMType type)
{
    switch (type)
    {
    case BGMType::None: break;
    case BGMType::Gacha: Sound::Bgm(Sounds::Bgm_Gacha); break;
    case BGMType::Shop: Sound::Bgm(Sounds::Bgm_Shop); break;
    case BGMType::Hangar: Sound::Bgm(Sounds::Bgm_Organization); break;
    }
}

void PlayGachaPerformanceSE(bool isPromotion, int rarity, bool isFirst)
{
    if (!isFirst)
        performance[1] = Sound::Se(isPromotion ? 6725 : 6724);
    else if (isPromotion)
        performance[0] = Sound::Se(7371);
    else
        performance[0] = Sound::Se(rarity == 4 ? 7370 : rarity == 3 ? 7369 : 7368);
}

void StopGachaPerformanceSE()
{
    for (auto& sound : performance)
        Stop(sound);
}

void PlayGachaAppearanceSE(int rarity)
{
    appearance = Sound::Se(ByRarity(6726, rarity));
}

void StopGachaAppearanceSE()
{
    Stop(appearance);
}

void PlayGachaAppearanceRaritySE(int rarity)
{
    Sound::Se(ByRarity(6730, rarity));
}

void PlayGachaResultSE(int rarity)
{
    Sound::Se(rarity == 4 ? 6736 : rarity == 3 ? 6735 : 6734);
}

void PlayGachaCV(int characterId)
{
    Speak(characterId, &Master::SoundVoiceRecord::gacha);
}

void PlayExceedLimitCV(int characterId, int stage)
{
    using Voices = Master::SoundVoiceRecord;
    constexpr int Voices::*lines[] = {&Voices::exceedLimit1, &Voices::exceedLimit2, &Voices::exceedLimit3, &Voices::exceedLimit4};
    voice = nullptr;
    if (stage >= 2 && stage <= 5)
        Speak(characterId, lines[stage - 2]);
}

void StopCV()
{
    Stop(voice);
}

bool IsPlayGachaCV()
{
    return bool(voice);
}

}
