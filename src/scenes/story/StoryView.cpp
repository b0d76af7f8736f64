#include "scenes/story/StoryView.h"

#include "app/scene/PlayStory.h"
#include "app/sound/Sound.h"
#include "app/sound/SoundUtility.h"
#include "app/window/DialogManager.h"
#include "framework/application/ApplicationEvents.h"
#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"
#include "platform/content/Tween.h"
#include "utility/Numbers.h"
#include "utility/Text.h"

namespace ziz {

using namespace Modules::Story;

namespace {

constexpr double FastPage = 0.12;

/// Of who speaks, with the face that he makes; no name if he can't be heard.
Modules::Cue VoiceIn(Player const& player)
{
    auto const side = player.SideOf(player.Speaker());
    if (!side)
        return {};
    auto const& speaker = player.People()[size_t(*side)];
    Modules::Cue const cue{"voice/story", fmt::format("vo_{}_{}", speaker.who, ToString(speaker.face))};
    return ExternalResources::ExistAsset(cue.Path()) ? cue : Modules::Cue();
}

/// Silence lies on no sheet.
void PlayMusic(std::string const& name)
{
    auto const sheet = Vocabulary::Find(Vocabulary::Get().music, name);
    if (!sheet)
        return;
    if (sheet->empty())
        Sound::StopBgm();
    else
        Sound::Bgm(Modules::Cue{*sheet, "bgm_" + name});
}

}

void StoryView::OnWake()
{
    usualShade = shade->Alpha();
    page->onClick.Subscribe(*this, [this] {
        Sound::StopVoice();
        Turn();
    });
    buttonSkip->onClick.Subscribe(*this, [this] { OnSkip(); });
    buttonAuto->onClick.Subscribe(*this, [this] {
        SetAuto(!isAuto);
        onAuto.Send(isAuto);
    });
}

Task<> StoryView::Read(Player& player)
{
    if (isSkipped)
        co_return;
    auto const below = Sound::PresentBgm();
    if (!player.Music().empty())
        PlayMusic(player.Music());
    auto happens = player.onStep.Subscribe([this](Modules::Story::Step const& step) { Happen(step); });
    auto waits = player.Waiting() == Waits::Ended ? player.Next() : player.Waiting();
    while (!isSkipped && waits != Waits::Ended)
    {
        Show(player);
        co_await ExternalResources::UntilShown().EndWith(Token());
        co_await WaitFor(player, waits);
        if (!isSkipped)
            waits = player.Next();
    }
    for (auto& [type, change] : volumes)
        change.Stop();  // the view may stay longer than its story
    Sound::TakeVolumes();
    if (!player.Music().empty() && !keepsMusic)
        below ? void(Sound::Bgm(*below)) : Sound::StopBgm();
}

Task<> StoryView::WaitFor(Player& player, Waits what)
{
    if (what == Waits::ForReader)
        co_await Say(player);
    else if (what == Waits::ForAnswer)
    {
        auto answer = co_await Ask(player.Present().answers);
        if (!isSkipped)
            player.Choose(answer);
    }
    else if (what == Waits::ForTime)
        co_await Wait(player.Present().seconds, false);
    else
    {
        bool const hadControls = buttonSkip->Object().IsActive();
        ShowControls(false);
        onPause.Send();
        co_await Until([this] { return !IsHeld(); }, Token());
        ShowControls(hadControls);
    }
}

void StoryView::Happen(Modules::Story::Step const& step)
{
    if (step.kind == StepKind::Music)
        PlayMusic(step.who);
    else if (step.kind == StepKind::Sound && !isFast)
        PlayEffect(step.who);
    else if (step.kind == StepKind::Message)
        Hear(step.who, step.text);
}

void StoryView::ShowControls(bool isShown)
{
    buttonSkip->SetActive(isShown);
    buttonAuto->SetActive(isShown);
}

/// "Bgm 0.5 2": after two seconds, music is half as loud as the player wants it.
void StoryView::ChangeVolume(std::string_view wanted)
{
    auto words = Split(wanted, " ");
    words.resize(3);
    float const share = ParseNumber<float>(words[1]).value_or(1), seconds = ParseNumber<float>(words[2]).value_or(0);
    for (auto const& [type, name] : NamesOf(SoundType()))
        if (name == words[0])
        {
            volumes[type].Stop();
            volumes[type] = TweenValue(*this, SoundManagement::Instance().Volume(type), Sound::GetVolume(type) * share, seconds,
                                       [type](float volume) { SoundManagement::Instance().SetVolume(type, volume); }, {.unscaled = true});
        }
}

void StoryView::PlayEffect(std::string const& name)
{
    auto const sheet = Vocabulary::Find(Vocabulary::Get().sounds, name);
    if (sheet && sheet->empty())
        StopEffects();
    else if (sheet)
        effects.push_back(Sound::Se(Modules::Cue{*sheet, "se_" + name}));
}

void StoryView::StopEffects()
{
    for (auto const& effect : std::exchange(effects, {}))
        if (effect)
            effect->Stop();
}

void StoryView::Skip()
{
    isSkipped = true;
    StopEffects();
}

void StoryView::Hear(std::string_view message, std::string_view value)
{
    if (message == "Menu" || message == "Tutorial")
        ShowControls(IsOn(value) == (message == "Menu"));
    else if (message == "AutoBrPage")
        SetAuto(IsOn(value));
    else if (message == "AdvRayCast")
        page->SetActive(IsOn(value));
    else if (message == "BackGrayPanelAlpha")
    {
        float const alpha = ParseNumber<float>(value).value_or(-1);
        shade->SetAlpha(alpha >= 0 && alpha <= 1 ? alpha : usualShade);
    }
    else if (message == "MessageSpeed")
        SetMessageSpeed(ParseNumber<float>(value).value_or(1));
    else if (message == "Volume")
        ChangeVolume(value);
    else if (message == "KeepMusic")
        keepsMusic = IsOn(value);
    else if (message == "DebugLog")
        Log("A story says: {}", value);
    else
        Log("Unknown Message:{}", message);
}

Task<> StoryView::Say(Player& player)
{
    auto const& step = player.Present();
    auto text = player.Filled(step.text);
    log.push_back({player.Speaker(), text, VoiceIn(player)});
    speech->SetActive(true);
    speech->Say(log.back().speaker, std::move(text));
    if (!isFast)
        Speak(log.back().voice);
    co_await WaitForReader();
}

/// Only who begins to speak or makes another face is heard.
void StoryView::Speak(Modules::Cue const& cue)
{
    if (cue.name.empty() || std::exchange(voice, cue) == cue)
        return;
    Sound::StopVoice();
    Sound::Voice(cue);
}

/// The first touch shows the whole text, the next one goes on. What reads by itself leaves time to read.
Task<> StoryView::WaitForReader()
{
    isTurned = false;
    if (isFast)
        speech->TypeAll();
    co_await Until([this] { return speech->IsTyped() || isSkipped; }, Token());
    double const longest = isFast ? FastPage : std::numeric_limits<double>::infinity();
    co_await Wait(longest, true);
}

bool StoryView::IsListening() const
{
    return IsActiveAndEnabled() && !DialogManager::Instance().DialogExists() && page->Object().IsActive();
}

bool StoryView::TurnsPage(InputEvent const& event)
{
    bool const isKey = event.kind == InputKind::KeyDown && !event.repeated && (event.key == Key::Enter || event.key == Key::Space);
    return isKey || (event.kind == InputKind::Wheel && event.wheel.y < 0);
}

bool StoryView::IsHeld() const
{
    return StoryHold::IsHeld() || DialogManager::Instance().DialogExists() || Modules::ApplicationEventHandler::Instance().IsSuspended();
}

Task<> StoryView::Wait(double seconds, bool mayTurn)
{
    double passed = 0;
    co_await Until([&] {
        if (!IsHeld())
            passed += GetClock().unscaledDelta;
        bool const isRead = isTurned || (isAuto && passed > speech->ReadingSeconds());
        return isSkipped || passed > seconds || (mayTurn && isRead);
    }, Token());
}

Task<size_t> StoryView::Ask(std::vector<Answer> const&)
{
    co_return 0;
}

void StoryView::Turn()
{
    SoundUtility::KeepSilent();
    if (speech->IsTyped())
        isTurned = true;
    else
        speech->TypeAll();
}

void StoryView::SetAuto(bool isOn)
{
    if (std::exchange(isAuto, isOn) != isOn)
        isOn ? void(awake.emplace()) : awake.reset();
    if (auto* icon = buttonAuto->Object().Find("icon"))
        icon->Get<Image>()->SetColor(*ParseColor(isOn ? "lamp" : "sand"));
}

void StoryView::PressSkip()
{
    if (buttonSkip->Object().IsActive())
        buttonSkip->onClick.Send();
}

void StoryView::OnSkip()
{
    AskToSkip().EndWith(Token()).Forget();
}

Task<> StoryView::AskToSkip()
{
    if (summary.empty())
        co_return Skip();

    bool const wasAuto = isAuto;
    SetAuto(false);
    auto const answer = co_await DialogManager::Open<StorySummaryWindow>(summary);
    SetAuto(wasAuto);
    if (answer == WindowResult::Ok)
        Skip();
}

}
