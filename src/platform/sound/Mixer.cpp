#include "platform/sound/Mixer.h"

#include "platform/Log.h"

#include <SDL.h>

namespace platform {

Mixer& Mixer::Get()
{
    static Mixer mixer;
    return mixer;
}

bool Mixer::Open()
{
    // A program that draws in memory runs at its own speed, and nobody sits before it.
    auto const* screen = SDL_GetCurrentVideoDriver();
    if (device || !screen || std::string_view(screen) == "offscreen")
        return device != 0;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
    {
        LogWarning("There will be no sound: {}", SDL_GetError());
        return false;
    }

    SDL_AudioSpec wanted{};
    wanted.freq = SoundRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = [](void*, Uint8* bytes, int size) {
        auto* frames = reinterpret_cast<std::array<float, 2>*>(bytes);
        Mixer::Get().Read({frames, size_t(size) / sizeof *frames});
    };
    device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (device)
        SDL_PauseAudioDevice(device, 0);
    else
        LogWarning("There will be no sound: {}", SDL_GetError());
    return device != 0;
}

void Mixer::Close()
{
    if (device)
        SDL_CloseAudioDevice(std::exchange(device, 0));
    std::scoped_lock lock(mutex);
    tracks.clear();
}

void Mixer::SetSuspended(bool suspended)
{
    if (device)
        SDL_PauseAudioDevice(device, suspended);
}

std::shared_ptr<SoundTrack> Mixer::Play(std::unique_ptr<SoundSource> source, float volume)
{
    auto track = std::make_shared<SoundTrack>(std::move(source), volume);
    std::scoped_lock lock(mutex);
    return tracks.emplace_back(std::move(track));
}

void Mixer::Read(std::span<std::array<float, 2>> out)
{
    std::ranges::fill(out, std::array<float, 2>{});
    std::scoped_lock lock(mutex);
    for (auto const& track : tracks)
        track->Mix(out, buffer);
    DropEnded();
    for (auto& frame : out)
        for (auto& sample : frame)
            sample = std::clamp(sample, -1.0f, 1.0f);
}

void Mixer::Advance(double seconds)
{
    if (device && SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_PLAYING)
        return;
    debt += seconds * SoundRate;
    auto const frames = size_t(debt);
    debt -= double(frames);
    std::scoped_lock lock(mutex);
    for (auto const& track : tracks)
        track->Skip(frames);
    DropEnded();
}

void Mixer::DropEnded()
{
    std::erase_if(tracks, [](auto const& track) { return track->isDone; });
}

void SoundTrack::SetVolume(float volume, float seconds)
{
    std::scoped_lock lock(Mixer::Get().mutex);
    if (isEnding)
        return;
    wanted = volume;
    step = (wanted - now) / std::max(seconds * SoundRate, 1.0f);
}

void SoundTrack::SetPaused(bool paused)
{
    std::scoped_lock lock(Mixer::Get().mutex);
    isPaused = paused;
}

void SoundTrack::Stop(float seconds)
{
    std::scoped_lock lock(Mixer::Get().mutex);
    isEnding = true;
    isDone = isDone || isPaused || seconds <= 0 || now <= 0;
    wanted = 0;
    step = -now / std::max(seconds * SoundRate, 1.0f);
}

bool SoundTrack::IsDone() const
{
    std::scoped_lock lock(Mixer::Get().mutex);
    return isDone;
}

double SoundTrack::Seconds() const
{
    std::scoped_lock lock(Mixer::Get().mutex);
    return double(heard) / SoundRate;
}

/// Moves the loudness on.
void SoundTrack::Fade(size_t frames)
{
    now += step * float(frames);
    if (step == 0 || (step > 0) != (now < wanted))
        now = wanted, step = 0;
    isDone = isDone || (isEnding && now <= 0);
}

void SoundTrack::Mix(std::span<std::array<float, 2>> out, std::vector<std::array<float, 2>>& buffer)
{
    if (isPaused || isDone)
        return;
    buffer.resize(out.size());
    size_t const count = source->Read(buffer);
    heard += count;
    for (size_t i = 0; i < count; ++i)
    {
        out[i][0] += buffer[i][0] * now;
        out[i][1] += buffer[i][1] * now;
        if (step != 0)
            Fade(1);
    }
    isDone = isDone || count < out.size();
}

void SoundTrack::Skip(size_t frames)
{
    if (isPaused || isDone)
        return;
    size_t const count = source->Skip(frames);
    heard += count;
    isDone = count < frames;
    Fade(frames);
}

}
