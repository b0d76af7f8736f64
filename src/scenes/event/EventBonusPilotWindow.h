// The pilots who earn more points in an event.
#pragma once

#include "app/window/GeneralWindow.h"
#include "master/event/Event.h"
#include "ui/kit/AttributeMark.h"
#include "ui/kit/RowList.h"

namespace ziz {

class EventBonusPilot : public Component
{
public:
    void Show(Master::EventCharactersRecord const& bonus);

private:
    Ref<Image> line, place, icon, rarity, point;
    Ref<AttributeMark> attribute;
    Ref<Text> number, name, more;

    FIELDS(EventBonusPilot, line, place, icon, rarity, attribute, point, number, name, more)
};

class EventBonusPilotWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "event/Bonus";

    void Prepare(int eventId);

private:
    Ref<RowList<EventBonusPilot>> pilots;

    FIELDS(EventBonusPilotWindow, pilots)
};

}
