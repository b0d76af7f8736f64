#include "ui/kit/PageTurner.h"

namespace ziz {

CONTENT_COMPONENT(PageTurner)

void PageTurner::OnWake()
{
    previousButton->onClick.Subscribe(*this, [this] { Show((shown + count - 1) % count); });
    nextButton->onClick.Subscribe(*this, [this] { Show((shown + 1) % count); });
}

void PageTurner::Open(size_t pages, size_t first, std::function<void(size_t)> showPage)
{
    count = pages;
    show = std::move(showPage);
    SetActive(count > 1);
    if (count > 0)
        Show(first);
}

void PageTurner::Show(size_t page)
{
    shown = page;
    show(page);
}

}
