#include "master/Tables.h"
#include "master/battle/BattleStage.h"
#include "master/battle/Encounter.h"
#include "master/battle/Enemy.h"

namespace ziz::Master {

Tables NewBattleTables()
{
    return NewTables<BattleAdvMaster, BattleDropMaster, BattleEnemyMaster, BattleObjectiveMaster, BattleSpawnerMaster,
                     BattleStageMaster, DefenseBattleMaster, EnemyActionSetMaster, EnemyDescriptionMaster,
                     EnemyIllustSetMaster, EnemyMaster, EnemyModelMaster, EnemyNameMaster>();
}

}
