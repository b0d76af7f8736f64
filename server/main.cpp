// The game server: qevarro-server --port N --data DIR [--content DIR] [--assets DIR]
#include "server/Neighbours.h"
#include "server/WebServer.h"
#include "utility/CommandLine.h"
#include "utility/EnginePathUtility.h"

#include <csignal>
#include <sys/prctl.h>
#include <sys/stat.h>
#include <thread>

namespace {

using namespace server;

constexpr auto use = R"(Use: qevarro-server --port N --data DIR [--content DIR] [--assets DIR] [--child] [--misbehave]
  --port       0 takes a free one; the line "listening on PORT" tells when the server is ready
  --data       where the players are stored
  --content    the files that devices download, as masterbuild makes them
  --assets     the packaged folder with the keys that the game has too; by default beside this program
  --child      end with the program that started this one
  --misbehave  for developers: allow /control to order wrong answers, sample/add to make players who are far advanced and
               debug/… to fill accounts, and stand in for the phone's store and for the services that players sign in with
If QEVARRO_BASIC_AUTH is set to "name:password", every request must bring these.
)";

bool Has(std::string_view option)
{
    return std::ranges::count(CommandLineUtility::Arguments(), option) > 0;
}

std::string Get(std::string_view option)
{
    return CommandLineUtility::Get<std::string>(option);
}

/// Answers until someone ends the program.
void Serve(sigset_t const& ending)
{
    Game game(Get("--data"), Get("--content"));
    game.mayMisbehave = Has("--misbehave");
    auto const* basicAuth = std::getenv("QEVARRO_BASIC_AUTH");
    SettleNeighbours(game);
    WebServer web(game, {.mayMisbehave = Has("--misbehave"), .basicAuth = basicAuth ? basicAuth : ""});
    fmt::print("listening on {}\n", web.Bind(CommandLineUtility::Get("--port", 0)));
    std::fflush(stdout);

    std::jthread answering([&] { web.Run(); });
    int signal = 0;
    sigwait(&ending, &signal);
    web.Stop();
}

}

int main()
try
{
    if (Get("--data").empty())
    {
        fmt::print(stderr, use);
        return 2;
    }
    sigset_t ending;
    sigemptyset(&ending);
    sigaddset(&ending, SIGTERM);
    sigaddset(&ending, SIGINT);
    pthread_sigmask(SIG_BLOCK, &ending, nullptr);
    if (Has("--child"))
        prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (auto assets = Get("--assets"); !assets.empty())
    {
        auto roots = EnginePathUtility::StorageRoots::ForUser();
        roots.assets = assets;
        EnginePathUtility::SetStorageRoots(roots);
    }
    Serve(ending);
}
catch (std::exception const& error)
{
    fmt::print(stderr, "qevarro-server: {}\n", error.what());
    return 1;
}
