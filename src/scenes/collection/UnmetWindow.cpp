#include "scenes/collection/UnmetWindow.h"

#include "framework/assets/ExternalResources.h"

namespace ziz {

CONTENT_COMPONENT(UnmetWindow)

void UnmetWindow::Prepare(data::rt::ItemContainer thing, std::string picture)
{
    ExternalResources::Show(figure, std::move(picture)).Forget();
    ways->Show(thing);
}

}
