// Tells of one pilot, machine, weapon or item, and leads to where it is to be had.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/guide/Routes.h"
#include "platform/ui/Image.h"
#include "ui/kit/AttributeMark.h"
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

/// Transition means that the player has gone where the thing is to be had, Exchange that he wants to swap it.
class ThingWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Thing";

    enum class Offer { Routes, RoutesAndExchange, Nothing };

    /// The machine that is built from a fragment can be looked at from here.
    void Prepare(data::rt::ItemContainer thing, Offer offer = Offer::Routes, bool showsMachine = true);

private:
    void OnPressed(WindowResult code) override;
    void ShowPicture(data::rt::ItemContainer const& thing);
    void ShowRoutes(data::rt::ItemContainer const& thing);
    void ShowMachineOf(data::rt::ItemContainer const& fragment);
    Task<> Follow(data::rt::Route route);

    Ref<Text> title, textName, textGetCount, textLevel, textDescription;
    Ref<Image> figure, machine, thing, rarity;
    Ref<AttributeMark> attribute;
    Ref<RectTransform> description;
    Ref<SceneObject> owned, leads, nowhere, exchange;
    Ref<RowList<RouteRow>> routes;
    Ref<Button> okButton, machineButton;

    FIELDS(ThingWindow, title, textName, textGetCount, textLevel, textDescription, description, figure, machine, thing, rarity, attribute, owned, leads,
           nowhere, exchange, routes, okButton, machineButton)
};

}
