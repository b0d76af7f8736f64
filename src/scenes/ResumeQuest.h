// A quest that was left in the middle: the player takes it up again, or gives it up.
#pragma once

#include "platform/Task.h"

namespace ziz {

/// Whether there is one. Asking changes nothing.
bool IsQuestInterrupted();

/// Ask before the player goes to another quest: `bool isFree = co_await MayLeaveInterruptedQuest();` True if there is none, or if
/// he has given it up. Otherwise he is on his way back to it, or decides later.
Task<bool> MayLeaveInterruptedQuest();
/// Who comes home has to decide at once. The question is heard only by who has been here for a while.
Task<> DecideOnInterruptedQuest(bool isHeard);
/// Goes to other quests if he may: `GoToQuests([] { Ways::Quests(QuestType::Main); })`.
Task<> GoToQuests(std::function<void()> way);

}
