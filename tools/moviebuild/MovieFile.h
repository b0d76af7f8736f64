// Writes a movie: pictures at a steady rate, and what is heard meanwhile.
#pragma once

#include "platform/graphics/Bitmap.h"
#include "platform/sound/SoundClip.h"

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVStream;
struct SwsContext;

namespace moviebuild {

using namespace platform;

class MovieFile
{
public:
    MovieFile(std::filesystem::path const& path, glm::ivec2 size, int picturesPerSecond, bool hasSound);

    void Add(Bitmap const& picture);
    void Add(std::span<std::array<float, 2> const> heard);
    void Finish();

private:
    struct Track
    {
        AVStream* stream = nullptr;
        std::shared_ptr<AVCodecContext> codec;
        int64_t next = 0;      ///< in the codec's units of time
    };

    Track AddTrack(std::string_view encoder, std::function<void(AVCodecContext&)> const& prepare);
    void Write(Track& track, AVFrame* frame);
    void WriteSound(size_t size);

    std::shared_ptr<AVFormatContext> file;
    std::shared_ptr<SwsContext> colors;
    Track pictures, sound;
    std::vector<std::array<float, 2>> waiting;
};

}
