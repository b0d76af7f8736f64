#include "scenes/help/HelpView.h"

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
    if (pages.empty())
        return text->SetText("この項目の説明はまだありません。");

    page = std::clamp(wanted, 0, int(pages.size()) - 1);
    text->SetText(pages[size_t(page)]->text);
    backButton->SetActive(page > 0);
    nextButton->SetActive(page + 1 < int(pages.size()));
}

}
