#include "ui/page/PageWindow.h"

namespace ziz {

CONTENT_COMPONENT(PageWindow)

void PageWindow::Prepare(std::string shown, std::string wanted)
{
    title->SetText(std::move(shown));
    name = std::move(wanted);
}

}
