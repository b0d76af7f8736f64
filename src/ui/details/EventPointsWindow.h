#pragma once

#include "app/window/GeneralWindow.h"
#include "data/runtime/ItemContainer.h"
#include "platform/ui/Image.h"

namespace ziz {

/// How many points of an event the player has, and what a stage can yield.
class EventPointsWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/EventPoints";

    void Prepare(data::rt::ItemContainer points);

private:
    Ref<Text> title, pointsText, descriptionText;
    Ref<Image> pointIcon;

    FIELDS(EventPointsWindow, title, pointsText, descriptionText, pointIcon)
};

}
