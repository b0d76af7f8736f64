#include "ui/PagedView.h"

namespace ziz {

CONTENT_COMPONENT(PagedView)

void PagedView::Open(size_t first)
{
    arrows->Open(pages.size(), first, [this](size_t page) { Show(page); });
}

void PagedView::Show(size_t page)
{
    for (size_t i = 0; i < pages.size(); ++i)
        pages[i]->SetActive(i == page);
    for (size_t i = 0; i < pagePositions.size(); ++i)
        pagePositions[i]->SetIsOnWithoutNotify(i == page);
}

}
