#pragma once

#include "app/window/GeneralWindow.h"
#include "data/guide/PropertyPage.h"
#include "platform/ui/Image.h"
#include "ui/details/PreviewFilm.h"

namespace ziz {

/// A random property or an extended weapon: `DialogManager::Open<PropertyWindow>(PageOf(property))`
class PropertyWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Property";

    void Prepare(data::rt::PropertyPage page);

private:
    Ref<Text> title, textName, textDescription;
    Ref<Image> imageIcon;
    Ref<PreviewFilm> preview;

    FIELDS(PropertyWindow, title, textName, textDescription, imageIcon, preview)
};

}
