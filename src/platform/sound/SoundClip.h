// A sound from an Ogg Vorbis file: short ones lie decoded in memory, long ones are decoded while they play.
#pragma once

#include "platform/Bytes.h"

namespace platform {

/// Frames a second. Each has a sample for the left ear and one for the right.
constexpr int SoundRate = 48'000;

/// Something to listen to. It is read on the sound thread.
class SoundSource
{
public:
    virtual ~SoundSource() = default;

    /// Fills `frames`. Returns how many it has filled: fewer than asked for is its end.
    virtual size_t Read(std::span<std::array<float, 2>> frames) = 0;
    /// Goes on without anybody listening.
    virtual size_t Skip(size_t frames) = 0;
};

/// A moment of a sound that somebody may wait for.
struct SoundMark
{
    double seconds;
    std::string name;
};

class SoundClip : public std::enable_shared_from_this<SoundClip>
{
public:
    /// Throws what is wrong with the file.
    explicit SoundClip(Bytes file);

    double Seconds() const { return double(length) / SoundRate; }
    bool IsLoop() const { return loopStart.has_value(); }
    /// As its tags MARK tell them: "0.45 rise".
    std::vector<SoundMark> const& Marks() const { return marks; }

    /// From its beginning. A loop has no end.
    std::unique_ptr<SoundSource> Play() const;

private:
    friend class ClipSource;
    class Decoder;

    Bytes file;
    size_t length = 0;
    std::optional<size_t> loopStart;                ///< where music goes on after its end, as its tag LOOPSTART tells
    std::vector<SoundMark> marks;
    std::vector<std::array<float, 2>> frames;       ///< none if it is long
};

}
