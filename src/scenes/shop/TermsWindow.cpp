#include "scenes/shop/TermsWindow.h"

#include "api/NoticeDownloads.h"

namespace ziz {

CONTENT_COMPONENT(TermsWindow)

void TermsWindow::Prepare(std::string shown, std::string wanted)
{
    title->SetText(std::move(shown));
    name = std::move(wanted);
}

Task<> TermsWindow::Load()
{
    page->ShowLoading();
    auto const loading = NoticeDownloads::Load("Html/" + name).EndWith(Token());
    auto const content = co_await loading;
    if (content.empty())
        co_return page->ShowFailure();
    page->Show(AsText(content));
    isLoaded = true;
}

void TermsWindow::OnUpdate()
{
    constexpr float foot = 0.02f;
    auto const* scroll = page->Object().GetInChildren<ScrollRect>();
    result.hasReachedEnd |= isLoaded && scroll && scroll->VerticalPosition() <= foot;
}

}
