// Rankings of clear times and of boss rushes, and the squads that reached them. The names are those of the protocol.
#pragma once

#include "data/user/BossRushRecords.h"

namespace ziz {

struct PlayerInfo
{
    std::string playerId;
    std::string playerName;
    int playerLevel = 0;
    FIELDS(PlayerInfo, playerId, playerName, playerLevel)
};

/// A squad as it was then.
struct RankedSquad
{
    struct Power
    {
        int total = 0, character = 0, support = 0, zur = 0, weapon = 0;
        FIELDS(Power, total, character, support, zur, weapon)
    };

    /// Ids of master rows.
    struct OrganizeView
    {
        int unitNumber = 0;
        int characterId = 0, characterLevel = 0, characterExceedLimitStage = 0;
        int supportCharacterId = 0, zurId = 0, weaponId = 0;
        int mercenary = 0;  ///< 1 for a borrowed unit
        FIELDS(OrganizeView, unitNumber, characterId, characterLevel, characterExceedLimitStage, supportCharacterId, zurId, weaponId, mercenary)
    };

    int stamina = 0;
    Power power;
    std::vector<OrganizeView> organizeView;
    FIELDS(RankedSquad, stamina, power, organizeView)
};

struct TIMEATTACK_RANKING_REQ
{
    int stageId = 0;
    FIELDS(TIMEATTACK_RANKING_REQ, stageId)
};

/// `rank` counts from 1; in the list of the latest `no` does. Times are hundredths of a second.
struct Ranking
{
    int rank = 0;
    int no = 0;
    PlayerInfo playerInfo;
    RankedSquad organizeInfo;
    int clearTime = 0;
    std::string reportId;
    FIELDS(Ranking, rank, no, playerInfo, organizeInfo, clearTime, reportId)
};

struct TIMEATTACK_RANKING_RES
{
    std::vector<Ranking> rankingList;
    FIELDS(TIMEATTACK_RANKING_RES, rankingList)
};

struct TIMEATTACK_LATESTCLEAR_RES
{
    std::vector<Ranking> ownLatestClear, latestClearList;
    FIELDS(TIMEATTACK_LATESTCLEAR_RES, ownLatestClear, latestClearList)
};

struct TIMEATTACK_REPORT_REQ
{
    int locationType = 0;  ///< 1 the ranking, 2 the latest
    std::string reportId;
    int stageId = 0;
    std::string playerId;
    FIELDS(TIMEATTACK_REPORT_REQ, locationType, reportId, stageId, playerId)
};

struct BossrushRankInfo
{
    int rank = 0;
    PlayerInfo playerInfo;
    RankedSquad organizeInfo;
    int score = 0;
    FIELDS(BossrushRankInfo, rank, playerInfo, organizeInfo, score)
};

struct BossrushRankingSet
{
    int bossrushQuestId = 0;
    std::vector<BossrushRankInfo> rankingList;
    FIELDS(BossrushRankingSet, bossrushQuestId, rankingList)
};

struct BOSS_RUSH_INFO_REQ
{
    int bossrushId = 0;
    FIELDS(BOSS_RUSH_INFO_REQ, bossrushId)
};

struct BossrushInfo
{
    int bossrushId = 0;
    int periodId = 0;
    ServerDate startDateTime, endDateTime;
    std::shared_ptr<UserBossrush> userBossrush;
    Records<UserBossrushQuest> userBossrushQuests;
    Records<UserBossrushQuestSetting> userBossrushQuestSettings;
    std::vector<BossrushRankingSet> rankingSetList;
    FIELDS(BossrushInfo, bossrushId, periodId, startDateTime, endDateTime, userBossrush, userBossrushQuests, userBossrushQuestSettings,
           rankingSetList)
};

struct BOSS_RUSH_INFO_RES
{
    std::vector<BossrushInfo> bossrushInfos;
    FIELDS(BOSS_RUSH_INFO_RES, bossrushInfos)
};

struct BOSS_RUSH_QUEST_SETTING_UPDATE_REQ
{
    int bossrushQuestId = 0;
    int lv = 0;
    FIELDS(BOSS_RUSH_QUEST_SETTING_UPDATE_REQ, bossrushQuestId, lv)
};

struct BOSS_RUSH_RANKING_REQ
{
    int bossrushId = 0;
    int periodId = 0;
    FIELDS(BOSS_RUSH_RANKING_REQ, bossrushId, periodId)
};

struct BOSS_RUSH_RANKING_RES
{
    std::vector<BossrushRankingSet> rankingSetList;
    FIELDS(BOSS_RUSH_RANKING_RES, rankingSetList)
};

}
