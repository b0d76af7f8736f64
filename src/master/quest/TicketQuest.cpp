#include "master/quest/TicketQuest.h"

namespace ziz::Master {

TicketQuestStageMaster::Rows TicketQuestStageMaster::GetByTicketQuestId(int ticketQuestId)
{
    auto stages = Where(&Record::ticketQuestId, ticketQuestId);
    std::ranges::stable_sort(stages, {}, &Record::difficulty);
    return stages;
}

}
