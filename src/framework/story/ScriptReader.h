// Turns the lines of a story into its steps.
#pragma once

#include "framework/story/Script.h"

namespace Modules::Story {

class ScriptReader
{
public:
    explicit ScriptReader(ContentFile const& file) : file(file) {}

    Script Read();

private:
    struct Jump
    {
        int line;
        std::string label;
        size_t step;
        std::optional<size_t> answer;
    };

    void ReadLine(ContentLine const& line);
    bool ReadSpeech(ContentLine const& line);
    void ReadCommand(ContentLine const& line, std::vector<std::string> const& words);
    void ReadEnter(Step& step, std::vector<std::string> const& words);
    void ReadStance(Stance& stance, std::vector<std::string> const& words);
    void ReadAnswers(Step& step, ContentLine const& line);
    void Connect();

    /// The word behind the command; fails without one.
    std::string const& Word(std::vector<std::string> const& words, std::string_view expected);

    ContentFile const& file;
    int number = 0;                ///< of the line that is being read
    Script script;
    std::map<std::string, size_t> labels;
    std::vector<Jump> jumps;
};

}
