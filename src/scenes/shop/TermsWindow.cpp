#include "scenes/shop/TermsWindow.h"

namespace ziz {

CONTENT_COMPONENT(TermsWindow)

void TermsWindow::Prepare(std::string shown, std::string wanted)
{
    title->SetText(std::move(shown));
    name = std::move(wanted);
}

Task<> TermsWindow::Load() { isLoaded = co_await page->Load(name); }

void TermsWindow::OnUpdate()
{
    constexpr float foot = 0.02f;
    auto const* scroll = page->Object().GetInChildren<ScrollRect>();
    result.hasReachedEnd |= isLoaded && scroll && scroll->VerticalPosition() <= foot;
}

}
