#include "scenes/home/HomePilot.h"

#include "app/motion/Motion.h"
#include "data/pictures/PicturePaths.h"
#include "data/system/ServerClock.h"
#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"

namespace ziz {

void HomePilot::OnWake()
{
    touch->onClick.Subscribe(*this, [this] { Touch(); });
    nextPage->onClick.Subscribe(*this, [this] { ShowPage((page + 1) % pages.size()); });
    bubble->onClick.Subscribe(*this, [this] {
        if (IsListening())
            HideBubble();
    });
    bubble->SetActive(false);

    constexpr float seconds = 1.5f, going = 1.f / 3;
    blinking = TweenValue(*nextPage, 0, 1, seconds, [this](float share) {
        nextPage->Object().FindDeep("icon")->Get<Image>()->SetAlpha(share < going ? 1 - share / going : (share - going) / (1 - going));
    }, {.rounds = 0, .unscaled = true});
}

void HomePilot::Show(data::rt::Character const& pilot)
{
    characterId = pilot.CharacterId();
    figure->Show(PicturePaths::Pilot(pilot.MasterRow(), PilotPicture::Stand));
    name->SetText(pilot.MasterRow().Name());
    speech.Reset();
}

/// A greeting doesn't wait for an answer.
void HomePilot::Greet()
{
    constexpr double seconds = 6;
    if (characterId == 0)
        return;
    Speak();
    hideAt = GetClock().unscaledTime + seconds;
}

void HomePilot::OnUpdate()
{
    figure->isTalking = bool(voice) && bubble->Object().IsActiveSelf();
    if (hideAt > 0 && !voice && GetClock().unscaledTime >= hideAt)
        HideBubble();
}

/// Nobody is interrupted in the first second.
bool HomePilot::IsListening() const
{
    constexpr double pause = 1;
    return GetClock().unscaledTime - spokeAt >= pause;
}

void HomePilot::Touch()
{
    if (!IsListening())
        return;
    if (!bubble->Object().IsActiveSelf())
        return Speak();
    HideBubble();
    StopSpeech();
}

void HomePilot::Speak()
{
    auto const line = speech.Next(characterId, ServerClock::NetworkDate());
    StopSpeech();
    if (line.voiceId)
        voice = Sound::Voice(line.voiceId);
    spokeAt = GetClock().unscaledTime;
    hideAt = 0;
    pages = SecretarySpeech::Pages(line.text);
    bubble->SetActive(!line.text.empty());
    nextPage->SetActive(pages.size() > 1);
    ShowPage(0);
    Motion::EnterCell(bubble->Object(), 0);
}

void HomePilot::StopSpeech()
{
    if (voice)
        voice->Stop();
    voice = nullptr;
}

void HomePilot::HideBubble()
{
    hideAt = 0;
    bubble->SetActive(false);
}

void HomePilot::ShowPage(size_t wanted)
{
    page = wanted;
    text->SetText(pages[page]);
}

void HomePilotValue::Show(int amount, int most)
{
    value->SetText(fmt::to_string(amount));
    fill->SetFillAmount(most > 0 ? std::clamp(float(amount) / float(most), 0.f, 1.f) : 1);
}

void HomePilotValues::Show(data::rt::Character const& pilot)
{
    auto const& row = pilot.MasterRow();
    if (auto const path = PicturePaths::Pilot(row, PilotPicture::NameBattle); !path.empty())
        ExternalResources::Show(namePlateImage, path).Forget();
    limitBreakImages->Show(pilot.UserData()->exceedLimitStage);

    auto const own = row.CalcBaseParameter(pilot.Level());
    auto const& settings = Master::CharacterSettingMaster::GetAllRecords();
    auto const& most = Master::OrDefault(settings.empty() ? nullptr : settings.front());
    fight->Show(own.fighting, most.graphFightMax);
    shoot->Show(own.shooting, most.graphShootMax);
    hit->Show(own.hit, most.graphHitMax);
    avoid->Show(own.avoidance, most.graphAvoidMax);
    hp->Show(own.hp, most.graphHpMax);
}

}
