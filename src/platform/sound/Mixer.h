// Everything that sounds at once. It goes to the loudspeakers, or nowhere: without them time passes all the same.
#pragma once

#include "platform/sound/SoundClip.h"

#include <mutex>

namespace platform {

/// One sound while it plays. Loudness changes over so many seconds, so that nothing cracks.
class SoundTrack
{
public:
    SoundTrack(std::unique_ptr<SoundSource> source, float volume) : source(std::move(source)), wanted(volume), now(volume) {}

    void SetVolume(float volume, float seconds = 0.05f);
    void SetPaused(bool paused);
    /// It goes quiet first.
    void Stop(float seconds = 0.05f);
    bool IsDone() const;
    /// How much of it has been heard, with each round of a loop.
    double Seconds() const;

private:
    friend class Mixer;

    void Mix(std::span<std::array<float, 2>> out, std::vector<std::array<float, 2>>& buffer);
    void Skip(size_t frames);
    void Fade(size_t frames);

    std::unique_ptr<SoundSource> source;
    float wanted, now;
    float step = 0;                    ///< of the loudness in a frame
    size_t heard = 0;                  ///< frames
    bool isPaused = false, isEnding = false, isDone = false;
};

class Mixer
{
public:
    static Mixer& Get();

    /// To the loudspeakers. False if there are none.
    bool Open();
    void Close();
    /// While the program is put aside.
    void SetSuspended(bool suspended);

    std::shared_ptr<SoundTrack> Play(std::unique_ptr<SoundSource> source, float volume);

    /// Mixes what is heard next.
    void Read(std::span<std::array<float, 2>> out);
    /// Once a frame: lets time pass if there are no loudspeakers.
    void Advance(double seconds);

private:
    friend class SoundTrack;
    void DropEnded();

    std::mutex mutex;                  ///< the loudspeakers ask on a thread of their own
    std::vector<std::shared_ptr<SoundTrack>> tracks;
    std::vector<std::array<float, 2>> buffer;
    uint32_t device = 0;
    double debt = 0;                   ///< frames that are still to be skipped
};

}
