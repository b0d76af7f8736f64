#include "app/start/InitializeObject.h"

#include "api/ApiManager.h"
#include "app/Announcements.h"
#include "app/MissionBanners.h"
#include "app/NewDays.h"
#include "app/backkey/BackKeyManager.h"
#include "app/cover/FadeManager.h"
#include "app/cover/LetterBox.h"
#include "app/cover/LoadingScreen.h"
#include "app/scene/SceneManager.h"
#include "app/sound/Sound.h"
#include "app/touch/TouchEffects.h"
#include "app/window/ApiDialogs.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/ErrorDialogManager.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/Reminders.h"
#include "data/system/SystemModel.h"
#include "data/tracking/AttributionManager.h"
#include "data/tracking/EngagementManager.h"
#include "framework/CrashReportManager.h"
#include "framework/KeyFileManager.h"
#include "framework/LocalPushNotification.h"
#include "framework/MediaKey.h"
#include "framework/NetworkConnection.h"
#include "framework/application/ApplicationEvents.h"
#include "framework/application/ApplicationLogHandler.h"
#include "framework/application/DeepLinks.h"
#include "framework/application/EngineConsole.h"
#include "framework/assets/ExternalResources.h"
#include "framework/settings/ProjectSettings.h"
#include "framework/store/FileCacheManager.h"
#include "framework/store/LocalDataFile.h"
#include "master/MasterManager.h"
#include "platform/Program.h"
#include "platform/ui/UiInput.h"
#include "utility/Scenes.h"
#include "utility/Stopwatch.h"

