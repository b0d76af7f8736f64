#include "ui/details/PropertyWindow.h"

#include "framework/assets/ExternalResources.h"

namespace ziz {

CONTENT_COMPONENT(PropertyWindow)

void PropertyWindow::Prepare(data::rt::PropertyPage page)
{
    title->SetText(std::string(page.kind));
    textName->SetText(page.name);
    textDescription->SetText(page.description);
    ExternalResources::Show(imageIcon, page.icon).Forget();
    preview->Show(page.movie);
}

}
