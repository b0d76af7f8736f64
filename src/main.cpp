#include "Game.h"
#include "devkit/LayoutWatch.h"
#include "devkit/LocalServer.h"
#include "devkit/play/PlayScript.h"
#include "devkit/play/ScreenCommands.h"
#include "devkit/screens/DeveloperScreen.h"
#include "framework/LocalPushNotification.h"
#include "framework/NetworkConnection.h"
#include "framework/application/DeepLinks.h"
#include "framework/application/EngineConsole.h"
#include "framework/settings/ProjectSettings.h"
#include "platform/Program.h"
#include "platform/content/ContentFile.h"
#include "scenes/boot/BootScene.h"
#include "scenes/home/HomeArrival.h"
#include "utility/EnginePathUtility.h"

#include <malloc.h>
#include <unistd.h>

#include <iostream>

namespace {

constexpr std::string_view help = R"(Qevarro

  ./play                                  opens the game
  ./play --screen NAME [--player KIND]    begins on this screen; KIND is New, MidWay, Far or Full
  ./play --developer                      has a store that asks for no money, sign-in pages, and a server that takes orders,
                                          as scripts, --screen and --boot-menu have; and a longer log
  ./play --boot-menu                      lets a developer choose the account or the game server first, and more
  ./play --script FILE [--shots DIR]      plays by a script, without a window
  ./play --profile DIR                    keeps everything that is stored below DIR
  ./play --size WIDTHxHEIGHT              opens a window of this size
  ./play --server URL                     plays on that game server instead of one of its own; Staging, Review and the like name
                                          those of a build
  ./play brivane1://…                     gives a link to the game that is already open
)";

struct Options
{
    ziz::devkit::PlayOptions play;
    std::string screen;
    std::string player = "Far";
    std::string server;
    std::string link;
    std::string profile;
    bool ownsProfile = false;   ///< a script's, to be deleted at its end
    glm::ivec2 size{1462, 675};
    bool wantsHelp = false;
    bool isDeveloper = false;
};

std::string AddressOf(std::string const& server)
{
    for (auto const& [build, name] : NamesOf(Extensions::BuildType()))
        if (name == server)
            return ziz::ServerUrl(build);
    return server;
}

Options ReadOptions(std::vector<std::string> const& words)
{
    Options options;
    for (size_t i = 1; i < words.size(); ++i)
    {
        auto const& word = words[i];
        auto next = [&] {
            if (++i == words.size())
                throw std::invalid_argument(word + " needs a value");
            return words[i];
        };
        if (word == "--help")
            options.wantsHelp = true;
        else if (word == "--screen")
            options.screen = next(), options.isDeveloper = true;
        else if (word == "--player")
            options.player = next();
        else if (word == "--script")
            options.play.file = next(), options.isDeveloper = true;
        else if (word == "--shots")
            options.play.shots = next();
        else if (word == "--from")
            options.play.fromLine = std::stoi(next());
        else if (word == "--profile" || word == "--own-profile")
            options.profile = next(), options.ownsProfile = word == "--own-profile";
        else if (word == "--device")
            options.play.device = next();
        else if (word.starts_with(Modules::DeepLinks::Scheme))
            options.link = word;
        else if (word == "--server")
            options.server = AddressOf(next());
        else if (word == "--boot-menu")
            ziz::BootScene::isDisplayBootMenu = options.isDeveloper = true;
        else if (word == "--developer")
            options.isDeveloper = Modules::EngineConsole::tellsRoutine = true;
        else if (word == "--size")
        {
            auto size = next();
            if (std::sscanf(size.c_str(), "%dx%d", &options.size.x, &options.size.y) != 2)
                throw std::invalid_argument("--size wants WIDTHxHEIGHT, not " + size);
        }
        else
            throw std::invalid_argument("unknown option " + word + "; --help tells them all");
    }
    return options;
}

/// A script begins with a profile of its own, which it keeps when it starts the program anew.
void MakeProfile(Options& options)
{
    if (!options.profile.empty() || options.play.file.empty())
        return;
    auto pattern = (std::filesystem::temp_directory_path() / "qevarro-XXXXXX").string();
    if (!mkdtemp(pattern.data()))
        throw std::runtime_error("no folder for the script's profile can be made in " + pattern);
    options.profile = pattern;
    options.ownsProfile = true;
}

