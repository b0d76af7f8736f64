#include "app/window/ApiDialogs.h"

#include "app/scene/SceneManager.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/ErrorDialogManager.h"
#include "data/system/SystemModel.h"
#include "utility/Scenes.h"

namespace ziz {

namespace {

/// While one of these is loaded, new content has to wait.
constexpr Scenes busyScenes[] = {
    Scenes::Boot, Scenes::BootInformation, Scenes::Title, Scenes::Battle, Scenes::Gacha_GachaDirection, Scenes::Gacha_GachaResult,
    Scenes::Adventure, Scenes::BattleResult_ActionPartResult, Scenes::BattleResult_ActionPartResult_Item,
    Scenes::BattleResult_ActionPartResult_Pirot, Scenes::BattleResult_DamageReport};

/// Whoever waits for the server may hold the player back, who must be able to answer.
template <class Window>
Task<WindowResult> OpenError(auto... input)
{
    Modules::BlockInputManager::Instance().ForceUnlock();
    return DialogManager::OpenError<Window>(std::move(input)...);
}

Task<bool> AskOnce()
{
    auto answer = co_await OpenError<NetworkErrorReconnectWindow>();
    switch (answer)
    {
    case WindowResult::Retry: co_return true;
    case WindowResult::Gacha: SystemModel::ForceTransitionToGacha(); break;
    case WindowResult::Pilot: SystemModel::ForceTransitionToPilotList(); break;
    default: SystemModel::ForceTransitionToTitle(); break;
    }
    co_return false;
}

Task<> TellAndRestart(std::string text)
{
    co_await OpenError<ConfirmWindowOk>(std::move(text), "お知らせ");
    SystemModel::ForceTransitionToTitle();
}

Task<> TellMaintenance(std::string text)
{
    Log("Maintenance: {}", text);
    co_await OpenError<MaintenanceWindow>(std::move(text));
    SystemModel::ForceTransitionToTitle();
}

bool IsNew(std::string const& told, std::string const& known)
{
    return !told.empty() && !known.empty() && told != known;
}

/// Who is being taken to the title has been told why. What the screens that he leaves still ask for is no news to him.
bool IsLeaving() { return SceneManager::Instance().TransitionTarget() == Scenes::Title; }

}

Task<bool> ApiDialogs::AskReconnect()
{
    if (IsLeaving())
        co_return false;
    if (reconnect.IsDone())
        reconnect = AskOnce();
    auto const asked = reconnect;
    co_return co_await asked;
}

Task<> ApiDialogs::ShowErrorCode(std::string shownCode)
{
    if (!IsLeaving())
        co_await ErrorDialogManager::Open(ErrorDialogType::NetworkError, std::move(shownCode));
}

Task<> ApiDialogs::ShowMaintenance(std::string message)
{
    if (restart.IsDone() && !IsLeaving())
        restart = TellMaintenance(std::move(message));
    return restart;
}

bool ApiDialogs::CheckContentsUpdate(CommonResponse const& response)
{
    if (!restart.IsDone() || IsLeaving())
        return false;
    auto& scenes = SceneManager::Instance();
    if (std::ranges::any_of(busyScenes, [&](Scenes scene) { return scenes.IsSceneLoaded(scene); }))
        return true;

    auto const& known = SystemModel::Instance();
    if (!IsNew(response.masterHash, known.masterVersion) && !IsNew(response.assetHash, known.assetVersion))
        return true;
    restart = TellAndRestart("データが更新されました。\n再起動します。");
    return false;
}

}
