// The game server: qevarro-server --port N --data DIR [--content DIR] [--assets DIR]
#include "server/Neighbours.h"
#include "server/WebServer.h"
#include "utility/CommandLine.h"
#include "utility/Descriptor.h"
#include "utility/EnginePathUtility.h"

#include <csignal>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/prctl.h>
#include <sys/stat.h>
#include <thread>

namespace {

using namespace server;

constexpr auto use = R"(Use: qevarro-server --port N --data DIR [--content DIR] [--assets DIR] [--child ID] [--misbehave]
  --port       0 takes a free one; the line "listening on PORT" tells when the server is ready
  --data       where the players are stored; "in use" tells that another server has them, "damaged" that nobody can read them
  --content    the files that devices download, as masterbuild makes them
  --assets     the packaged folder with the keys that the game has too; by default beside this program
  --child ID   end with this process, which started the server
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

/// Two servers with the same players would undo each other's changes. One that ends is waited for. Open for as long as the program runs.
std::optional<Descriptor> LockPlayers(std::filesystem::path const& folder)
{
    constexpr std::chrono::milliseconds patience(3000), pause(20);
    create_directories(folder);
    Descriptor lock(open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR));
    if (lock < 0)
        throw std::system_error(errno, std::generic_category(), folder.string());
    for (auto const end = std::chrono::steady_clock::now() + patience; std::chrono::steady_clock::now() < end; std::this_thread::sleep_for(pause))
        if (flock(lock, LOCK_EX | LOCK_NB) == 0)
            return lock;
    return std::nullopt;
}

/// Without a parent nobody would ever end this program.
void EndWithParent(int parent)
{
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (getppid() != parent)
        std::exit(0);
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
        EndWithParent(CommandLineUtility::Get("--child", 0));
    if (auto assets = Get("--assets"); !assets.empty())
    {
        auto roots = EnginePathUtility::StorageRoots::ForUser();
        roots.assets = assets;
        EnginePathUtility::SetStorageRoots(roots);
    }
    auto const lock = LockPlayers(Get("--data"));
    if (!lock)
    {
        fmt::print("in use\n");
        return 3;
    }
    Serve(ending);
}
catch (server::DamagedDatabase const& error)
{
    fmt::print("damaged\n");
    fmt::print(stderr, "qevarro-server: {}\n", error.what());
    return 4;
}
catch (std::exception const& error)
{
    fmt::print(stderr, "qevarro-server: {}\n", error.what());
    return 1;
}
