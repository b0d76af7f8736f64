// The server's place on the network: this machine only.
#pragma once

#include "server/Protocol.h"
#include "server/Trouble.h"

#include <httplib.h>

namespace server {

class WebServer
{
public:
    struct Options
    {
        bool mayMisbehave = false;  ///< opens the path /control, which orders troubles
        std::string basicAuth;      ///< "name:password" that every request must bring, if any
    };

    WebServer(Game& game, Options const& options);

    /// Port 0 takes a free one. Gives the port, or throws if it is taken.
    int Bind(int port);
    /// Answers until Stop is called.
    void Run();
    void Stop();

private:
    void Answer(httplib::Request const& request, httplib::Response& response);
    void Misbehave(Trouble trouble, httplib::Response& response);
    void Control(httplib::Request const& request, httplib::Response& response);
    static void SendFile(std::optional<std::filesystem::path> const& file, httplib::Response& response);

    Game& game;
    Protocol protocol;
    Troubles troubles;
    httplib::Server http;
    int socket = -1;
    std::atomic<bool> isStopping = false;
};

}
