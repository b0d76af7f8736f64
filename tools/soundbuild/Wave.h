// What music, effects and voices share: a stereo sound, filters, room, loudness and files.
#pragma once

#include "utility/File.h"

#include <numbers>

namespace soundbuild {

using namespace Extensions;

constexpr int Rate = 48000;

inline double FromDecibel(double decibel)
{
    return std::pow(10, decibel / 20);
}

struct Sound
{
    std::array<std::vector<float>, 2> channels;
    int loopStart = -1;  ///< A player goes back to this frame from the end; below 0: it stops.
    std::vector<std::pair<double, std::string>> marks;  ///< moments that the game may wait for, in seconds

    size_t Size() const { return channels[0].size(); }
    void Resize(size_t size);
    void Scale(double factor);
    float Peak() const;
};

/// Keeps what lies below, around or above a frequency that may change with every sample.
class Filter
{
public:
    enum Kind { Low, Band, High };

    float Run(Kind kind, double frequency, double resonance, float in);

private:
    double first = 0, second = 0;
};

/// A finished sound and where it belongs.
struct Cue
{
    Path path;  ///< without its extension
    std::string recipe;  ///< all that it is made from: if that changes, it is made anew
    std::function<Sound()> make;
    double loudness = 0;  ///< in LUFS
    bool isLong = false;  ///< Its whole length counts for the loudness, not the loudest moment.
    float quality = 0.4f;  ///< of the file, up to 1
};

/// Adds the echoes of a room; `size` in seconds until silence.
void AddRoom(Sound& sound, double size, double amount, double damping = 0.4);
/// Brings the sound to this loudness, with soft limits where peaks would be too high.
void Level(Sound& sound, double loudness, bool isLong);
void Fade(Sound& sound, double in, double out);
/// Cuts what nobody hears at the end.
void Trim(Sound& sound);
/// Lets the end pass over into what stands before `start`, from where it plays on.
void CloseLoop(Sound& sound, int start, int blend);
void WriteOgg(Sound const& sound, Path const& path, float quality);

}
