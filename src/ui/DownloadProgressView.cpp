#include "ui/DownloadProgressView.h"

namespace ziz {

CONTENT_COMPONENT(DownloadProgressView)

void DownloadProgressView::UpdateProgress(float share)
{
    share = std::clamp(share, 0.0f, 1.0f);
    fill->SetFillAmount(share);
    progress->SetText(fmt::format("{:.1f}%", share * 100));
}

}
