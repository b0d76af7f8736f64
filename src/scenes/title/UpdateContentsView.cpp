#include "scenes/title/UpdateContentsView.h"

#include "app/CanvasOrder.h"
#include "app/cover/LoadingIcon.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/DownloadSceneArgument.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/ErrorDialogManager.h"
#include "data/system/SystemModel.h"
#include "framework/store/Storage.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "ui/DownloadProgressView.h"

namespace ziz::UpdateContentsView {

namespace {

/// Smaller downloads need no question and no bar.
constexpr int64_t ConfirmationDownloadSize = 5 * 1024 * 1024;

/// Stands over the title as long as it lives.
class Progress
{
public:
    Progress()
    {
        place.Add<Canvas>().sortingOrder = CanvasOrder::Cover;
        auto& view = *LoadTemplate("title/Update", place).GetInChildren<DownloadProgressView>();
        ContentsUpdateManager::Instance().onUpdateProgress.Subscribe(view, [&](float share) { view.UpdateProgress(share); });
    }
    Progress(Progress const&) = delete;
    ~Progress() { place.Destroy(); }

private:
    SceneObject& place = SceneTree::Persistent().Add("Update");
};

ErrorDialogType ErrorOf(UpdateResultStatus status)
{
    switch (status)
    {
    case UpdateResultStatus::NetworkError: return ErrorDialogType::NetworkError;
    case UpdateResultStatus::AssetError: return ErrorDialogType::AssetError;
    case UpdateResultStatus::MasterError: return ErrorDialogType::MasterError;
    default: return ErrorDialogType::UpdateContents;
    }
}

Task<bool> DownloadHere(int64_t size)
{
    UpdateResultStatus status;
    {
        std::optional<Progress> progress;
        if (size > ConfirmationDownloadSize)
            progress.emplace();
        Modules::BlockInput block;
        status = co_await WithLoadingIcon(ContentsUpdateManager::Instance().StartUpdate());
    }
    if (status == UpdateResultStatus::Success)
        co_return true;
    co_await TellFailure(status);
    co_return false;
}

Task<> TellOfNoRoom()
{
    co_await DialogManager::OpenError<AttentionMessageType1Window>("空き容量が不足しています。\n\n端末のデータを削除してから\nもう一度お試しください。");
}

}

Task<> TellFailure(UpdateResultStatus status)
{
    co_await ErrorDialogManager::Open(ErrorOf(status));
}

Task<bool> UpdateContents()
{
    auto& manager = ContentsUpdateManager::Instance();
    bool const isKnown = co_await WithLoadingIcon(manager.BuildRequireUpdateContents());
    if (!isKnown)
    {
        co_await TellFailure();
        co_return false;
    }

    auto const size = manager.CalcRequireUpdateFileSize();
    bool const hasRoom = size == 0 || Storage::CheckFreeSpace(size);
    if (size > ConfirmationDownloadSize || !hasRoom)
    {
        auto const answer = co_await DialogManager::Open<DataUpdateMsgWindow>("", size);
        if (answer != WindowResult::Ok)
        {
            SystemModel::ForceTransitionToTitle();
            co_return false;
        }
    }
    if (!hasRoom)
    {
        co_await TellOfNoRoom();
        co_return false;
    }
    if (size <= LargeDownloadSize)
        co_return co_await DownloadHere(size);
    SceneManager::Open<DownloadSceneArgument>();
    co_return false;
}

}
