// What a pilot's profile tells of him: his life, and what he says.
#pragma once

#include "app/sound/Sound.h"
#include "master/character/Character.h"
#include "platform/ui/Image.h"
#include "ui/Speaker.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// One thing about him: what it is called, and what it is.
class ProfileLine : public Component
{
public:
    void Show(std::pair<std::string, std::string> const& line);

private:
    Ref<Text> label, value;

    FIELDS(ProfileLine, label, value)
};

/// "4月12日", or what is told instead.
std::string BirthdayOf(Master::CharacterRecord const& pilot);

/// Who he is. Of his life the end is only told once his limit is broken to the last.
class PilotLife : public Component
{
public:
    void Show(Master::CharacterRecord const& pilot);

private:
    Ref<RowList<ProfileLine>> lines;
    Ref<ProfileLine> favorite;
    Ref<Text> history, ending;
    Ref<SceneObject> closed;

    FIELDS(PilotLife, lines, favorite, history, ending, closed)
};

/// One of his lines: a touch plays it, or ends it.
class VoiceRow : public Component
{
public:
    void Show(Master::TextRecord const& wanted);
    void SetPlaying(bool isPlaying);
    SpokenLine Line() const { return {line->text, line->voiceId}; }

private:
    Master::TextRecord const* line = nullptr;
    Ref<Text> title;
    Ref<Image> state;

    FIELDS(VoiceRow, title, state)
};

/// All that he says. The words stand in his balloon meanwhile.
class PilotVoices : public Component
{
public:
    void Show(Master::CharacterRecord const& pilot, Ref<Speaker> who);
    void FallSilent();

private:
    void OnUpdate() override;
    void OnDisable() override { FallSilent(); }
    void Play(VoiceRow& row);

    Ref<Speaker> speaker;
    Ref<VoiceRow> playing;
    Ref<RowList<VoiceRow>> voices;

    FIELDS(PilotVoices, voices)
};

class MonologueRow : public Component
{
public:
    /// `place` is 0 for the only one, which needs no header.
    void Show(Master::TextRecord const& monologue, size_t place);

private:
    Ref<Text> header, words;

    FIELDS(MonologueRow, header, words)
};

/// What he only says to himself. The first is heard when the page is opened.
class PilotMonologues : public Component
{
public:
    void Show(Master::CharacterRecord const& pilot);
    /// The first one is heard.
    void Begin();
    void FallSilent();

private:
    void OnDisable() override { FallSilent(); }

    int firstVoice = 0;
    Sound::Element voice;
    Ref<RowList<MonologueRow>> monologues;
    Ref<SceneObject> nothing;

    FIELDS(PilotMonologues, monologues, nothing)
};

}
