#include "battle/hud/PilotChange.h"

#include "battle/hud/OverHead.h"
#include "battle/hud/PilotPictures.h"
#include "master/character/Sound.h"
#include "platform/Clock.h"
#include "utility/Random.h"

namespace ziz::Battle {

CONTENT_COMPONENT(PilotChange)

namespace {

constexpr double ArrowTime = 1;
/// By attribute.
constexpr std::string_view BandColors[] = {"#1f6ad0", "#c9432f", "#2f8f5f", "#1f6ad0", "#1f6ad0"};
constexpr glm::vec2 AboveWindow{0, 130};

}

void PilotChange::OnShow()
{
    cutIn->SetActive(false);
    arrow->SetActive(false);
}

void PilotChange::PlayChangeCutIn(int unit)
{
    led = battle->units->Find(unit);
    if (!led)
        return;
    arrowUntil = GetClock().time + ArrowTime;
    arrow->SetActive(true);

    auto const* row = PilotOf(led->Stats());
    if (!row)
        return;
    ShowPilot(*pilot, led->Stats(), PilotPicture::IllustS);
    pilotName->SetText(row->Name());
    band->SetColor(*ParseColor(BandColors[size_t(led->Attribute())]));
    Speak(led->Stats().characterId);
    Play().EndWith(Token()).Forget();
}

void PilotChange::Speak(int characterId)
{
    StopVoice();
    auto const* lines = Master::SoundVoiceMaster::GetById(characterId);
    if (!lines)
        return;
    int const voices[] = {lines->playerChange1, lines->playerChange2, lines->playerChange3};
    if (int const wanted = SampleOne(voices); wanted != 0)
        voice = Sound::Voice(wanted);
}

void PilotChange::StopVoice()
{
    if (voice)
        voice->Stop();
    voice = nullptr;
}

Task<> PilotChange::Play()
{
    isPlaying = true;
    cutIn->SetActive(true);
    co_await cutInAnimator->PlayToEnd("PlayerChange_CutIn");
    cutIn->SetActive(false);
    isPlaying = false;
}

void PilotChange::OnLateUpdate()
{
    if (!battle || !arrow->IsActiveSelf())
        return;
    arrow->transform.rect->SetAnchoredPosition(PointOf(OverHead(*led)) + AboveWindow);
    arrow->SetActive(GetClock().time < arrowUntil);
}

}
