// The places where a thing is to be had. A touch leads there.
#pragma once

#include "platform/ui/ScrollRect.h"
#include "ui/details/ThingWindow.h"

namespace ziz {

/// `collection/WhereToGet` is its look.
class WhereToGet : public Component
{
public:
    void Show(data::rt::ItemContainer const& thing);

private:
    static Task<> Follow(data::rt::Route route);

    Ref<SceneObject> nowhere;
    Ref<ScrollRect> scroll;
    Ref<RowList<RouteRow>> routes;

    FIELDS(WhereToGet, nowhere, scroll, routes)
};

}
