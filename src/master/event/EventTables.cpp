#include "master/Tables.h"
#include "master/event/BossRush.h"
#include "master/event/Event.h"
#include "master/event/Expedition.h"
#include "master/event/Hive.h"

namespace ziz::Master {

Tables NewEventTables()
{
    return NewTables<BossrushMaster, BossrushQuestMaster, BossrushEnemyScoreMaster, BossrushScoreRewardMaster, BossrushStageEnemyMaster,
                     BossrushStageOrganizeConditionMaster, EventMaster, EventCharactersMaster, EventIllustSetMaster, EventShopMaster,
                     EventShopItemMaster, EventStageOrganizeConditionMaster, ExpeditionConditionMaster, ExpeditionMaster,
                     ExpeditionRewardMaster, HiveMaster, HiveScheduleMaster, HiveStageDropMaster, HiveStageEnemyMaster, HiveStageMaster,
                     HiveStageOrganizeConditionMaster, HiveStageRewardMaster>();
}

}
