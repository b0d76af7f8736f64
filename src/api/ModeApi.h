// Side stories, rankings, and what boss rushes and events tell beside their battles.
#pragma once

#include "api/ModeRecords.h"
#include "api/RankingRecords.h"
#include "api/RecordsApi.h"

namespace ziz {

class ModeApi : public virtual RecordsApi
{
public:
    Task<Result> EventShopInfo();

    /// The player's chapters of all side stories.
    Task<Result> VuverorOpendChapterStatus();
    /// For keys of its title.
    Task<Result> VuverorOpenChapter(int chapterId);
    Task<Result> VuverorFinishChapter(int chapterId);
    Task<Result> VuverorPauseChapter(int chapterId, int64_t line);

    /// The player's scores, and those of the best.
    Task<Reply<BOSS_RUSH_INFO_RES>> BossRushInfo(int bossRushId);
    Task<Reply<BOSS_RUSH_RANKING_RES>> BossRushRanking(int bossRushId, int periodId);
    Task<Result> BossRushQuestSettingUpdate(int bossRushQuestId, int level);

    Task<Reply<TIMEATTACK_RANKING_RES>> TimeAttackRanking(int stageId);
    Task<Reply<TIMEATTACK_LATESTCLEAR_RES>> TimeAttackLatestClear(int stageId);
    Task<Result> TimeAttackReport(TIMEATTACK_REPORT_REQ report);

private:
    template <class Request>
    Task<Result> ChangeChapter(std::string path, Request request);
};

}
