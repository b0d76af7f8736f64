#include "utility/ChildProcess.h"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>

#include <system_error>

namespace Extensions {

namespace {

void Check(int error, std::string const& what)
{
    if (error)
        throw std::system_error(error, std::generic_category(), what);
}

}

std::array<int, 2> Pipe::Open()
{
    std::array<int, 2> ends;
    Check(pipe2(ends.data(), O_CLOEXEC) ? errno : 0, "pipe");
    fcntl(ends[0], F_SETFL, O_NONBLOCK);
    return ends;
}

void Pipe::Read()
{
    std::array<char, 65536> buffer;
    ssize_t count = 1;
    while (!isAtEnd && (count = read(readEnd, buffer.data(), buffer.size())) > 0)
        text.append(buffer.data(), size_t(count));
    isAtEnd |= count == 0;
}

ChildProcess::ChildProcess(std::string const& command, std::vector<std::string> const& arguments, Options const& options)
{
    posix_spawn_file_actions_t actions;
    posix_spawnattr_t attributes;
    posix_spawn_file_actions_init(&actions);
    posix_spawnattr_init(&attributes);

    posix_spawn_file_actions_addopen(&actions, STDIN_FILENO, "/dev/null", O_RDONLY, 0);
    posix_spawn_file_actions_adddup2(&actions, options.output, STDOUT_FILENO);
    posix_spawn_file_actions_adddup2(&actions, options.error, STDERR_FILENO);
    if (!options.workingDirectory.empty())
        posix_spawn_file_actions_addchdir_np(&actions, options.workingDirectory.c_str());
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

ChildProcess::~ChildProcess()
{
    if (exitCode)
        return;
    Signal(SIGKILL);
    waitpid(id, nullptr, 0);
}

std::optional<int> ChildProcess::ExitCode()
{
    int status = 0;
    if (!exitCode && waitpid(id, &status, WNOHANG) == id)
        exitCode = WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
    return exitCode;
}

void ChildProcess::Signal(int number) const
{
    if (!exitCode)
        kill(-id, number);
}

}
