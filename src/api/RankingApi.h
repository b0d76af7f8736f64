// Boss rushes and clear times: what the player has reached, and the best of all.
#pragma once

#include "api/RankingRecords.h"
#include "api/RecordsApi.h"

namespace ziz {

class RankingApi : public virtual RecordsApi
{
public:
    /// The player's scores, and those of the best.
    Task<Reply<BOSS_RUSH_INFO_RES>> BossRushInfo(int bossRushId);
    Task<Reply<BOSS_RUSH_RANKING_RES>> BossRushRanking(int bossRushId, int periodId);
    Task<Result> BossRushQuestSettingUpdate(int bossRushQuestId, int level);

    Task<Reply<TIMEATTACK_RANKING_RES>> TimeAttackRanking(int stageId);
    Task<Reply<TIMEATTACK_LATESTCLEAR_RES>> TimeAttackLatestClear(int stageId);
    Task<Result> TimeAttackReport(TIMEATTACK_REPORT_REQ report);
};

}
