// The server's place on the network: this machine only.
#pragma once

#include "server/Connection.h"
#include "server/Protocol.h"
#include "server/Trouble.h"

#include <httplib.h>

namespace server {

class WebServer
{
public:
    struct Options
    {
        bool mayMisbehave = false;  ///< takes orders at /control, and stands in for other services
        std::string basicAuth;      ///< "name:password" that every request must bring, if any
        std::chrono::milliseconds patience = std::chrono::seconds(10);  ///< for a request, and again for its answer
    };

    WebServer(Game& game, Options const& options);

    /// Port 0 takes a free one. Gives the port, or throws if it is taken.
    int Bind(int port);
    /// Answers until Stop is called.
    void Run();
    void Stop();

private:
    bool IsForUs(httplib::Request const& request) const;
    bool Refuse(httplib::Request const& request, httplib::Response& response) const;
    void Answer(httplib::Request const& request, httplib::Response& response);
    void StandIn();
    void SignIn(httplib::Request const& request, httplib::Response& response);
    Trouble TakeTrouble(std::string_view path);
    void Misbehave(Trouble trouble, httplib::Response& response);
    void Control(httplib::Request const& request, httplib::Response& response);
    static void SendFile(std::optional<std::filesystem::path> const& file, httplib::Response& response);

    struct Http : httplib::Server
    {
        bool process_and_close_socket(int socket) override;
        std::chrono::milliseconds patience{};
        std::atomic<bool> isStopping = false;
    };

    Game& game;
    Protocol protocol;
    Troubles troubles;
    Http http;
    std::string const basicAuth;
    int socket = -1;
};

}
