#include "master/Tables.h"
#include "master/quest/MaterialQuest.h"
#include "master/quest/QuestStage.h"
#include "master/quest/Story.h"
#include "master/quest/TicketQuest.h"
#include "master/quest/Vuveror.h"

namespace ziz::Master {

Tables NewQuestTables()
{
    return NewTables<EventQuestStageMaster, EventQuestStageRewardMaster, EventStageEnemyMaster, MaterialQuestMaster,
                     MaterialQuestScheduleMaster, MaterialQuestStageDropMaster, MaterialQuestStageEnemyMaster,
                     MaterialQuestStageMaster, MaterialQuestStageOrganizeConditionMaster, MaterialQuestStageRewardMaster,
                     QuestAchivementMaster, QuestChapterMaster, QuestLoseConditionMaster, QuestStageDropMaster,
                     QuestStageEnemyMaster, QuestStageMaster, QuestStageOrganizeConditionMaster, QuestStageRewardMaster,
                     QuestVictoryConditionMaster, RavozudUupportMaster, StoryDescriptionMaster, StoryEventMaster,
                     StoryMaster, TicketQuestMaster, TicketQuestStageDropMaster, TicketQuestStageEnemyMaster,
                     TicketQuestStageMaster, TicketQuestStageOrganizeConditionMaster, TicketQuestStageRewardMaster,
                     VuverorChapterMaster, VuverorTitleMaster>();
}

}
