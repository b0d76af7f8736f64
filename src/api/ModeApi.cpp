#include "api/ModeApi.h"

#include "api/ProtocolRecords.h"
#include "data/quest/BossRushData.h"
#include "data/quest/VuverorData.h"
#include "data/runtime/RuntimeData.h"
#include "data/tracking/EngagementManager.h"

namespace ziz {

Task<Result> ModeApi::EventShopInfo()
{
    auto reply = co_await Send<EVENT_SHOP_INFO_RES>("event/shop/info");
    co_return reply.result;
}

Task<Result> ModeApi::VuverorOpendChapterStatus()
{
    auto reply = co_await Post<VUVEROR_CHAPTER_RES>("vuveror/chapter/info");
    if (auto* runtime = RuntimeData::Instance(); reply && runtime)
        runtime->vuverorData.SetUserVuverorChapterInfo(reply->userVuverorChapter);
    Tracking::EngagementManager::Instance().VuverorDataUpdate();
    co_return reply.result;
}

template <class Request>
Task<Result> ModeApi::ChangeChapter(std::string path, Request request)
{
    auto reply = co_await Send<VUVEROR_CHAPTER_RES>(std::move(path), std::move(request), BringsChanges | TakesRefusals);
    if (auto* runtime = RuntimeData::Instance(); reply && runtime)
        runtime->vuverorData.UpdateUserVuverorChapterInfo(reply->userVuverorChapter);
    Tracking::EngagementManager::Instance().VuverorDataUpdate();
    co_return reply.result;
}

Task<Result> ModeApi::VuverorOpenChapter(int chapterId) { return ChangeChapter("vuveror/chapter/open", VUVEROR_CHAPTER_OPEN_REQ{chapterId}); }

Task<Result> ModeApi::VuverorFinishChapter(int chapterId)
{
    VUVEROR_CHAPTER_UPDATE_ALL_REQ request{chapterId, true, 0};
    auto result = co_await ChangeChapter("vuveror/chapter/update", request);
    if (result)
        Tracking::EngagementManager::Instance().Track("[Push]quest_vuveror_clear");
    co_return result;
}

Task<Result> ModeApi::VuverorPauseChapter(int chapterId, int64_t line)
{
    return ChangeChapter("vuveror/chapter/update", VUVEROR_CHAPTER_UPDATE_ALL_REQ{chapterId, false, line});
}

Task<Reply<BOSS_RUSH_INFO_RES>> ModeApi::BossRushInfo(int bossRushId)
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

Task<Reply<BOSS_RUSH_RANKING_RES>> ModeApi::BossRushRanking(int bossRushId, int periodId)
{
    return Post<BOSS_RUSH_RANKING_RES>("bossrush/ranking", BOSS_RUSH_RANKING_REQ{bossRushId, periodId});
}

Task<Result> ModeApi::BossRushQuestSettingUpdate(int bossRushQuestId, int level)
{
    BOSS_RUSH_QUEST_SETTING_UPDATE_REQ request{bossRushQuestId, level};
    auto reply = co_await Post<NO_CONTENT>("bossrush/quest/setting/update", request);
    co_return reply.result;
}

Task<Reply<TIMEATTACK_RANKING_RES>> ModeApi::TimeAttackRanking(int stageId)
{
    return Post<TIMEATTACK_RANKING_RES>("timeAttack/ranking", TIMEATTACK_RANKING_REQ{stageId});
}

Task<Reply<TIMEATTACK_LATESTCLEAR_RES>> ModeApi::TimeAttackLatestClear(int stageId)
{
    return Post<TIMEATTACK_LATESTCLEAR_RES>("timeAttack/latestClear", TIMEATTACK_RANKING_REQ{stageId});
}

Task<Result> ModeApi::TimeAttackReport(TIMEATTACK_REPORT_REQ report)
{
    auto reply = co_await Post<NO_CONTENT>("timeAttack/report", std::move(report));
    co_return reply.result;
}

}
