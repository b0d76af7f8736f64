// Plays every sound of the game, by a number of the sound table or by its cue:
//     Sound::Se(6692);
//     auto voice = Sound::Voice(voices->home1);  …  if (voice) voice->Stop();
#pragma once

#include "app/sound/Sounds.h"

namespace ziz::Sound {

using Element = Ref<SoundElement>;

/// None if there is no such number, which the log tells, or if the same sound began in this frame.
Element Play(SoundType type, int masterId);
Element Play(SoundType type, Modules::Cue const& cue);

template <class Id> Element Se(Id const& id) { return Play(SoundType::Se, id); }
/// Of a touched control, in place of its click.
Element Press(int masterId);
template <class Id> Element Voice(Id const& id) { return Play(SoundType::Voice, id); }
template <class Id> Element Jingle(Id const& id) { return Play(SoundType::Jingle, id); }
template <class Id> Element Ambience(Id const& id) { return Play(SoundType::Ambience, id); }
/// Takes the place of the music that plays. The same music plays on.
template <class Id> Element Bgm(Id const& id) { return Play(SoundType::Bgm, id); }

/// The music that plays, or the latest if one fades into another.
std::optional<Modules::Cue> PresentBgm();
void StopBgm();
void StopVoice();
bool IsPlaying(SoundType type, int masterId);

/// From 0 to 1. Jingles and ambience are as loud as the music. The player's own settings keep it if it is to be saved.
void SetVolume(SoundType type, float volume, bool save = true);
/// What the player has set, with the master volume in it.
float GetVolume(SoundType type);

/// Those of the current account.
void TakeVolumes();

/// Lets every button and window be heard.
void Initialize();

}
