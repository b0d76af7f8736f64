// One of each widget that screens share, to look at.
#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"
#include "ui/kit/UnitCard.h"

namespace ziz::devkit {

class WidgetsWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "devkit/Widgets";

    void Prepare();

private:
    Ref<RowList<ItemIcon>> rewards;
    Ref<RowList<UnitCard>> pilots;

    FIELDS(WidgetsWindow, rewards, pilots)
};

}