/// A script's own profile goes when it is done, whatever the reason.
struct ProfileEnd
{
    Options const& options;
    ~ProfileEnd()
    {
        std::error_code ignored;
        if (options.ownsProfile)
            std::filesystem::remove_all(options.profile, ignored);
    }
};

/// Takes this process's place, so that the game starts as it does for a player.
[[noreturn]] void StartAnew(Options const& options, int line)
{
    std::vector<std::string> words{"qevarro", "--script", options.play.file, "--from", std::to_string(line),
                                   options.ownsProfile ? "--own-profile" : "--profile", options.profile,
                                   "--size", fmt::format("{}x{}", options.size.x, options.size.y)};
    for (auto const& [option, value] : {std::pair("--shots", options.play.shots), std::pair("--server", options.server), std::pair("--device", options.play.device)})
        if (!value.empty())
            words.insert(words.end(), {option, value});
    std::vector<char*> arguments;
    for (auto& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);
    execv("/proc/self/exe", arguments.data());
    throw std::runtime_error("the program could not be started anew");
}

/// Pictures and other large blocks go back to the system once nobody needs them, instead of lying about between smaller ones.
void ReturnLargeBlocks()
{
#ifdef __GLIBC__
    mallopt(M_MMAP_THRESHOLD, 128 << 10);
    mallopt(M_TOP_PAD, 16 << 20);  // what is left may grow and shrink without asking the system each time
#endif
}

platform::Task<> BeginOnScreen(std::string name, std::string player)
{
    ziz::presentsLoginBonuses = false;  // they would stand in the way
    co_await ziz::devkit::EnterAs(std::move(player));
    co_await ziz::devkit::OpenScreen(std::move(name));
}

int Play(Options options)
{
    using namespace Extensions::EnginePathUtility;
    if (!exists(platform::ContentPath("title")))
        throw std::runtime_error("the folder content/ is not here: ./play starts the game where it is");
    MakeProfile(options);
    ProfileEnd profileEnd{options};
    if (!options.profile.empty())
        SetStorageRoots(StorageRoots::Below(options.profile));
    if (options.play.file.empty() && Modules::DeepLinks::HandOver(options.link))
        return 0;
    auto const players = PersistentDataPath() + "/LocalServer";
    if (!options.play.device.empty())
        SetStorageRoots(StorageRoots::Below(options.profile + "/" + options.play.device));

    platform::Program program({.size = options.size, .offscreen = !options.play.file.empty()});
    int restartLine = 0;
    bool passed = true;
    {
        std::optional<ziz::devkit::LocalServer> server;
        if (options.server.empty())
            server.emplace(players, options.isDeveloper);
        else
        {
            ChooseServer(options.server);
            ziz::ProjectSettings::SetApiEntryPoint(options.server);
            if (options.server.find("//127.") != std::string::npos)  // needs no network
                Modules::NetworkConnection::SetReachabilityTest([] { return true; });
        }
        ziz::Game game;
        if (options.isDeveloper)
            ziz::devkit::RegisterDeveloperScreens();
        if (server)
            server->TellOfLostPlayers().Forget();
        if (!options.screen.empty())
            BeginOnScreen(options.screen, options.player).Forget();
        if (options.play.file.empty())
        {
            ziz::devkit::ReloadChangedLayouts().Forget();
            Modules::LocalPushNotification::TakeFromDesktop();
            program.Run();
            Modules::LocalPushNotification::LeaveToDesktop();
        }
        else
        {
            ziz::devkit::PlayScript script(program, options.play);
            passed = script.Run();
            restartLine = script.RestartLine();
            options.play.device = script.Device();
        }
    }
    if (restartLine)
        StartAnew(options, restartLine);
    if (passed && !options.play.file.empty())
        std::cout << "passed\n";
    return passed ? 0 : 1;
}

}

int main(int count, char** words)
{
    ReturnLargeBlocks();
    try
    {
        std::vector<std::string> arguments(words, words + count);
        auto options = ReadOptions(arguments);
        if (!options.wantsHelp)
            return Play(options);
        std::cout << help;
        return 0;
    }
    catch (std::exception const& error)
    {
        std::cerr << error.what() << "\n";
        return 2;
    }
}
