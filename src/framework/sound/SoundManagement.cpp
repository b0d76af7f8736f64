#include "framework/sound/SoundManagement.h"

#include "framework/assets/ExternalResources.h"
#include "platform/Frame.h"

namespace Modules {

constexpr float LongFade = 1;

void SoundElement::Stop()
{
    Stop(type == SoundType::Bgm || type == SoundType::Ambience ? LongFade : 0.1f);
}

void SoundElement::StopAtOnce()
{
    Stop(0);
}

void SoundElement::Stop(float fade)
{
    if (!std::exchange(isStopped, true))
        SoundManagement::Instance().onStop.Send(this);
    if (track)
        track->Stop(fade);
}

void SoundElement::SetPaused(bool paused)
{
    if (std::exchange(isPaused, paused) != paused)
        (paused ? SoundManagement::Instance().onPause : SoundManagement::Instance().onResume).Send(this);
    if (track)
        track->SetPaused(paused);
}

void SoundElement::SetVolume(float wanted)
{
    volume = wanted;
    ShowVolume();
}

void SoundElement::ShowVolume()
{
    if (track)
        track->SetVolume(volume * SoundManagement::Instance().Volume(type));
}

void SoundElement::TellMarks()
{
    while (track && marksTold < clip->Marks().size() && clip->Marks()[marksTold].seconds <= track->Seconds())
        onMark.Send(clip->Marks()[marksTold++].name);
}

void SoundManagement::OnCreate()
{
    Mixer::Get().Open();
    GetFrame().onUpdate.Subscribe(*this, [this] { Update(); });
}

Ref<SoundElement> SoundManagement::Play(SoundType type, Cue cue, bool mayBeTwice)
{
    if (type == SoundType::Bgm)
    {
        for (auto const& music : Playing(type))
        {
            if (music->cue == cue)
                return music;
            music->Stop();
        }
        Stop(SoundType::Jingle);
    }
    else if (!mayBeTwice && std::ranges::count(startedNow, cue))
        return nullptr;
    else if (keptTypes.contains(type))
        for (auto const& same : Playing(type))
            if (same->cue == cue)
                return same;

    startedNow.push_back(cue);
    auto const& element = elements.emplace_back(Make<SoundElement>(type, std::move(cue)));
    Ref<SoundElement> const started = element;
    if (type == SoundType::Jingle)
        for (auto const& music : Playing(SoundType::Bgm))
        {
            music->Pause();
            started->onFinish.Subscribe(*music, [&music = *music] { music.Resume(); });
        }
    onPlay.Send(started);
    Start(started).Forget();
    return started;
}

Task<> SoundManagement::Start(Ref<SoundElement> element)
{
    auto clip = co_await ExternalResources::LoadAsset<SoundClip>(element->cue.Path());
    if (!element)
        co_return;
    if (!clip)
        element->isStopped = true;
    if (element->isStopped)
        co_return;
    element->clip = clip;
    float const volume = element->volume * Volume(element->type);
    element->track = Mixer::Get().Play(clip->Play(), element->type == SoundType::Ambience ? 0 : volume);
    element->track->SetVolume(volume, LongFade);
    element->track->SetPaused(element->isPaused);
}

void SoundManagement::Update()
{
    startedNow.clear();
    Mixer::Get().Advance(GetClock().unscaledDelta);

    for (auto const& element : Playing())
        element->TellMarks();

    double const now = GetClock().unscaledTime;
    ReleaseUntil(now);

    std::vector<Own<SoundElement>> ended;
    std::erase_if(elements, [&](auto const& element) {
        bool const isOver = element->track ? element->track->IsDone() : element->isStopped;
        if (isOver)
            ended.push_back(element);
        return isOver;
    });
    for (auto const& element : ended)
    {
        if (element->clip)
            rested.push_back({now + releaseSeconds, element->cue, element->clip});
        element->onFinish.Send();
    }
}

void SoundManagement::ReleaseUntil(double time)
{
    auto const kept = std::ranges::find_if(rested, [&](auto const& sound) { return sound.until >= time; });
    std::vector const released(rested.begin(), kept);
    rested.erase(rested.begin(), kept);
    for (auto const& sound : released)
        onRelease.Send(sound.cue);
}

void SoundManagement::ReleaseAll()
{
    ReleaseUntil(std::numeric_limits<double>::infinity());
}

std::vector<Ref<SoundElement>> SoundManagement::Playing(std::optional<SoundType> type) const
{
    std::vector<Ref<SoundElement>> playing;
    for (auto const& element : elements)
        if (!element->isStopped && (!type || element->type == *type))
            playing.emplace_back(element);
    return playing;
}

void SoundManagement::Stop(SoundType type)
{
    for (auto const& element : Playing(type))
        element->Stop();
}

void SoundManagement::StopAll()
{
    for (auto const& element : Playing())
        element->Stop();
}

void SoundManagement::PauseAll()
{
    for (auto const& element : Playing())
        element->Pause();
}

void SoundManagement::ResumeAll()
{
    for (auto const& element : Playing())
        element->Resume();
}

void SoundManagement::SetVolume(SoundType type, float volume)
{
    volumes[size_t(type)] = volume;
    if (type == SoundType::Se || type == SoundType::Voice)
        return;
    for (auto const& element : Playing(type))
        element->ShowVolume();
}

}
