// The game server that ./play brings along, with the files that the build made. Play scripts command it with
// "server stop", "server start" and "server kill".
#pragma once

#include "api/GameServerProcess.h"

namespace ziz::devkit {

class LocalServer
{
public:
    /// Starts it, and lets the game find it.
    LocalServer();
    LocalServer(LocalServer const&) = delete;

private:
    void AddCommands();

    std::string const folder;
    GameServerProcess server;
};

}