namespace ziz {

namespace {

void LimitFrameRate()
{
    constexpr int framesPerSecond = 30;
    Program::SetFrameRate(framesPerSecond);
}

/// Whoever holds a BlockInput keeps the player's hands off.
void ConnectInput()
{
    auto& blocks = Modules::BlockInputManager::Instance();
    blocks.onUpdateStatus.Subscribe(blocks, [&blocks](bool isBlocked) {
        UiInput::Get().SetEnabled(!isBlocked || blocks.blockType != Modules::InputBlockType::EventSystem);
    });
}

/// A damaged key is told here, before anything needs it.
void LoadKeyFile()
{
    for (auto const& [type, name] : NamesOf(KeyType()))
        KeyFileManager::Get(type);
}

void SetMediaKey() { Modules::MediaKey::Set(ProjectSettings::Instance().GetMediaCryptoKey()); }

void ReportError(Modules::LogInfo const& line) { CrashReportManager::Notify(std::runtime_error(line.condition)); }

/// The same error in every frame makes one report.
bool IsNews(Modules::CrashReport::Report const& report)
{
    static std::string last;
    return std::exchange(last, report.text) != report.text;
}

/// The game does without if it must.
void StartCrashReports()
{
    try
    {
        CrashReportManager::Initialize();
        CrashReportManager::SetFilter(&IsNews);
        CrashReportManager::AddGlobalMetadata(Section::App, "Version", Version::Instance().ApplicationVersion());
        auto& log = Modules::ApplicationLogHandler::Instance();
        log.onReceivedThreadedError.Subscribe(log, &ReportError);
        log.onReceivedThreadedException.Subscribe(log, &ReportError);
    }
    catch (std::exception const& error)
    {
        LogWarning("There will be no crash reports: {}", error.what());
    }
}

void ShowMasterErrors()
{
    auto& masters = Master::MasterManager::Instance();
    masters.onError.Subscribe(masters, [](std::string const&) { ErrorDialogManager::Open(ErrorDialogType::MasterError).Forget(); });
}

/// On the way into the game an update tells what failed itself.
void ShowAssetErrors()
{
    auto& content = ExternalResources::Instance();
    content.onError.Subscribe(content, [](std::string const&) {
        if (SystemModel::Instance().isMasterLoaded)
            ErrorDialogManager::Open(ErrorDialogType::AssetError).Forget();
    });
}

/// Each few of them would wait for it as long again. An update hears of it first, and tells the player why it ends.
void EndDownloadsWithoutNetwork()
{
    Modules::NetworkConnection::OnNotReachable().Subscribe(ExternalResources::Instance(), [] {
        Scheduler::Get().Post([] { ExternalResources::Instance().ClearDownloadQueue(); });
    });
}

/// A battle can't wait for an answer.
bool MayAsk()
{
    auto const& scenes = SceneManager::Instance();
    auto const* battle = scenes.GetSceneInstance(Scenes::Battle);
    return !scenes.IsTransition() && !(battle && battle->IsEnable());
}

Task<> TellFullDisk()
{
    co_await Until(&MayAsk);
    co_await DialogManager::OpenError<AttentionMessageType1Window>("端末に保存できません。\n\n空き容量が足りているか、\nお確かめください。");
}

void ShowFullDisk()
{
    auto& windows = DialogManager::Instance();
    Modules::LocalDataFile::OnRefused().Subscribe(windows, [] { TellFullDisk().Forget(); });
}

void ConnectToServer()
{
    SystemModel::Instance().SetApiUrl(ProjectSettings::Instance().url);
    ApiManager::CreateInstance(std::make_unique<ApiDialogs>());
}

/// The services that measure the game hear of it from the start.
void StartTracking()
{
    Tracking::AttributionManager::CreateInstance();
    auto& engagement = Tracking::EngagementManager::CreateInstance();
    ApiManager::Instance().onFulfilled.Subscribe(engagement, [](std::string const& path) { Tracking::EngagementManager::Instance().Fulfilled(path); });
}

/// What was due before the player came is no news to him any more.
Task<> ShowReminders()
{
    constexpr double interval = 5;
    Modules::LocalPushNotification::TakeDue();
    while (true)
    {
        co_await RealSeconds(interval);
        for (auto const& reminder : Modules::LocalPushNotification::TakeDue())
        {
            Announcements::Instance().Say(reminder.message);
            if (Modules::ApplicationEventHandler::Instance().IsSuspended())
                Modules::LocalPushNotification::ShowOutside(reminder).Forget();
        }
    }
}

void StartReminders()
{
    ShowReminders().Forget();
    auto& changes = PlayerChanges::Instance();
    changes.onChanged.Subscribe(changes, [](PlayerParts) { PlanReminders(); });
}

/// A step that needs no time.
template <void (*run)()>
Task<> AtOnce()
{
    run();
    return {};
}

template <class... T>
Task<> Create()
{
    (T::CreateInstance(), ...);
    return {};
}

constexpr StartStep steps[] = {
    {"FrameRate", &AtOnce<LimitFrameRate>},
    {"Input", &AtOnce<ConnectInput>},
    {"ApplicationEventHandler", &Create<Modules::ApplicationEventHandler>},
    {"DeepLinks", &Create<Modules::DeepLinks>},
    {"LetterBox", &Create<LetterBox>},
    {"TouchEffects", &Create<TouchEffects>},
    {"KeyFile", &AtOnce<LoadKeyFile>},
    {"CrashReport", &AtOnce<StartCrashReports>},
    {"MediaKit", &AtOnce<SetMediaKey>},
    {"LoadingIcon", &Create<LoadingIconManager>},
    {"LoadingScreen", &Create<LoadingScreen>},
    {"MasterManager", &AtOnce<ShowMasterErrors>},
    {"SoundManagement", &AtOnce<Sound::Initialize>},
    {"FileCacheManager", &AtOnce<FileCacheManager::CleanExpiredFiles>},
    {"ApiManager", &AtOnce<ConnectToServer>},
    {"Tracking", &AtOnce<StartTracking>},
    {"FadeManager", &Create<FadeManager>},
    {"DialogManager", &Create<DialogManager>},
    {"LocalData", &AtOnce<ShowFullDisk>},
    {"BackKeyManager", &Create<BackKeyManager>},
    {"LocalPushNotification", &AtOnce<StartReminders>},
    {"Announcements", &Create<Announcements, MissionBanners, NewDays>},
    {"ExternalResources", &AtOnce<ShowAssetErrors>},
    {"NetworkConnection", &AtOnce<EndDownloadsWithoutNetwork>}};

}

bool InitializeObject::Initialized() const
{
    return done == std::size(steps);
}

Task<> InitializeObject::Initialize()
{
    if (Initialized())
        co_return;
    StopwatchScope const all([](double time) { Modules::EngineConsole::Event("Initialize", "{:.2f}ms", time); });
    for (; done < std::size(steps); ++done)
    {
        auto const& step = steps[done];
        StopwatchScope const one([&step](double time) { Modules::EngineConsole::Event("Initialize", "{}: {:.2f}ms", step.name, time); });
        co_await step.run();
    }
}

}
