#include "scenes/help/HelpView.h"

#include "framework/assets/ExternalResources.h"

namespace ziz {

void HelpView::Prepare()
{
    nextButton->onClick.Subscribe(*this, [this] { ShowPage(page + 1); });
    backButton->onClick.Subscribe(*this, [this] { ShowPage(page - 1); });
    closeButton->onClick.Subscribe(*this, [this] { onClose.Send(); });
    title->SetText(Model().Title());
    ShowPage(0);
}

void HelpView::ShowPage(int wanted)
{
    auto const& pages = Model().pages;
    int const count = int(pages.size());
    page = std::clamp(wanted, 0, std::max(count - 1, 0));
    frame->SetActive(count > 0);
    backButton->SetActive(page > 0);
    nextButton->SetActive(page + 1 < count);
    text->SetText(count > 0 ? pages[size_t(page)]->text : "");
    pageNumber->SetText(fmt::format("{}/{}", std::min(page + 1, count), count));
    if (count > 0)
        ExternalResources::Show(picture, fmt::format("Contents/Help/{}.png", pages[size_t(page)]->image)).Forget();
}

}
