#include "scenes/collection/WhereToGet.h"

#include "ui/details/FollowRoute.h"

namespace ziz {

CONTENT_COMPONENT(WhereToGet)

void WhereToGet::Show(data::rt::ItemContainer const& thing)
{
    auto const found = RoutesTo(thing);
    nowhere->SetActive(found.empty());
    routes->onNewRow = [this](RouteRow& row) {
        row.onChosen.Subscribe(*this, [this](data::rt::Route const& route) { Follow(route).EndWith(Token()).Forget(); });
    };
    routes->Show(found);
    scroll->SetVerticalPosition(1);
}

Task<> WhereToGet::Follow(data::rt::Route route)
{
    bool const mayFollow = co_await MayFollow(route);
    if (mayFollow)
        ziz::Follow(route);
}

}
