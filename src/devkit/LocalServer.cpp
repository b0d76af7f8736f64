#include "devkit/LocalServer.h"

#include "api/ApiManager.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/system/ServerClock.h"
#include "devkit/play/PlayCommands.h"
#include "devkit/play/ScreenCommands.h"
#include "framework/NetworkConnection.h"
#include "framework/assets/ExternalResources.h"
#include "framework/settings/ProjectSettings.h"
#include "platform/Frame.h"
#include "platform/Http.h"
#include "scenes/title/UpdateContentsView.h"
#include "utility/EnginePathUtility.h"
#include "utility/Numbers.h"

namespace ziz::devkit {

namespace {

/// Beside the folder of this program.
std::string BuiltContent()
{
    auto content = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "content";
    if (!exists(content / "list.json"))
        throw std::runtime_error(fmt::format("{} is missing: ./play makes it", (content / "list.json").string()));
    return content;
}

}

LocalServer::LocalServer(std::string players, bool isForDevelopers) : folder(std::move(players)), isForDevelopers(isForDevelopers)
{
    try
    {
        Start();
    }
    catch (GameServerProcess::Damaged const& error)
    {
        LogWarning("{}: its players are set aside", error.what());
        std::filesystem::rename(folder, fmt::format("{}.damaged-{}", folder, DateTime::Now().ToUnix().count()));
        hasLostPlayers = true;
        Start();
    }
    ProjectSettings::SetApiEntryPoint(server->ApiUrl());
    Modules::NetworkConnection::SetReachabilityTest([] { return true; });
    ExternalResources::Instance().UsePackedFolder(BuiltContent() + "/assets");
    eachFrame = GetFrame().onUpdate.Subscribe([this] { KeepRunning(); });
    AddCommands();
}

void LocalServer::KeepRunning()
try
{
    constexpr std::chrono::seconds pause(5);
    auto const now = std::chrono::steady_clock::now();
    if (!server->IsLost() || now < nextStart)
        return;
    nextStart = now + pause;
    LogWarning("The game server has ended and is started again");
    server->Start();
}
catch (std::runtime_error const& error)
{
    LogWarning("{}", error.what());
}

Task<> LocalServer::TellOfLostPlayers()
{
    if (!hasLostPlayers)
        co_return;
    co_await UntilShown(Scenes::Title);
    auto& api = ApiManager::Instance();
    api.LoadAuthInfo();
    api.UserLogout();
    co_await DialogManager::OpenError<ConfirmWindowOk>("ゲームサーバーの記録が壊れていたため、\n新しいプレイヤーで始めます。", "お知らせ");
}

void LocalServer::Start()
{
    server.emplace(GameServerProcess::Options{.data = folder, .content = BuiltContent(), .mayMisbehave = isForDevelopers});
}

Task<> LocalServer::Order(std::string order)
{
    HttpRequest const request{.url = fmt::format("{}/control?{}", server->Url(), order), .method = "POST"};
    auto const reply = co_await SendHttp(request);
    if (!reply.IsSuccess())
        throw PlayScript::Failure("the server can't be told: " + reply.error);
}

Task<> LocalServer::SetAhead(std::chrono::seconds time)
{
    ServerClock::SetAhead(time);  // as the next answer will tell
    co_await Order(fmt::format("ahead={}", time.count()));
    ServerClock::SetAhead(time);  // one that was on its way may have told otherwise
}

void LocalServer::AddCommands()
{
    PlayScript::AddCommand("server", [this](PlayScript&, PlayScript::Words const& words) -> Task<> {
        auto const order = WordOr(words, 1, "");
        if (order == "start")
            server->Start();
        else if (order == "stop")
            server->Stop();
        else if (order == "kill")
            server->Kill();
        else if (order == "trouble" && words.size() >= 4 && words.size() <= 6)
            return Order(fmt::format("trouble={}&path={}&times={}&before={}", words[2], words[3], WordOr(words, 4, "1"), WordOr(words, 5, "0")));
        else if (order == "ahead" && words.size() == 3)
            return SetAhead(std::chrono::seconds(ParseNumber<int64_t>(words[2]).value_or(0)));
        else if (order == "date" && words.size() == 3)
            return SetAhead(floor<std::chrono::seconds>(ParseDate(words[2]).value() - DateTime::Now()));
        else if (order == "wants" && words.size() == 4)
            return Order(fmt::format("{}={}", words[2], words[3]));
        else if (order == "closes" && words.size() == 3)
            return Order("closes=" + words[2]);
        else
            throw PlayScript::Failure("a server can be told to start, to stop, to have trouble with a path, to be ahead of time or at a date, to want a newer "
                                      "app or newer terms, to close a part of the game, or be killed by \"kill\"");
        return {};
    });
    PlayScript::AddCommand("download", [](PlayScript&, PlayScript::Words const& words) -> Task<> {
        ExternalResources::Instance().SetInstallDirectory(EnginePathUtility::PersistentDataPath());
        if (WordOr(words, 1, "") == "large")
            UpdateContentsView::LargeDownloadSize = 0;
        return {};
    });
}

}
