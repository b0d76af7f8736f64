#include "utility/Process.h"

#include "utility/Descriptor.h"

#include <fcntl.h>
#include <poll.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>

#include <system_error>

namespace Extensions {

namespace {

using namespace std::chrono;

void Check(int error, std::string const& what)
{
    if (error)
        throw std::system_error(error, std::generic_category(), what);
}

/// What the program writes to one of its outputs.
class Pipe
{
public:
    Pipe() : Pipe(Open()) {}

    int WriteEnd() const { return *writeEnd; }
    void CloseWriteEnd() { writeEnd.reset(); }

    pollfd ToPoll() const { return {isAtEnd ? -1 : int(readEnd), POLLIN, 0}; }

    /// Takes what is there now.
    void Read()
    {
        std::array<char, 65536> buffer;
        ssize_t count = 1;
        while (!isAtEnd && (count = read(readEnd, buffer.data(), buffer.size())) > 0)
            text.append(buffer.data(), size_t(count));
        isAtEnd |= count == 0;
    }

    std::string text;

private:
    static std::array<int, 2> Open()
    {
        std::array<int, 2> ends;
        Check(pipe2(ends.data(), O_CLOEXEC) ? errno : 0, "pipe");
        fcntl(ends[0], F_SETFL, O_NONBLOCK);
        return ends;
    }

    explicit Pipe(std::array<int, 2> ends) : readEnd(ends[0]), writeEnd(ends[1]) {}

    Descriptor readEnd;
    std::optional<Descriptor> writeEnd;
    bool isAtEnd = false;
};

/// A running program in a process group of its own, which ends with this object.
class Child
{
public:
    Child(std::string const& command, std::vector<std::string> const& arguments, std::string const& folder, Pipe& output, Pipe& error)
    {
        posix_spawn_file_actions_t actions;
        posix_spawnattr_t attributes;
        posix_spawn_file_actions_init(&actions);
        posix_spawnattr_init(&attributes);

        posix_spawn_file_actions_addopen(&actions, STDIN_FILENO, "/dev/null", O_RDONLY, 0);
        posix_spawn_file_actions_adddup2(&actions, output.WriteEnd(), STDOUT_FILENO);
        posix_spawn_file_actions_adddup2(&actions, error.WriteEnd(), STDERR_FILENO);
        if (!folder.empty())
            posix_spawn_file_actions_addchdir_np(&actions, folder.c_str());
        posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETPGROUP);

        std::vector<char*> texts{const_cast<char*>(command.c_str())};
        for (auto const& argument : arguments)
            texts.push_back(const_cast<char*>(argument.c_str()));
        texts.push_back(nullptr);

        int const failure = posix_spawnp(&id, command.c_str(), &actions, &attributes, texts.data(), environ);
        posix_spawn_file_actions_destroy(&actions);
        posix_spawnattr_destroy(&attributes);
        Check(failure, command);
    }

    ~Child()
    {
        if (exitCode)
            return;
        kill(-id, SIGKILL);
        waitpid(id, nullptr, 0);
    }

    /// None while it runs.
    std::optional<int> ExitCode()
    {
        int status = 0;
        if (!exitCode && waitpid(id, &status, WNOHANG) == id)
            exitCode = WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
        return exitCode;
    }

private:
    pid_t id = 0;
    std::optional<int> exitCode;
};

}

ProcessExecute::ProcessExecute(std::string command, std::vector<std::string> arguments)
    : command(std::move(command)), arguments(std::move(arguments))
{
}

ProcessExecute::Result ProcessExecute::Start() const
try
{
    Pipe output, error;
    Child child(command, arguments, WorkingDirectory, output, error);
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
