#include "ui/EventPointTimeLimit.h"

#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "master/event/Event.h"

namespace ziz {

CONTENT_COMPONENT(EventPointTimeLimit)

void EventPointTimeLimit::Show(int eventId)
{
    auto const& event = Master::OrDefault(Master::EventMaster::GetById(eventId));
    auto const end = event.ShopEndDate().Parts();
    day->SetText(fmt::format("{}/{}", end.month, end.day));
    hour->SetText(fmt::format("{}:{:02}", end.hour, end.minute));
    ExternalResources::ShowOrHide(point, PicturePaths::EventPoint(eventId, event.eventPointId1));
}

}
