#include "scenes/event/RunningEvents.h"

#include "data/runtime/RuntimeData.h"

namespace ziz {

std::vector<EventPointer> RunningEvents()
{
    auto events = RuntimeData::Instance()->eventGroupData.events;
    std::erase_if(events, [](auto const& event) { return !event->isEventActive(); });  // only its shop is open
    std::ranges::stable_sort(events, std::greater(), [](auto const& event) { return event->master.priority; });
    return events;
}

bool HasTopPage(data::rt::EventData const& event) { return event.master.skipEventTop <= 0 && event.master.kind == EventKind::Normal; }

std::shared_ptr<data::rt::EventQuestStage> NextStageOf(data::rt::EventData const& event)
{
    auto stages = event.stages;
    std::ranges::stable_sort(stages, {}, [](auto const& stage) { return stage->master.difficulty; });
    auto const next = std::ranges::find_if(stages, [](auto const& stage) { return !stage->cleared(); });
    if (next != stages.end())
        return *next;
    return stages.empty() ? nullptr : stages.back();
}

}
