// When the scores of a boss rush begin anew.
#pragma once

#include "master/event/BossRush.h"
#include "server/PlayerData.h"

namespace server {

struct BossrushPeriod
{
    int id = 0;
    DateTime start, end;
};

/// A boss rush that is always open begins anew each week; one with dates lasts as long as these.
BossrushPeriod PeriodOf(Master::BossrushRecord const& rush, DateTime now);

/// Under which number scores are ranked. Quest 0 stands for the totals.
int64_t RankedAs(int bossrushId, int periodId, int questId);

/// Forgets what the player has scored in a period that is over.
void BeginPeriod(PlayerData& player, int bossrushId, int periodId);

}
