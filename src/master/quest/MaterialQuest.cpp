#include "master/quest/MaterialQuest.h"

namespace ziz::Master {

MaterialQuestStageMaster::Rows MaterialQuestStageMaster::GetByQuestId(int questId)
{
    auto stages = Where(&Record::materialQuestId, questId);
    std::ranges::stable_sort(stages, {}, &Record::difficulty);
    return stages;
}

}
