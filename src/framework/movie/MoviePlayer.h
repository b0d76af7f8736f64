// Plays movies on an object of a canvas.
#pragma once

#include "framework/movie/MovieStream.h"
#include "platform/sound/Mixer.h"
#include "platform/ui/Image.h"

namespace Modules {

class MoviePlayer : public Component
{
public:
    /// Ends with the movie, or when it is stopped; a loop only then. One that can't be played is over at once. `path` is
    /// one of the content, such as "Movies/Opening.webm". It sounds as loud as music.
    Task<> Play(std::string path, bool loops = false);
    void Stop();
    void SetPaused(bool paused);

    bool IsPlaying() const { return movie != nullptr; }
    /// In seconds.
    double PlayTime() const { return movie ? movie->Now() : 0; }
    double TotalTime() const { return movie ? movie->Length() : 0; }

    /// When a movie has come to its end by itself.
    Event<> onFinish;

private:
    void OnUpdate() override;
    void OnDisable() override { Stop(); }

    std::shared_ptr<MovieStream> movie;
    std::shared_ptr<SoundTrack> sound;
    std::shared_ptr<Texture> texture;
    int played = 0;                    ///< counts the calls of Play, of which the last one counts
    bool isPaused = false;
};

}

namespace ziz { using Modules::MoviePlayer; }
