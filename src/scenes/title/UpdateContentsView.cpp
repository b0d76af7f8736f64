#include "scenes/title/UpdateContentsView.h"

#include "app/CanvasOrder.h"
#include "app/cover/LoadingIcon.h"
#include "app/start/ContentsUpdateManager.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/ErrorDialogManager.h"
#include "framework/application/BlockInput.h"
#include "framework/store/Storage.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "scenes/title/DownloadShow.h"

namespace ziz {

CONTENT_COMPONENT(UpdateContentsView)

/// Smaller downloads need no question and no bar.
constexpr int64_t LargeDownload = 5 * 1024 * 1024;

Task<bool> UpdateContentsView::UpdateContents()
{
    auto& manager = ContentsUpdateManager::Instance();
    bool isKnown = co_await manager.BuildRequireUpdateContents();
    if (!isKnown)
    {
        co_await ErrorDialogManager::Open(ErrorDialogType::UpdateContents);
        co_return false;
    }

    auto size = manager.CalcRequireUpdateFileSize();
    bool hasRoom = size == 0 || Storage::CheckFreeSpace(size);
    if (size > LargeDownload || !hasRoom)
    {
        auto answer = co_await DialogManager::Open<DataUpdateMsgWindow>("", size);
        if (answer != WindowResult::Ok)
            co_return false;
    }
    if (!hasRoom)
    {
        co_await DialogManager::Open<AttentionMessageType1Window>("空き容量が不足しています。\n\n端末のデータを削除してから\nもう一度お試しください。");
        co_return false;
    }
    co_return co_await Download();
}

Task<bool> UpdateContentsView::Download()
{
    auto& manager = ContentsUpdateManager::Instance();
    auto& place = SceneTree::Persistent().Add("Download");
    struct End { SceneObject& place; ~End() { place.Destroy(); } } end{place};
    place.Add<Canvas>().sortingOrder = CanvasOrder::Cover;
    auto const size = manager.CalcRequireUpdateFileSize();
    if (size > mostWithoutShow)
        LoadTemplate<DownloadShow>("title/DownloadShow", place).Run().Forget();
    else if (size > LargeDownload)
        LoadTemplate<UpdateContentsView>("title/Download", place);
    UpdateResultStatus status;
    {
        std::optional<Modules::BlockInput> block;
        if (size <= mostWithoutShow)
            block.emplace();
        status = co_await manager.StartUpdate();
    }
    if (status == UpdateResultStatus::Success)
        co_return true;
    co_await ErrorDialogManager::Open(ErrorDialogType::UpdateContents);
    co_return false;
}

void UpdateContentsView::OnWake()
{
    ContentsUpdateManager::Instance().onUpdateProgress.Subscribe(*this, [this](float share) { ShowProgress(share); });
    ShowProgress(0);
}

void UpdateContentsView::ShowProgress(float share)
{
    fill->SetFillAmount(share);
    percent->SetText(fmt::format("{:.1f}%", share * 100));
}

}
