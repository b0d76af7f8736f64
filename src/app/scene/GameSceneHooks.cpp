#include "app/scene/GameSceneHooks.h"

#include "app/cover/LetterBox.h"
#include "app/cover/LoadingScreen.h"
#include "app/motion/Motion.h"
#include "app/scene/ResolutionManager.h"
#include "app/scene/SceneArgument.h"
#include "app/scene/SceneManager.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/local/UserConfigData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "data/tracking/EngagementManager.h"
#include "framework/CrashReportManager.h"
#include "framework/assets/ExternalResources.h"
#include "framework/device/NativePlugin.h"
#include "framework/store/LocalDataModel.h"

namespace ziz {

/// Before the login, nobody has chosen anything.
static void ApplyResolution(SceneArgument const* argument)
{
    auto& resolution = ResolutionManager::Instance();
    if (resolution.DPIMode == 1)
        resolution.ChangeResolution(false, true, false);
    else if (argument && RuntimeData::Instance())
        resolution.ChangeResolution(!argument->changeResolution, false, LocalDataModel::Get<LocalData::UserConfigData>()->graphicsMode > 0);
}

/// Windows belong to the screen above which they were opened.
Task<> GameSceneHooks::TransitionStart(Modules::Scene::Argument given, bool isSceneBack)
{
    if (DialogManager::Exists())
        DialogManager::Instance().ForceCloseAllWindows();
    if (!LoadingScreen::Exists())
        co_return;
    target = given;
    auto const* argument = dynamic_cast<SceneArgument const*>(given.get());
    co_await LoadingScreen::Instance().FadeOut();
    ApplyResolution(argument);
    co_await LoadingScreen::Instance().ShowTips(argument, isSceneBack);
    if (argument)
        LetterBox::Instance().Show(argument->displayLetterBox);
}

static void MoveIn(bool isSceneBack)
{
    for (auto const& instance : SceneManager::Instance().LoadedScenesInstances())
        if (instance->IsEnable())
            for (auto const& root : instance->Tree()->Roots())
                Motion::EnterScreen(*root, isSceneBack);
}

/// As soon as the cover lets some of the new screen through.
static Task<> StartMusic(int masterId)
{
    constexpr float covered = 0.7f;
    co_await Until([] { return LoadingScreen::Instance().FadeGraphicAlpha() < covered; });
    Sound::Bgm(masterId);
}

Task<> GameSceneHooks::TransitionFinish(Modules::Scene::Argument given, bool isSceneBack)
{
    if (!LoadingScreen::Exists())
        co_return;
    Sound::TakeVolumes();
    auto const shown = given ? given : target;  // none comes when a page closes and the screen below it is back
    if (auto const* argument = dynamic_cast<SceneArgument const*>(shown.get()); argument && argument->bgmMasterId)
        StartMusic(*argument->bgmMasterId).Forget();
    co_await ExternalResources::UntilShown();
    MoveIn(isSceneBack);
    co_await LoadingScreen::Instance().FadeIn();
}

/// For reports of what goes wrong later.
void GameSceneHooks::SceneChanged(Scenes shown)
{
    if (shown == Scenes::Title && std::exchange(wasOnTitle, true))
        SystemModel::Instance().onReturnToTitle.Send();

    Tracking::EngagementManager::Instance().Shown(shown);

    auto const name = ToString(shown);
    CrashReportManager::AddGlobalMetadata(Section::App, "Screen", name);
    MemoryChecker memory;
    memory.CheckMemorySize();
    auto const megabytes = [](auto size) { return fmt::format("{}MB", size); };
    CrashReportManager::Breadcrumb("Scene Changed", {{"Screen", std::string(name)},
                                                     {"Used", megabytes(memory.Used)},
                                                     {"Reserved", megabytes(memory.Unused)},
                                                     {"TotalReserved", megabytes(memory.Total)},
                                                     {"Device Memory", megabytes(NativePlugin::GetSystemMemorySizeMB())},
                                                     {"Free Memory", megabytes(memory.GetFreeMemory())},
                                                     {"Limit Memory", megabytes(memory.GetLimitMemorySize())},
                                                     {"Device Used Memory", megabytes(memory.GetDeviceUsedMemory())}});
}

void GameSceneHooks::SceneMissing(Scenes)
{
    DialogManager::Open<AttentionMessageType1Window>("この画面は準備中です。\nもうしばらくお待ちください。").Forget();
}

}
