// The pictures and the sound of a movie file, in step.
#pragma once

#include "platform/graphics/Bitmap.h"
#include "platform/sound/SoundClip.h"

#include <deque>
#include <mutex>

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVPacket;
struct SwrContext;
struct SwsContext;

namespace Modules {

class MovieStream
{
public:
    /// Throws what is wrong with the file.
    MovieStream(std::filesystem::path const& file, bool loops);
    ~MovieStream();

    /// Goes on by so much time, or as far as the sound was heard. Gives the picture that is due, if it is another one.
    std::optional<Bitmap> Advance(double seconds);
    bool IsOver() const;

    double Now() const { return now; }
    double Length() const { return length; }

    /// For the mixer. None if the movie is silent.
    std::unique_ptr<SoundSource> Sound() const;

private:
    class Listener;

    /// Between this and the sound thread.
    struct SoundQueue
    {
        std::mutex mutex;
        std::deque<std::array<float, 2>> frames;
        size_t heard = 0;
        bool isComplete = false;
    };

    /// One of the file's streams with what decodes it.
    struct Track
    {
        int index = -1;
        double unit = 0;       ///< seconds
        std::shared_ptr<AVCodecContext> codec;
    };

    Track OpenTrack(int type) const;
    void ReadOn();
    void Rewind();
    void Hear(AVPacket const& packet);
    bool See(AVPacket const& packet);
    Bitmap ToBitmap();

    std::shared_ptr<AVFormatContext> file;
    std::shared_ptr<AVFrame> frame, seen;
    std::unique_ptr<SwsContext, void (*)(SwsContext*)> colors;
    std::shared_ptr<SwrContext> samples;
    Track picture, sound;
    std::deque<std::pair<double, std::shared_ptr<AVPacket>>> waiting;      ///< pictures, with their times
    std::shared_ptr<SoundQueue> queue;

    bool loops;
    bool isRead = false;       ///< to its end
    bool hasPictures = false;  ///< this round
    double now = 0, length = 0;
    double roundStart = 0;     ///< when this round of a loop began
};

}
