// Two arrows that lead through pages and round again.
#pragma once

#include "platform/ui/Button.h"

namespace ziz {

class PageTurner : public Component
{
public:
    /// `show` gets the index of each page, at once that of the first. A single page has no arrows.
    void Open(size_t pages, size_t first, std::function<void(size_t page)> show);
    void Show(size_t page);

private:
    void OnWake() override;

    size_t count = 0, shown = 0;
    std::function<void(size_t page)> show;
    Ref<Button> previousButton, nextButton;

    FIELDS(PageTurner, previousButton, nextButton)
};

}
