#include "battle/BattleHost.h"

#include "battle/flow/BattleReport.h"

namespace ziz::Battle {

Task<> BattleHost::Finish(BattleReport) { co_return; }

}
