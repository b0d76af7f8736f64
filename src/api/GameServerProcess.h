// A game server of our own beside this program: for playing without a network, for tests and play scripts.
#pragma once

#include "utility/ChildProcess.h"

namespace ziz {

/// It listens on a free port of this machine, shares the packaged keys, and ends with this object.
class GameServerProcess
{
public:
    struct Options
    {
        std::string data;     ///< the folder where it keeps the players
        std::string content;  ///< the files that it offers for download, if any
        bool mayMisbehave = false;
    };

    /// Another server uses the same players.
    struct InUse : std::runtime_error
    {
        using runtime_error::runtime_error;
    };

    /// Nobody can read the players that are stored there.
    struct Damaged : std::runtime_error
    {
        using runtime_error::runtime_error;
    };

    /// Starts the server and waits until it is ready. Throws if it doesn't start.
    explicit GameServerProcess(Options options);

    /// What SystemModel::SetApiUrl takes.
    std::string ApiUrl() const { return Url() + "/api"; }
    std::string Url() const { return fmt::format("http://127.0.0.1:{}", port); }

    /// On the same port with the same players.
    void Start();
    /// Lets it finish what it is doing.
    void Stop();
    /// Ends it like a crash.
    void Kill();

    /// Whether it has ended though nobody here wanted that.
    bool IsLost() { return isWanted && (!process || process->ExitCode()); }

private:
    int WaitUntilReady(Pipe& output);

    Options options;
    int port = 0;
    bool isWanted = false;
    std::optional<ChildProcess> process;
};

}
