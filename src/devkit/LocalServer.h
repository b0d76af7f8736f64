// The game server that ./play brings along, with the files that the build made. Play scripts command it with
// "server stop", "server start" and "server kill".
#pragma once

#include "api/GameServerProcess.h"
#include "platform/Task.h"

namespace ziz::devkit {

class LocalServer
{
public:
    /// Starts it, and lets the game find it.
    LocalServer();
    LocalServer(LocalServer const&) = delete;

    /// If the stored players could not be read, they were set aside. Says so on the title, and lets the player begin anew.
    Task<> TellOfLostPlayers();

private:
    void Start();
    void AddCommands();

    std::string const folder;
    bool hasLostPlayers = false;
    std::optional<GameServerProcess> server;
};

}
