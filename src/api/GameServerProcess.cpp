#include "api/GameServerProcess.h"

#include "utility/EnginePathUtility.h"
#include "utility/Numbers.h"

#include <csignal>

namespace ziz {

namespace {

using std::chrono::steady_clock;

constexpr auto patience = std::chrono::seconds(30);  // a busy device takes its time
constexpr std::string_view readyLine = "listening on ", inUseLine = "in use", damagedLine = "damaged";

}

GameServerProcess::GameServerProcess(Options wanted) : options(std::move(wanted))
{
    Start();
}

void GameServerProcess::Start()
{
    isWanted = true;
    std::vector<std::string> arguments{"--child", std::to_string(getpid()), "--port", std::to_string(port), "--data", options.data, "--assets",
                                       EnginePathUtility::StreamingAssetsPath()};
    if (!options.content.empty())
        arguments.insert(arguments.end(), {"--content", options.content});
    if (options.mayMisbehave)
        arguments.push_back("--misbehave");

    auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "qevarro-server";
    Pipe output;
    process.emplace(program, arguments, ChildProcess::Options{.output = output.WriteEnd()});
    output.CloseWriteEnd();
    port = WaitUntilReady(output);
}

int GameServerProcess::WaitUntilReady(Pipe& output)
{
    auto const end = steady_clock::now() + patience;
    while (!output.text.ends_with('\n') && !output.IsAtEnd() && steady_clock::now() < end)
    {
        auto ready = output.ToPoll();
        poll(&ready, 1, 100);
        output.Read();
    }
    auto number = output.text.starts_with(readyLine) ? ParseNumber<int>(std::string_view(output.text).substr(readyLine.size())) : std::nullopt;
    if (!number)
    {
        process.reset();
        if (output.text.starts_with(inUseLine))
            throw InUse("the game is open already");
        if (output.text.starts_with(damagedLine))
            throw Damaged("the game server's players can't be read");
        throw std::runtime_error("the game server did not start");
    }
    return *number;
}

void GameServerProcess::Stop()
{
    isWanted = false;
    if (!process)
        return;
    process->Signal(SIGTERM);
    for (auto const end = steady_clock::now() + patience; !process->ExitCode() && steady_clock::now() < end;)
        poll(nullptr, 0, 5);
    process.reset();
}

void GameServerProcess::Kill()
{
    isWanted = false;
    process.reset();
}

}
