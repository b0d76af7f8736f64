// The words that stories may use for people, places, music and sounds: `content/story/words.txt`.
#pragma once

#include "framework/story/Script.h"
#include "platform/content/ContentRecord.h"

namespace Modules::Story {

struct Vocabulary : ContentRecord<Vocabulary>
{
    using Words = std::map<std::string, std::string, std::less<>>;

    Words speakers;                   ///< the name in front of a line, and who enters for it
    std::vector<std::string> voices;  ///< names of those who are only heard
    Words music, sounds;              ///< and the sheet where each lies
    Words places;                     ///< and the ambience of each
    std::vector<std::string> messages;

    static Vocabulary const& Get();

    /// None, with a warning, for what only newer programs know: their stories may be downloaded, too.
    static std::optional<std::string> Find(Words const& words, std::string_view word);

    /// What a reader of this script would miss, each with its line.
    std::vector<std::string> Check(Script const& script) const;

    FIELDS(Vocabulary, speakers, voices, music, sounds, places, messages)
};

}
