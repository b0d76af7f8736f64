// Pages of which one is seen at a time, with arrows between them and a mark for each.
#pragma once

#include "platform/ui/Toggle.h"
#include "ui/kit/PageTurner.h"

namespace ziz {

class PagedView : public Component
{
public:
    void Open(size_t first = 0);

private:
    void Show(size_t page);

    Ref<PageTurner> arrows;
    std::vector<Ref<SceneObject>> pages;
    std::vector<Ref<Toggle>> pagePositions;  ///< none, or one for each page

    FIELDS(PagedView, arrows, pages, pagePositions)
};

}
