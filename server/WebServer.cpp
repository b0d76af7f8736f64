#include "server/WebServer.h"

#include "api/ProtocolRecords.h"
#include "platform/Workers.h"
#include "utility/Base64.h"
#include "utility/File.h"
#include "utility/Numbers.h"

#include <sys/socket.h>

namespace server {

namespace {

constexpr auto address = "127.0.0.1";
constexpr auto json = "application/json";
constexpr auto maintenance = "メンテナンス中です。";
constexpr size_t threadCount = 256;  // slow peers hold one each, for at most twice the patience
constexpr size_t maxBodySize = 1024 * 1024, maxHeadSize = 64 * 1024;
constexpr int maxWaitingConnections = 1024;

/// The library's own queue makes all threads at the start, of which several servers on one machine would need too many.
class Answers : public httplib::TaskQueue
{
    void enqueue(std::function<void()> answer) override { workers.Add(std::move(answer)); }
    void shutdown() override {}

    platform::Workers workers{threadCount};
};

void Send(httplib::Response& response, Reply reply)
{
    response.status = reply.status;
    response.set_content(std::move(reply.body), json);
}

}

WebServer::WebServer(Game& game, Options const& options) : game(game), protocol(game), basicAuth(options.basicAuth)
{
    http.patience = options.patience;
    http.new_task_queue = [] { return new Answers; };
    http.set_payload_max_length(maxBodySize);
    http.set_tcp_nodelay(true);
    http.set_socket_options([this](int created) {
        socket = created;
        int const yes = 1;
        setsockopt(created, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });

    http.Post("/api/v1/(.+)", [this](auto const& request, auto& response) { Answer(request, response); });
    http.Get("/api/v1/(.+)", [this](auto const& request, auto& response) { Answer(request, response); });
    http.Get("/master/[^/]+/([^/]+)", [this](auto const& request, auto& response) {
        SendFile(this->game.masterFiles.Find(request.matches[1].str()), response);
    });
    http.Get("/asset/Standalone/[^/]+/([^/]+)", [this](auto const& request, auto& response) {
        SendFile(this->game.assetFiles.Find(request.matches[1].str()), response);
    });
    http.Get("/information/(.+)", [this](auto const& request, auto& response) {
        SendFile(this->game.noticeFiles.Find(request.matches[1].str()), response);
    });
    http.Get("/(help|refund|store|strategy|video)", [](auto const& request, auto& response) {  // in the browser
        response.set_redirect(fmt::format("/information/Html/{}.html", request.matches[1].str()));
    });
    if (options.mayMisbehave)
        StandIn();
    http.set_pre_routing_handler([this](auto const& request, auto& response) {
        return Refuse(request, response) ? httplib::Server::HandlerResponse::Handled : httplib::Server::HandlerResponse::Unhandled;
    });
}

/// For other services, and for whoever has trouble with a server.
void WebServer::StandIn()
{
    http.Post("/control", [this](auto const& request, auto& response) { Control(request, response); });
    http.Get("/signin/(Apple|Google|Twitter)", [this](auto const& request, auto& response) { SignIn(request, response); });
    http.Post("/store", [this](auto const& request, auto& response) {
        response.set_content(game.storeSeal.Sell(request.get_param_value("sku")), "text/plain");
    });
}

/// Pages of other servers that a browser on this machine shows have no business here.
bool WebServer::IsForUs(httplib::Request const& request) const
{
    auto const origin = request.get_header_value("Origin");
    return "http://" + request.get_header_value("Host") == game.url && (origin.empty() || origin == game.url);
}

/// Before the body is read. Its length must be known, so that the limit holds, and it must be what it seems.
bool WebServer::Refuse(httplib::Request const& request, httplib::Response& response) const
{
    if (!IsForUs(request))
        response.status = 403;
    else if (!basicAuth.empty() && request.get_header_value("Authorization") != "Basic " + Base64::Encode(basicAuth))
        response.status = 401;
    else if (request.has_header("Transfer-Encoding"))
        response.status = 411;
    else if (request.has_header("Content-Encoding"))
        response.status = 415;
    else if (request.ranges.size() > 1)
        response.status = 416;
    else
        return false;
    return true;
}

bool WebServer::Http::process_and_close_socket(int socket)
{
    Connection connection(socket, patience, maxHeadSize + maxBodySize, isStopping);
    bool isClosed = false;
    return process_request(connection, true, isClosed, nullptr);
}

int WebServer::Bind(int port)
{
    if (port == 0)
        port = http.bind_to_any_port(address);
    else if (!http.bind_to_port(address, port))
        port = -1;
    if (port < 0)
        throw std::runtime_error("the port is taken by another program");

    listen(socket, maxWaitingConnections);  // the library keeps no more than five waiting
    game.url = fmt::format("http://{}:{}", address, port);
    game.signIns.url = game.url + "/signin";
    return port;
}

void WebServer::Run()
{
    http.listen_after_bind();
    http.isStopping = true;
}

void WebServer::Stop()
{
    // The library takes no notice of a stop before it has begun.
    while (!http.is_running() && !http.isStopping)
        std::this_thread::yield();
    http.isStopping = true;
    http.stop();
}

void WebServer::Answer(httplib::Request const& request, httplib::Response& response)
{
    Request asked{.path = request.matches[1], .id = request.get_header_value("x-request-id"), .token = request.get_header_value("x-token"),
                  .isEnciphered = request.get_header_value("x-debug-crypt") == "1", .body = request.body};
    if (request.method != "POST")
        asked.values = request.params;

    auto trouble = TakeTrouble(asked.path);
    if (trouble == Trouble::None || trouble == Trouble::Lost || trouble == Trouble::Crash)
        Send(response, protocol.Answer(asked));
    if (trouble != Trouble::None)
        Misbehave(trouble, response);
}

/// Only what follows a choice can go wrong: the page with the accounts always comes. The player reads what is answered.
void WebServer::SignIn(httplib::Request const& request, httplib::Response& response)
{
    auto const trouble = request.has_param("user") ? TakeTrouble("signin") : Trouble::None;
    if (trouble == Trouble::Maintenance)
        return response.set_content(maintenance, "text/html; charset=utf-8");
    if (trouble != Trouble::None && trouble != Trouble::Unauthorized)
        return Misbehave(trouble, response);
    game.signIns.Answer(FindByName<SnsKind>(request.matches[1].str()), request.params, response, trouble == Trouble::Unauthorized);
}

/// A late answer is nothing worse than that.
Trouble WebServer::TakeTrouble(std::string_view path)
{
    auto const trouble = troubles.Take(path);
    if (trouble != Trouble::Late)
        return trouble;
    std::this_thread::sleep_for(std::chrono::seconds(2));
    return Trouble::None;
}

void WebServer::Misbehave(Trouble trouble, httplib::Response& response)
{
    switch (trouble)
    {
    case Trouble::Maintenance:
        return Send(response, protocol.Tell(Code::Maintenance, "maintenance", ToJson(MAINTENANCE{maintenance, ""})));
    case Trouble::Unauthorized:
        return Send(response, protocol.Tell(Code::NotLoggedIn, "the player must log in"));
    case Trouble::Refused:
        return Send(response, protocol.Tell(Code::Malformed, "this is over"));
    case Trouble::BadGateway:
        response.status = 502;
        return response.set_content("<html>Bad Gateway</html>", "text/html");
    case Trouble::Lost:
        return response.set_content("", json);
    case Trouble::Crash:
        std::_Exit(1);
    case Trouble::Rubbish:
        return response.set_content("<html>{\"code\":", json);
    case Trouble::Silence:
        while (!http.isStopping)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return;
    case Trouble::None:
    case Trouble::Late:
        return;
    }
}

/// "/control?trouble=Maintenance&path=user/login&times=1", "/control?expire" for the tokens of all players, or
/// "/control?ahead=3600" for a clock that is an hour ahead, "/control?app=2.0" and "/control?terms=2" for what players must have,
/// "/control?closes=shop" for what is under maintenance.
void WebServer::Control(httplib::Request const& request, httplib::Response&)
{
    if (request.has_param("expire"))
        return protocol.ExpireTokens();
    if (request.has_param("ahead"))
        return ServerClock::SetAhead(std::chrono::seconds(ParseNumber<int64_t>(request.get_param_value("ahead")).value_or(0)));
    auto const number = [&](char const* name, int otherwise) { return ParseNumber<int>(request.get_param_value(name)).value_or(otherwise); };
    if (request.has_param("app"))
        return game.demands.SetOldestApp(request.get_param_value("app"));
    if (request.has_param("closes"))
        return game.demands.SetClosed(request.get_param_value("closes"));
    if (request.has_param("terms"))
    {
        game.demands.termsOfServiceVersion = number("terms", 1);
        return;
    }
    troubles.Order(FindByName<Trouble>(request.get_param_value("trouble")), request.get_param_value("path"), number("times", 1), number("before", 0));
}

void WebServer::SendFile(std::optional<std::filesystem::path> const& file, httplib::Response& response)
{
    static std::map<std::string, char const*> const types{{".html", "text/html; charset=utf-8"}, {".css", "text/css"}, {".png", "image/png"}};
    if (!file)
    {
        response.status = 404;
        return;
    }
    auto type = types.find(file->extension());
    response.set_content(ReadTextFile(*file), type == types.end() ? "application/octet-stream" : type->second);
}

}
