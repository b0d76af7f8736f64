// What an event's pages ask of it.
#pragma once

#include "data/quest/EventData.h"
#include "platform/Task.h"

namespace ziz {

using EventPointer = std::shared_ptr<data::rt::EventData>;

/// The most important first; equal ones in the server's order.
std::vector<EventPointer> RunningEvents();

/// Tells the player why, and leads him to those that run.
Task<> LeaveEndedEvent(std::string why = "このイベントは終了しました。");
/// False if the stage's event has ended: then he has been told, and is on his way.
Task<bool> IsStillOn(int eventStageId);

/// Others begin with their stages.
bool HasTopPage(data::rt::EventData const& event);

/// The first that the player hasn't cleared, hard ones after all others; once all are cleared, the last. Null without any.
std::shared_ptr<data::rt::EventQuestStage> NextStageOf(data::rt::EventData const& event);

}
