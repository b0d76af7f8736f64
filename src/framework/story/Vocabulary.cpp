#include "framework/story/Vocabulary.h"

#include "platform/Log.h"
#include "utility/Text.h"

namespace Modules::Story {

namespace {

constexpr size_t LongestLine = 3 * 28;
constexpr size_t LongestAnswer = 16;

bool Has(std::vector<std::string> const& words, std::string const& word)
{
    return std::ranges::find(words, word) != words.end();
}

}

Vocabulary const& Vocabulary::Get()
{
    static auto const words = Load(ContentPath("story/words.txt"));
    return *words;
}

std::optional<std::string> Vocabulary::Find(Words const& words, std::string_view word)
{
    if (auto const found = words.find(word); found != words.end())
        return found->second;
    LogWarning("A story has \"{}\", which this program doesn't know.", word);
    return std::nullopt;
}

std::vector<std::string> Vocabulary::Check(Script const& script) const
{
    auto errors = script.errors;
    auto expect = [&](bool isRight, Step const& step, std::string_view what, std::string_view found) {
        if (!isRight)
            errors.push_back(fmt::format("{}, line {}: {}: \"{}\"", script.name, step.line, what, found));
    };
    auto isPerson = [&](std::string const& who) {
        return std::ranges::any_of(speakers, [&](auto const& each) { return each.second == who; });
    };
    auto isSpeaker = [&](std::string const& who) {
        return who.empty() || who == "{QveCharacterName}" || speakers.contains(who) || Has(voices, who);
    };

    for (auto const& step : script.steps)
    {
        switch (step.kind)
        {
        case StepKind::Say:
            expect(isSpeaker(step.who), step, "unknown speaker", step.who);
            expect(Utf16Length(step.text) <= LongestLine, step, "too long for its box", step.text);
            break;
        case StepKind::Enter:
        case StepKind::Stance:
        case StepKind::Leave: expect(isPerson(step.who), step, "unknown person", step.who); break;
        case StepKind::Place: expect(places.contains(step.who), step, "unknown place", step.who); break;
        case StepKind::Music: expect(music.contains(step.who), step, "unknown music", step.who); break;
        case StepKind::Sound: expect(sounds.contains(step.who), step, "unknown sound", step.who); break;
        case StepKind::Message: expect(Has(messages, step.who), step, "unknown message", step.who); break;
        case StepKind::Choice:
            for (auto const& answer : step.answers)
                expect(Utf16Length(answer.text) <= LongestAnswer, step, "too long for an answer", answer.text);
            break;
        default: break;
        }
    }
    return errors;
}

}
