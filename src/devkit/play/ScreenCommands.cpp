#include "devkit/play/ScreenCommands.h"

#include "api/ApiManager.h"
#include "app/scene/PlayStory.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/window/DialogManager.h"
#include "data/local/CurrentUserData.h"
#include "data/local/UserHelpData.h"
#include "data/local/UserIdData.h"
#include "data/local/UserIngameData.h"
#include "data/system/TutorialManager.h"
#include "devkit/play/PlayCommands.h"
#include "framework/settings/Config.h"
#include "framework/store/LocalDataModel.h"
#include "master/text/Help.h"
#include "platform/Browser.h"
#include "scenes/boot_information/BootInformationScene.h"
#include "scenes/home/HomeArrival.h"
#include "scenes/title/TitleLogin.h"
#include "utility/ChildProcess.h"
#include "utility/EnginePathUtility.h"
#include "utility/Hash.h"

namespace ziz::devkit {

Task<> UntilShown(Scenes scene)
{
    constexpr double patience = 30;
    auto& scenes = SceneManager::Instance();
    auto const isShown = [&] { return scenes.Current() && scenes.Current()->Identifier() == scene && !scenes.IsTransition(); };
    if (bool const hasCome = co_await Comes(isShown, patience); !hasCome)
        throw std::runtime_error(fmt::format("the screen {} did not come", ToString(scene)));
}

static Task<> RunWhenCalm(PlayScript::Command command, PlayScript& script, PlayScript::Words words)
{
    co_await Until([] { return !SceneManager::Instance().IsTransition(); });
    co_await command(script, words);
}

PlayScript::Command Opens(PlayScript::Command command)
{
    return [command = std::move(command)](PlayScript& script, PlayScript::Words const& words) { return RunWhenCalm(command, script, words); };
}

namespace {

/// The device's account from now on.
Task<> JoinAs(std::string player, int tutorialStep = TutorialStep::End)
{
    auto& api = ApiManager::Instance();
    api.LoadAuthInfo();
    USER_ADD_REQ request{.playerName = player, .password = ToHex(RandomBytes(16)), .tutorialStep = tutorialStep};
    auto added = co_await api.Post<USER_ADD_RES>("sample/add", request, NoSession);
    if (!added)
        throw std::runtime_error(fmt::format("the game server makes no player \"{}\"", player));

    auto account = LocalDataModel::Get<LocalData::UserIdData>();
    account->userId = added->playerId;
    account->password = request.password;
    account->Save();
    auto user = LocalDataModel::Get<LocalData::CurrentUserData>();
    user->termsConfirm = true;
    user->Save();
}

/// So that none comes by itself.
void ReadHelp()
{
    std::map<int, int> pages;
    for (auto const* page : Master::HelpMaster::GetAllRecords())
        ++pages[page->helpId];
    auto const read = LocalDataModel::Get<LocalData::UserHelpData>();
    for (auto const& [helpId, count] : pages)
        read->SetReadInfo(helpId, count);
}

std::optional<Scenes> FindScreen(std::string_view name)
{
    for (auto const& [scene, whole] : NamesOf(Scenes()))
        if (whole == name || whole.substr(whole.find('_') + 1) == name)
            return scene;
    return std::nullopt;
}

}

Task<> EnterAs(std::string player, bool knowsHelp)
{
    co_await UntilShown(Scenes::Title);
    co_await JoinAs(std::move(player));
    bool isLoggedIn = co_await LogInFromTitle();
    if (!isLoggedIn)
        throw std::runtime_error("the player could not log in");
    if (knowsHelp)
        ReadHelp();
    LocalDataModel::Get<LocalData::UserIngameData>()->SendOut(1, 0);  // he has gone out before
    SceneManager::Open<HomeSceneArgument>();
    co_await UntilShown(Scenes::Home);
}

Task<> OpenScreen(std::string name)
{
    auto scene = FindScreen(name);
    if (!scene || !Modules::Scene::IsRegistered(*scene))
        throw std::runtime_error(fmt::format("there is no screen \"{}\"", name));
    auto& scenes = SceneManager::Instance();
    if (scenes.Current()->Identifier() == *scene)
        co_return;
    auto loaded = co_await scenes.Loader().Load(*scene);
    scenes.Transition(loaded->Scene()->CreateArgument(), true);
    co_await UntilShown(*scene);
}

namespace {

/// Also above another one.
bool IsSeen(Scenes scene)
{
    auto const* instance = SceneManager::Instance().GetSceneInstance(scene);
    return instance && instance->IsEnable() && !SceneManager::Instance().IsTransition();
}

bool IsAtHome()
{
    auto const& scenes = SceneManager::Instance();
    return scenes.Current()->Identifier() == Scenes::Home && !scenes.IsTransition() && !DialogManager::Instance().DialogExists();
}

/// What was touched at home opens this screen, or says that nobody has built it yet. Then back home.
Task<> LeadTo(PlayScript& script, std::string name)
{
    constexpr double patience = 15, untilBack = 3;
    auto const scene = FindScreen(name);
    if (!scene)
        throw PlayScript::Failure(fmt::format("there is no screen \"{}\"", name));
    bool const isBuilt = Modules::Scene::IsRegistered(*scene);
    bool const hasCome = co_await Comes([&] { return isBuilt ? IsSeen(*scene) : DialogManager::Instance().DialogExists(); }, patience);
    if (!hasCome)
        throw PlayScript::Failure(fmt::format("neither {} has come nor a word that there is none", name));

    PlayScript::Words const back{"back"};
    bool isBack = false;
    for (int tries = 0; tries < 5 && !isBack; ++tries)
    {
        co_await RunPlayCommand(script, back);
        isBack = co_await Comes([&] { return IsAtHome() && !IsSeen(*scene); }, untilBack);
    }
    if (!isBack)
        throw PlayScript::Failure(fmt::format("the back key doesn't lead home from {}", name));
}

Task<> OpenStory(std::string label)
{
    AdventureSceneArgument argument;
    argument.fromScene = SceneManager::Instance().Current()->Identifier();
    argument.advInputData.emplace().scenarioLabel = std::move(label);
    PlayStory(std::move(argument)).Forget();
    co_return;
}

/// The addresses that the game has opened in the browser.
std::vector<std::string> pages;

Task<> WaitForPage(std::string wanted)
{
    constexpr double patience = 10;
    auto const isOpen = [&] { return std::ranges::any_of(pages, [&](auto const& page) { return page.find(wanted) != page.npos; }); };
    if (bool const hasCome = co_await Comes(isOpen, patience); !hasCome)
        throw PlayScript::Failure(fmt::format("no page with \"{}\" was opened; there were: {}", wanted, fmt::join(pages, ", ")));
    pages.clear();
}

}

/// As the system does, whoever asked it to.
static Task<> OpenLink(std::string link)
{
    auto const profile = std::filesystem::path(EnginePathUtility::PersistentDataPath()).parent_path().string();
    ChildProcess second("/proc/self/exe", {"--profile", profile, link}, {});
    co_await Until([&] { return second.ExitCode().has_value(); });
    if (second.ExitCode() != 0)
        throw PlayScript::Failure("the link was given to nobody");
}

/// The environment outlives a new start.
static constexpr char const* areLessonsWanted = "QEVARRO_LESSONS";

/// Without a step, whoever begins from now on is taught.
static Task<> BeginLessons(PlayScript& script, int step)
{
    setenv(areLessonsWanted, "1", true);
    Config::TutorialSkip = false;
    if (step == 0)
        co_return;
    co_await UntilShown(Scenes::Title);
    co_await JoinAs("New", step);
    PlayScript::Words const begin{"tap", "TOUCH SCREEN"};
    co_await RunPlayCommand(script, begin);
}

static PlayScript::Family const family([] {
    Config::TutorialSkip = !std::getenv(areLessonsWanted);
    PlayScript::AddCommand("lesson", [](PlayScript& script, PlayScript::Words const& words) {
        return BeginLessons(script, NumberAt(words, 1, 0));
    });
    PlayScript::AddCommand("link", [](PlayScript&, PlayScript::Words const& words) { return OpenLink(WordOr(words, 1, "")); });
    PlayScript::AddCommand("home", [](PlayScript&, PlayScript::Words const& words) {
        return EnterAs(WordOr(words, 1, "New"), words.back() != "help");
    });
    PlayScript::AddCommand("screen", Opens([](PlayScript&, PlayScript::Words const& words) { return OpenScreen(WordOr(words, 1, "")); }));
    PlayScript::AddCommand("leads", [](PlayScript& script, PlayScript::Words const& words) { return LeadTo(script, WordOr(words, 1, "")); });
    PlayScript::AddCommand("adverts", [](PlayScript&, PlayScript::Words const&) -> Task<> {
        BootInformationScene::isWanted = true;
        return {};
    });
    PlayScript::AddCommand("bonuses", [](PlayScript&, PlayScript::Words const&) -> Task<> {
        presentsLoginBonuses = true;
        return {};
    });
    presentsLoginBonuses = false;
    BootInformationScene::isWanted = false;
    PlayScript::AddCommand("browser", [](PlayScript&, PlayScript::Words const& words) { return WaitForPage(WordOr(words, 1, "")); });
    showInBrowser = [](std::string const& address) { pages.push_back(address); };
    PlayScript::AddCommand("story", Opens([](PlayScript&, PlayScript::Words const& words) { return OpenStory(WordOr(words, 1, "")); }));
});

}
