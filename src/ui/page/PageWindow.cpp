#include "ui/page/PageWindow.h"

#include "app/cover/LoadingIcon.h"

namespace ziz {

CONTENT_COMPONENT(PageWindow)

Task<> PageWindow::Prepare(std::string shown, std::string name)
{
    LoadingIconScope loading;
    title->SetText(std::move(shown));
    bool const isLoaded = co_await page->Load(std::move(name));
    if (!isLoaded)
        page->ShowFailure();
}

}
