#pragma once

#include "master/event/BossRush.h"

namespace ziz::Master {

/// What a boss rush gives of the score at this level, in percent; 0 if it has no such level.
inline int ScorePercent(BossrushRecord const& rush, int level)
{
    return level == 60 ? rush.lv60 : level == 80 ? rush.lv80 : level == 100 ? rush.lv100 : 0;
}

}
