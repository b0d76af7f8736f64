// Tells of one pilot, machine, weapon or item, and leads to where it is to be had.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/guide/Routes.h"
#include "platform/ui/Image.h"
#include "ui/kit/RowList.h"

namespace ziz {

class RouteRow : public Component
{
public:
    void Show(data::rt::Route const& route);

    Event<data::rt::Route> onChosen;

private:
    void OnWake() override;

    data::rt::Route shown;
    Ref<Text> textKind, textName;
    Ref<Image> state, levels;

    FIELDS(RouteRow, textKind, textName, state, levels)
};

class ThingWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Thing";

    void Prepare(data::rt::ItemContainer thing);

private:
    void Follow(data::rt::Route const& route);

    Ref<Text> title, textName, textGetCount, textDescription, nowhere;
    Ref<Image> thing, rarity;
    Ref<RowList<RouteRow>> routes;

    FIELDS(ThingWindow, title, textName, textGetCount, textDescription, nowhere, thing, rarity, routes)
};

}
