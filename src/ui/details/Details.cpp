#include "ui/details/Details.h"

#include "app/window/DialogManager.h"
#include "ui/details/EventPointsWindow.h"
#include "ui/details/ThingWindow.h"

namespace ziz {

void ShowDetails(data::rt::ItemContainer thing, bool hasRoutes)
{
    if (thing.itemType == ItemContainerType::EventPoint)
        return DialogManager::Open<EventPointsWindow>(std::move(thing)).Forget();
    if (thing.Character() || thing.Zur() || thing.Weapon() || thing.Item())
        DialogManager::Open<ThingWindow>(std::move(thing), hasRoutes ? ThingWindow::Offer::Routes : ThingWindow::Offer::Nothing).Forget();
}

}
