#include "devkit/play/PlayScript.h"

#include "devkit/play/PlayCommands.h"
#include "devkit/play/Sight.h"
#include "framework/application/BlockInput.h"
#include "platform/Clock.h"
#include "platform/Frame.h"
#include "platform/Http.h"
#include "platform/Workers.h"
#include "utility/File.h"
#include "utility/Text.h"

#include <iostream>

namespace ziz::devkit {

namespace {

constexpr double frameSeconds = 1.0 / 60;
constexpr double longestLine = 900;  ///< seconds of the game, after which nothing more will come

/// Blanks separate words; quotes keep them together.
PlayScript::Words SplitWords(std::string_view line)
{
    PlayScript::Words words;
    for (size_t at = 0; at < line.size();)
    {
        if (line[at] == ' ' || line[at] == '\t')
        {
            ++at;
            continue;
        }
        if (line[at] == '#')
            break;
        bool isQuoted = line[at] == '"';
        size_t begin = at + isQuoted;
        size_t end = std::min(line.find_first_of(isQuoted ? "\"" : " \t", begin), line.size());
        words.emplace_back(line.substr(begin, end - begin));
        at = end + isQuoted;
    }
    return words;
}

}

static std::vector<void (*)()>& Families()
{
    static std::vector<void (*)()> families;
    return families;
}

PlayScript::Family::Family(void (*add)()) { Families().push_back(add); }

PlayScript::PlayScript(Program& program, PlayOptions wanted) : program(program), options(std::move(wanted))
{
    for (auto add : Families())
        add();
    lines = Split(ReadTextFile(options.file), "\n");
}

bool PlayScript::Run()
{
    auto running = RunLines();
    while (((!running.IsDone() && !hasFailed) || wantedPicture) && !Program::IsEnding())
    {
        RunFrame();
        if (hasFailed || running.IsDone() || GetClock().unscaledTime <= lineBegan + longestLine)
            continue;
        Report(line, std::string(Trim(lines[size_t(line - 1)])), "it never ends");
        for (auto const& [id, opener] : Modules::BlockInputManager::Instance().GetTrackContents())
            Log("[Script] Touches are ignored because of:\n{}", opener.Text());
    }
    if (!running.IsDone() && !hasFailed)
        std::cout << options.file << ": the program ended before the script\n";
    if (restartLine > 0)
    {
        Send({.kind = InputKind::Quit});  // players close the window before they start anew
        RunFrame();
    }
    return !hasFailed && running.IsDone();
}

void PlayScript::RunFrame()
{
    bool const isDrawn = wantedPicture != nullptr;
    // Time stands still while the program waits for the network or its workers, but never for longer than a frame really takes.
    if (WaitForTransfers(int(frameSeconds * 1000)) && std::exchange(askedLine, line) != line)
        Log("[Script] {} asks the server", line);
    WaitForWorkers(int(frameSeconds * 1000));
    HearSignals();
    program.RunFrame(frameSeconds, std::exchange(input, {}), isDrawn);
    if (isDrawn)
        std::exchange(wantedPicture, nullptr)(program.Screenshot());
}

void PlayScript::HearSignals()
{
    for (auto const& event : program.GetWindow().TakeEvents())
        if (event.kind == InputKind::Quit)
            Send(event);
}

Task<> PlayScript::RunLines()
{
    int number = options.fromLine;
    std::string text, reason;
    try
    {
        for (; number <= int(lines.size()); ++number)
        {
            text = Trim(lines[size_t(number - 1)]);
            auto words = SplitWords(text);
            if (words.empty())
                continue;
            if (words[0] == "start" && number > options.fromLine)
            {
                options.device = words.size() > 1 ? words[1] : "";
                break;
            }
            line = number;
            lineBegan = GetClock().unscaledTime;
            Log("[Script] {}: {}", number, text);
            co_await RunPlayCommand(*this, words);
            if (auto surprise = log.TakeSurprise())
                throw Failure(fmt::format("the log has an error: {}", *surprise));
        }
        if (auto missing = log.Missing())
            throw Failure(fmt::format("the log never had the expected error \"{}\"", *missing));
        restartLine = number <= int(lines.size()) ? number : 0;
        co_return;
    }
    catch (Cancelled const&)
    {
        throw;
    }
    catch (std::exception const& failure)
    {
        reason = failure.what();
    }
    Report(number, text, reason);
}

void PlayScript::Report(int line, std::string const& text, std::string const& reason)
{
    hasFailed = true;
    std::cout << fmt::format("\n{}:{}: {}\n  {}\n", options.file, line, text, reason) << "  The player sees:\n";
    for (auto const& seen : VisibleTexts())
        std::cout << fmt::format("    \"{}\"\n", Replace(seen.text, "\n", "\\n"));
    if (!options.shots.empty())
    {
        TakePicture([this](Bitmap const& picture) { Save("failed", picture); });
        std::filesystem::create_directories(options.shots);
        ReplaceFile(options.shots + "/failed.log", log.Text());
        std::cout << fmt::format("  Screenshot and log: {0}/failed.png, {0}/failed.log\n", options.shots);
    }
    std::cout.flush();
}

void PlayScript::TakePicture(std::function<void(Bitmap const&)> take)
{
    if (!options.shots.empty())
        wantedPicture = std::move(take);
}

void PlayScript::Save(std::string const& name, Bitmap const& picture) const
{
    std::filesystem::create_directories(options.shots);
    SavePng(options.shots + "/" + name + ".png", picture);
}

}
