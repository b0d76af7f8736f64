#include "api/RankingApi.h"

#include "api/ProtocolRecords.h"
#include "data/quest/BossRushData.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

Task<Reply<BOSS_RUSH_INFO_RES>> RankingApi::BossRushInfo(int bossRushId)
{
    BOSS_RUSH_INFO_REQ request{bossRushId};
    auto reply = co_await Post<BOSS_RUSH_INFO_RES>("bossrush/info", request);
    auto* runtime = RuntimeData::Instance();
    if (!reply || !runtime)
        co_return reply;
    for (auto const& info : reply->bossrushInfos)
        if (auto rush = runtime->bossRushGroupData.GetBossRushData(info.bossrushId))
        {
            rush->total = info.userBossrush;
            for (auto const& quest : rush->quests)
                quest->UserQuest = nullptr;  // of a period that may be over
            for (auto const& quest : info.userBossrushQuests)
                if (auto shown = runtime->bossRushGroupData.GetBossRushQuestData(quest->bossrushQuestId))
                    shown->UserQuest = quest;
            for (auto const& setting : info.userBossrushQuestSettings)
                if (auto shown = runtime->bossRushGroupData.GetBossRushQuestData(setting->bossrushQuestId))
                    shown->UserSetting = setting;
        }
    co_return reply;
}

Task<Reply<BOSS_RUSH_RANKING_RES>> RankingApi::BossRushRanking(int bossRushId, int periodId)
{
    return Post<BOSS_RUSH_RANKING_RES>("bossrush/ranking", BOSS_RUSH_RANKING_REQ{bossRushId, periodId});
}

Task<Result> RankingApi::BossRushQuestSettingUpdate(int bossRushQuestId, int level)
{
    BOSS_RUSH_QUEST_SETTING_UPDATE_REQ request{bossRushQuestId, level};
    auto reply = co_await Post<NO_CONTENT>("bossrush/quest/setting/update", request);
    co_return reply.result;
}

Task<Reply<TIMEATTACK_RANKING_RES>> RankingApi::TimeAttackRanking(int stageId)
{
    return Post<TIMEATTACK_RANKING_RES>("timeAttack/ranking", TIMEATTACK_RANKING_REQ{stageId});
}

Task<Reply<TIMEATTACK_LATESTCLEAR_RES>> RankingApi::TimeAttackLatestClear(int stageId)
{
    return Post<TIMEATTACK_LATESTCLEAR_RES>("timeAttack/latestClear", TIMEATTACK_RANKING_REQ{stageId});
}

Task<Result> RankingApi::TimeAttackReport(TIMEATTACK_REPORT_REQ report)
{
    auto reply = co_await Post<NO_CONTENT>("timeAttack/report", std::move(report));
    co_return reply.result;
}

}
