#include "server/BossrushPeriods.h"

#include "data/GameDay.h"

namespace server {

BossrushPeriod PeriodOf(Master::BossrushRecord const& rush, DateTime now)
{
    using std::chrono::days;
    bool const isWeekly = rush.resetType == 0;
    auto const end = isWeekly ? WeeklyNextTime(now) : rush.EndDate();
    auto const start = isWeekly ? end - days(7) : rush.StartDate();
    return {int(std::chrono::floor<days>(GameDay(start) - UnixEpoch).count()), start, end};
}

int64_t RankedAs(int bossrushId, int periodId, int questId)
{
    return int64_t(periodId) << 32 | uint32_t(questId > 0 ? questId : -int64_t(bossrushId));
}

void BeginPeriod(PlayerData& player, int bossrushId, int periodId)
{
    auto const isOver = [=](auto const& scored) { return scored->bossrushId == bossrushId && scored->periodId != periodId; };
    std::erase_if(player.bossrushes.data, isOver);
    std::erase_if(player.bossrushQuests.data, isOver);
}

}
