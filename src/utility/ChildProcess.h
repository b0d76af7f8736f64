// A program that runs beside this one, and a pipe to read what it writes.
#pragma once

#include "utility/Descriptor.h"

#include <poll.h>

namespace Extensions {

/// What programs write into it, without waiting for them.
class Pipe
{
public:
    Pipe() : Pipe(Open()) {}

    int WriteEnd() const { return *writeEnd; }
    void CloseWriteEnd() { writeEnd.reset(); }

    /// For poll(): ready when there is something to read.
    pollfd ToPoll() const { return {isAtEnd ? -1 : int(readEnd), POLLIN, 0}; }
    bool IsAtEnd() const { return isAtEnd; }

    /// Appends what is there now to `text`.
    void Read();

    std::string text;

private:
    static std::array<int, 2> Open();
    explicit Pipe(std::array<int, 2> ends) : readEnd(ends[0]), writeEnd(ends[1]) {}

    Descriptor readEnd;
    std::optional<Descriptor> writeEnd;
    bool isAtEnd = false;
};

/// It has a process group of its own, which ends with this object.
class ChildProcess
{
public:
    struct Options
    {
        std::string workingDirectory;
        int output = STDOUT_FILENO;  ///< where its outputs go
        int error = STDERR_FILENO;
    };

    /// Throws if there is no such program.
    ChildProcess(std::string const& command, std::vector<std::string> const& arguments, Options const& options);
    ChildProcess(ChildProcess const&) = delete;
    ~ChildProcess();

    /// None while it runs.
    std::optional<int> ExitCode();

    /// Sends a signal to it and all that it started.
    void Signal(int number) const;

private:
    int id = 0;
    std::optional<int> exitCode;
};

}
