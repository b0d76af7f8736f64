#include "utility/Process.h"

#include "utility/ChildProcess.h"

namespace Extensions {

using std::chrono::steady_clock;

ProcessExecute::ProcessExecute(std::string command, std::vector<std::string> arguments)
    : command(std::move(command)), arguments(std::move(arguments))
{
}

ProcessExecute::Result ProcessExecute::Start() const
try
{
    Pipe output, error;
    ChildProcess child(command, arguments, {WorkingDirectory, output.WriteEnd(), error.WriteEnd()});
    output.CloseWriteEnd();
    error.CloseWriteEnd();

    auto const end = steady_clock::now() + TimeOut;
    for (;;)
    {
        // Asked before the last reading, so that nothing written until then is lost.
        auto exitCode = child.ExitCode();
        output.Read();
        error.Read();
        if (exitCode)
            return {*exitCode, std::move(output.text), std::move(error.text)};
        if (steady_clock::now() >= end)
            throw std::runtime_error(fmt::format("{} did not end in {} ms and was stopped", command, TimeOut.count()));

        pollfd pipes[] = {output.ToPoll(), error.ToPoll()};
        poll(pipes, std::size(pipes), 5);
    }
}
catch (std::exception const& failure)
{
    return {1, "", failure.what()};
}

}
