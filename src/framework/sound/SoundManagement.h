// Every sound that plays, each as an element that can be stopped, paused and waited for.
#pragma once

#include "framework/MediaKey.h"
#include "framework/assets/AssetKind.h"
#include "platform/Enum.h"
#include "platform/Event.h"
#include "platform/sound/Mixer.h"
#include "utility/Singleton.h"

#include <set>

namespace Modules {

ENUM(SoundType, Master, Bgm, Jingle, Voice, Se, Ambience)

/// A sound in the content: `Sounds/SHEET/NAME.ogg`.
struct Cue
{
    std::string sheet, name;

    bool operator==(Cue const&) const = default;
    std::string Path() const { return fmt::format("Sounds/{}/{}.ogg", sheet, name); }
};

template <>
struct AssetKind<SoundClip>
{
    static std::shared_ptr<SoundClip const> Read(AssetContent content)
    {
        auto const& key = MediaKey::Get();
        return std::make_shared<SoundClip const>(key ? AESExtension::Decrypt(content.bytes, *key) : std::move(content.bytes));
    }
};

/// One sound from its start to its end. Then references to it read as none.
class SoundElement : public Managed
{
public:
    SoundElement(SoundType type, Cue cue) : type(type), cue(std::move(cue)) {}

    SoundType Type() const { return type; }
    Cue const& GetCue() const { return cue; }

    Event<> onFinish;
    Event<std::string> onMark;             ///< its moments, as they are heard for the first time

    /// Music and ambience fade longer than the rest.
    void Stop();
    void StopAtOnce();
    void Pause() { SetPaused(true); }
    void Resume() { SetPaused(false); }
    bool IsPaused() const { return isPaused; }
    /// A part of what its type has.
    void SetVolume(float volume);

private:
    friend class SoundManagement;

    void SetPaused(bool paused);
    void Stop(float fade);
    void ShowVolume();
    void TellMarks();

    SoundType type;
    Cue cue;
    float volume = 1;
    bool isPaused = false, isStopped = false;
    size_t marksTold = 0;
    std::shared_ptr<SoundClip const> clip;
    std::shared_ptr<SoundTrack> track;     ///< none until the sound is loaded
};

class SoundManagement : public Singleton<SoundManagement>
{
public:
    /// Starts it as soon as it is loaded. None if the same sound has started in this frame, unless it may be heard twice.
    /// New music ends the old one; if it is the same, that plays on.
    Ref<SoundElement> Play(SoundType type, Cue cue, bool mayBeTwice = false);
    /// From now on, the same sound of this type plays on, too.
    void KeepPlaying(SoundType type) { keptTypes.insert(type); }

    /// Those that play or are about to, oldest first.
    std::vector<Ref<SoundElement>> Playing(std::optional<SoundType> type = {}) const;
    void Stop(SoundType type);
    void StopAll();
    void PauseAll();
    void ResumeAll();
    /// Keeps nothing of what has ended.
    void ReleaseAll();
    double releaseSeconds = 30;            ///< so long it is kept, as it may soon be needed again

    float Volume(SoundType type) const { return volumes[size_t(type)]; }
    /// Effects and voices that already play keep theirs.
    void SetVolume(SoundType type, float volume);

    Event<Ref<SoundElement>> onPlay, onPause, onResume;
    Event<Ref<SoundElement>> onStop;       ///< somebody ends it
    Event<Cue> onRelease;                  ///< it isn't kept any more

private:
    struct Rested
    {
        double until;
        Cue cue;
        std::shared_ptr<SoundClip const> clip;
    };

    void OnCreate() override;
    void OnDispose() override { Mixer::Get().Close(); }
    void ReleaseUntil(double time);

    Task<> Start(Ref<SoundElement> element);
    void Update();

    std::array<float, 6> volumes{1, 1, 1, 1, 1, 1};
    std::vector<Own<SoundElement>> elements;
    std::vector<Cue> startedNow;           ///< in this frame
    std::vector<Rested> rested;            ///< the first ended first
    std::set<SoundType> keptTypes;
};

}

namespace ziz { using Modules::SoundElement, Modules::SoundType, Modules::SoundManagement; }
