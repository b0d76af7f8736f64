// Running other programs.
#pragma once

#include "Common.h"

namespace Extensions {

/// The arguments reach the program as they are; no shell reads them.
class ProcessExecute
{
public:
    struct Result
    {
        int ExitCode = 0;
        std::string Output;
        std::string Error;
    };

    explicit ProcessExecute(std::string command, std::vector<std::string> arguments = {});

    std::string WorkingDirectory;
    /// A program that runs longer is ended, with all that it started.
    std::chrono::milliseconds TimeOut = std::chrono::seconds(120);

    /// Waits until the program has ended. A failure gives exit code 1 and the reason as `Error`.
    /// In a task, give it to OnWorker.
    Result Start() const;

private:
    std::string command;
    std::vector<std::string> arguments;
};

}
