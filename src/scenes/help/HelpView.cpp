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
    frame->SetActive(!pages.empty());
    backButton->SetActive(!pages.empty());
    nextButton->SetActive(!pages.empty());
    if (pages.empty())
        return text->SetText("この項目の説明はまだありません。");

    page = std::clamp(wanted, 0, int(pages.size()) - 1);
    text->SetText(pages[size_t(page)]->text);
    pageNumber->SetText(fmt::format("{}/{}", page + 1, pages.size()));
    ExternalResources::Show(picture, fmt::format("Contents/Help/{}.png", pages[size_t(page)]->image)).Forget();
    backButton->SetInteractable(page > 0);
    nextButton->SetInteractable(page + 1 < int(pages.size()));
}

}
