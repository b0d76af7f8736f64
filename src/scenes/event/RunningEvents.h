// What an event's pages ask of it.
#pragma once

#include "data/quest/EventData.h"

namespace ziz {

using EventPointer = std::shared_ptr<data::rt::EventData>;

/// The most important first; equal ones in the server's order.
std::vector<EventPointer> RunningEvents();

/// Others begin with their stages.
bool HasTopPage(data::rt::EventData const& event);

/// The first that the player hasn't cleared, hard ones after all others; once all are cleared, the last. Null without any.
std::shared_ptr<data::rt::EventQuestStage> NextStageOf(data::rt::EventData const& event);

}
