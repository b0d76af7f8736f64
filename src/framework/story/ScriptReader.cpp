#include "framework/story/ScriptReader.h"

#include "utility/Numbers.h"
#include "utility/Text.h"

namespace Modules::Story {

namespace {

struct Command
{
    std::string_view word;
    StepKind kind;
    std::string_view needs;        ///< what stands behind it; empty if nothing does
};

constexpr Command commands[] = {
    {"enter", StepKind::Enter, "who enters"},
    {"leave", StepKind::Leave, "who leaves"},
    {"stance", StepKind::Stance, "who stands in another way"},
    {"place", StepKind::Place, "a place"},
    {"music", StepKind::Music, "a piece of music"},
    {"sound", StepKind::Sound, "a sound"},
    {"choice", StepKind::Choice, ""},
    {"go", StepKind::Go, "a label"},
    {"wait", StepKind::Wait, "seconds"},
    {"shake", StepKind::Shake, ""},
    {"flash", StepKind::Flash, ""},
    {"pause", StepKind::Pause, ""},
    {"message", StepKind::Message, "a name"},
    {"end", StepKind::End, ""},
};

Command const* FindCommand(std::string_view word)
{
    auto found = std::ranges::find(commands, word, &Command::word);
    return found == std::end(commands) ? nullptr : found;
}

template <class Enum>
std::optional<Enum> Named(std::string_view word)
{
    for (auto const& each : NamesOf(Enum()))
        if (each.name == word)
            return each.value;
    return {};
}

}

Script ScriptReader::Read()
{
    script.name = std::filesystem::path(file.Name()).stem().string();
    for (auto const& line : file.Lines())
    {
        try
        {
            ReadLine(line);
        }
        catch (ContentError const& error)
        {
            script.errors.push_back(error.what());
        }
    }
    script.steps.push_back({.line = number, .kind = StepKind::End});
    Connect();
    return std::move(script);
}

void ScriptReader::ReadLine(ContentLine const& line)
{
    number = line.number;
    if (ReadSpeech(line))
        return;

    auto words = Split(line.text, " ");
    if (words[0] == "summary")
        script.summary = line.text.substr(std::min(line.text.size(), words[0].size() + 1));
    else if (words[0] != "label")
        ReadCommand(line, words);
    else if (!labels.emplace(Word(words, "its name"), script.steps.size()).second)
        file.Fail(number, "a label of its own", words[1]);
}

/// "アカリ sad: ……", or ": …" for narration.
bool ScriptReader::ReadSpeech(ContentLine const& line)
{
    auto colon = line.text.find(": ");
    if (colon == std::string_view::npos)
        return false;

    auto speaker = Split(line.text.substr(0, colon), " ");
    if (FindCommand(speaker[0]) || speaker[0] == "summary")
        return false;

    Step step{.line = number, .kind = StepKind::Say, .who = speaker[0], .text = std::string(line.text.substr(colon + 2))};
    if (speaker.size() > 1 && !(step.face = Named<Face>(speaker[1])))
        file.Fail(number, "a face", speaker[1]);
    script.steps.push_back(std::move(step));
    return true;
}

void ScriptReader::ReadCommand(ContentLine const& line, std::vector<std::string> const& words)
{
    auto command = FindCommand(words[0]);
    if (!command)
        file.Fail(number, "a command, or a speaker and a colon", words[0]);

    Step step{.line = number, .kind = command->kind};
    if (!command->needs.empty())
        step.who = Word(words, command->needs);

    if (step.kind == StepKind::Enter)
        ReadEnter(step, words);
    else if (step.kind == StepKind::Stance)
        ReadStance(step.stance, words);
    else if (step.kind == StepKind::Choice)
        ReadAnswers(step, line);
    else if (step.kind == StepKind::Go)
        jumps.push_back({number, step.who, script.steps.size(), {}});
    else if (step.kind == StepKind::Wait)
        step.seconds = ParseNumber<float>(step.who).value_or(1);
    else if (step.kind == StepKind::Message && words.size() > 2)
        step.text = fmt::format("{}", fmt::join(std::span(words).subspan(2), " "));
    script.steps.push_back(std::move(step));
}

void ScriptReader::ReadEnter(Step& step, std::vector<std::string> const& words)
{
    for (auto const& word : std::span(words).subspan(2))
    {
        if (auto side = Named<Side>(word))
            step.side = *side;
        else if (!(step.face = Named<Face>(word)))
            file.Fail(number, "left, centre, right or a face", word);
    }
}

/// "stance 1001 x 80 scale 1.2 color faded". What it doesn't name is as usual.
void ScriptReader::ReadStance(Stance& stance, std::vector<std::string> const& words)
{
    for (size_t i = 2; i < words.size(); i += 2)
    {
        auto const value = i + 1 < words.size() ? words[i + 1] : "";
        auto const size = ParseNumber<float>(value);
        auto const color = ParseColor(value);
        if (words[i] == "color" && color)
            stance.color = *color;
        else if (words[i] == "scale" && size)
            stance.scale = *size;
        else if ((words[i] == "x" || words[i] == "y") && size)
            stance.shift[words[i] == "y"] = *size;
        else
            file.Fail(number, "x, y, scale or color with its value", words[i]);
    }
}

/// "「行こう」 -> go_now" in the lines below, or "「行こう」 -> go_now at -300 200".
void ScriptReader::ReadAnswers(Step& step, ContentLine const& line)
{
    decltype(jumps) ways;
    for (auto const& answer : line.below)
    {
        auto parts = Split(answer.text, " -> ");
        if (parts.size() != 2)
            file.Fail(answer.number, "an answer -> its label", answer.text);
        auto const way = Split(parts[1], " ");
        ways.push_back({answer.number, way[0], script.steps.size(), step.answers.size()});
        step.answers.push_back({parts[0]});
        if (way.size() == 1)
            continue;
        auto const x = ParseNumber<float>(way.size() == 4 ? way[2] : ""), y = ParseNumber<float>(way.back());
        if (way[1] != "at" || !x || !y)
            file.Fail(answer.number, "a label, or a label at x y", parts[1]);
        step.answers.back().place = {*x, *y};
    }
    if (step.answers.empty())
        file.Fail(number, "answers in the lines below");
    std::ranges::move(ways, std::back_inserter(jumps));
}

void ScriptReader::Connect()
{
    for (auto const& jump : jumps)
    {
        auto& step = script.steps[jump.step];
        auto label = labels.find(jump.label);
        // A jump that leads nowhere goes on with the next line.
        auto target = label == labels.end() ? jump.step + 1 : label->second;
        (jump.answer ? step.answers[*jump.answer].target : step.target) = target;
        if (label == labels.end())
            script.errors.push_back(fmt::format("{}, line {}: there is no label {}", file.Name(), jump.line, jump.label));
    }
}

std::string const& ScriptReader::Word(std::vector<std::string> const& words, std::string_view expected)
{
    if (words.size() < 2)
        file.Fail(number, expected);
    return words[1];
}

Script Script::Read(ContentFile const& file)
{
    return ScriptReader(file).Read();
}

static std::shared_ptr<Script const> ReadAndLog(ContentFile const& file)
{
    auto script = std::make_shared<Script const>(Script::Read(file));
    for (auto const& error : script->errors)
        LogError("{}", error);
    return script;
}

std::shared_ptr<Script const> Script::Load(std::string const& name)
{
    auto file = ContentFile::Open(ContentPath("story/" + name + ".txt"), name + "はまだロードされていないか、存在しないシナリオです");
    return file ? ReadAndLog(*file) : nullptr;
}

}

namespace Modules {

std::shared_ptr<Story::Script const> AssetKind<Story::Script>::Read(AssetContent content)
{
    return Story::ReadAndLog(ContentFile(content.path, std::string(AsText(content.bytes))));
}

}
