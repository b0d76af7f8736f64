// The game server that ./play brings along, with the files that the build made. Play scripts command it with
// "server stop", "server start", "server kill", "server trouble" and "server ahead".
#pragma once

#include "api/GameServerProcess.h"
#include "platform/Event.h"
#include "platform/Task.h"

namespace ziz::devkit {

class LocalServer
{
public:
    /// Starts it with its players in this folder, and lets the game find it. For developers it also takes orders, and stands in
    /// for the phone's store and the services that players sign in with.
    LocalServer(std::string folder, bool isForDevelopers);
    LocalServer(LocalServer const&) = delete;

    /// If the stored players could not be read, they were set aside. Says so on the title, and lets the player begin anew.
    Task<> TellOfLostPlayers();

private:
    void Start();
    /// Whatever has ended it, the next request finds it again.
    void KeepRunning();
    void AddCommands();
    /// What its `/control` takes.
    Task<> Order(std::string order);
    Task<> SetAhead(std::chrono::seconds time);

    std::string const folder;
    bool const isForDevelopers;
    bool hasLostPlayers = false;
    std::optional<GameServerProcess> server;
    std::chrono::steady_clock::time_point nextStart;
    Subscription eachFrame;
};

}
