#include "ui/details/EventPointsWindow.h"

#include "data/pictures/PicturePaths.h"
#include "data/quest/EventData.h"
#include "data/runtime/EventPoints.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

CONTENT_COMPONENT(EventPointsWindow)

namespace {

/// The stage that the player looked at last tells how many there are; without one of this event, the event does.
std::string DescriptionOf(Master::EventRecord const& event, int pointId)
{
    auto const* stage = Master::EventQuestStageMaster::GetById(RuntimeData::Instance()->openDetailStageId);
    if (stage && stage->eventId == event.id)
        for (auto const& yield : data::rt::EventPointsOf(stage->battleStageId))
            if (yield.eventPointId == pointId)
                return fmt::format("獲得可能ポイント 最小 : {}  最大 : {}", yield.min, yield.max);
    auto const& words = Master::OrDefault(Master::EventIllustSetMaster::GetById(event.illustSetId));
    return pointId == event.eventPointId1 ? words.eventPointDescription1 : pointId == event.eventPointId2 ? words.eventPointDescription2 : "";
}

}

void EventPointsWindow::Prepare(data::rt::ItemContainer points)
{
    auto const& event = Master::OrDefault(data::rt::EventOf(points));
    auto const owned = data::rt::EventGroupData::GetUserEventPoint(event.id);
    title->SetText(points.Name());
    pointsText->SetText(fmt::to_string(owned ? owned->pointTotal : 0));
    descriptionText->SetText(DescriptionOf(event, EventPointId(points)));
    ExternalResources::Show(pointIcon, PicturePaths::Icon(points)).Forget();
}

}
