// What operations of quests, battles, the tower and the background repeat send and receive. The names are those of the protocol.
#pragma once

#include "api/ChangedRecords.h"
#include "data/quest/QuestCourse.h"
#include "data/user/BossRushRecords.h"

namespace ziz {

/// Something won. Of points of an event `param2` tells which; of a weapon `userWeaponId` the player's own.
struct WonItem
{
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;
    int param1 = 0, param2 = 0;
    int64_t userWeaponId = 0;
    FIELDS(WonItem, itemType, itemId, amount, param1, param2, userWeaponId)
};

/// The squads by number, and a unit that another player lends.
struct QUEST_START_REQ
{
    int stageId = 0, eventId = 0;
    int organizeNumber1 = 0, organizeNumber2 = 0;
    int64_t unitCharacterId = 0, unitZurId = 0, unitUserId = 0;
    FIELDS(QUEST_START_REQ, stageId, eventId, organizeNumber1, organizeNumber2, unitCharacterId, unitZurId, unitUserId)
};

/// `userStageId` is the number of this play, also of a quest of an event, which has it in its stage.
struct QUEST_START_RES : ChangedRecords
{
    int64_t userStageId = 0;
    std::shared_ptr<UserEventQuestStage> userEventQuestStage;
    FIELDS_AFTER(ChangedRecords, QUEST_START_RES, userStageId, userEventQuestStage)
};

/// What the player is on, whatever his device knows of it.
struct QUEST_RUNNING_RES
{
    int64_t userQuestStageId = 0;  ///< the number of this play; 0 for none
    QuestType questType{};
    int questStageId = 0;
    data::rt::QuestState state{};
    std::vector<int> organizeNumbers;  ///< of the squads that are out
    int followUseCount = 0;            ///< friends' units used before it
    FIELDS(QUEST_RUNNING_RES, userQuestStageId, questType, questStageId, state, organizeNumbers, followUseCount)
};

struct QUEST_HARDMODE_PURCHASE_REQ
{
    int amount = 1;
    FIELDS(QUEST_HARDMODE_PURCHASE_REQ, amount)
};

struct QUEST_END_REQ
{
    int64_t userQuestStageId = 0;
    bool evaluation1 = false, evaluation2 = false, evaluation3 = false;
    FIELDS(QUEST_END_REQ, userQuestStageId, evaluation1, evaluation2, evaluation3)
};

struct BATTLE_START_REQ
{
    int stageId = 0;
    int organizeNumber1 = 0;
    int64_t unitCharacterId = 0, unitZurId = 0, unitWeaponId = 0, unitUserId = 0;
    int unitOrganizeNumber = 0, unitNumber = 0;  ///< the place that the borrowed unit takes
    // What was borrowed for the quest, by ids of master rows, though it may fight in the other squad.
    int64_t rentalCharacterId = 0, rentalCharacterLevel = 0, rentalCharacterExceedLimitStage = 0, rentalSupportCharacterId = 0;
    int64_t rentalZurId = 0, rentalZurExceedLimitStage = 0, rentalWeaponId = 0;
    int powerTotal = 0, powerCharacter = 0, powerSupport = 0, powerZur = 0, powerWeapon = 0;
    FIELDS(BATTLE_START_REQ, stageId, organizeNumber1, unitCharacterId, unitZurId, unitWeaponId, unitUserId, unitOrganizeNumber, unitNumber,
           rentalCharacterId, rentalCharacterLevel, rentalCharacterExceedLimitStage, rentalSupportCharacterId, rentalZurId,
           rentalZurExceedLimitStage, rentalWeaponId, powerTotal, powerCharacter, powerSupport, powerZur, powerWeapon)
};

struct BATTLE_START_RES : ChangedRecords
{
    int64_t userStageId = 0;  ///< the number of this battle
    std::vector<int> drop;    ///< rows of its drop table
    FIELDS_AFTER(ChangedRecords, BATTLE_START_RES, userStageId, drop)
};

struct BATTLE_END_REQ
{
    int battleType = 0;
    int64_t userQuestStageId = 0;
    int64_t userStageId = 0;
    std::string action;  ///< "W" for a victory, else "L"
    bool evaluation1 = false, evaluation2 = false, evaluation3 = false;
    bool isFinal = false;
    int tutorialStep = 0;
    int64_t clearTime = 0;  ///< hundredths of a second
    int score = 0;          ///< of a boss rush, like the level
    int lv = 0;
    FIELDS(BATTLE_END_REQ, battleType, userQuestStageId, userStageId, action, evaluation1, evaluation2, evaluation3, isFinal, tutorialStep,
           clearTime, score, lv)
};

struct BATTLE_END_RES : ChangedRecords
{
    std::vector<WonItem> reward, drop, eventPoints;
    Records<UserGachaResultItem> rewardCharacter;
    FIELDS_AFTER(ChangedRecords, BATTLE_END_RES, reward, drop, eventPoints, rewardCharacter)
};

struct STORY_END_RES : ChangedRecords
{
    std::vector<WonItem> reward, drop, eventPoints;
    Records<UserGachaResultItem> rewardCharacter;
    FIELDS_AFTER(ChangedRecords, STORY_END_RES, reward, drop, eventPoints, rewardCharacter)
};

struct HIVE_INFO_REQ
{
    int hiveId = 0;  ///< 0: every tower
    FIELDS(HIVE_INFO_REQ, hiveId)
};

struct HIVE_INFO_RES
{
    Records<UserHive> userHive;
    Records<UserHiveStage> userHiveStage;
    FIELDS(HIVE_INFO_RES, userHive, userHiveStage)
};

struct HIVE_FINISH_REQ
{
    int64_t userStageId = 0;
    bool isCleared = false;
    FIELDS(HIVE_FINISH_REQ, userStageId, isCleared)
};

struct BOSS_RUSH_BEGIN_REQ
{
    int bossrushQuestId = 0;
    int organizeNumber1 = 0;
    FIELDS(BOSS_RUSH_BEGIN_REQ, bossrushQuestId, organizeNumber1)
};

struct BOSS_RUSH_BEGIN_RES : ChangedRecords
{
    int64_t userQuestId = 0;
    FIELDS_AFTER(ChangedRecords, BOSS_RUSH_BEGIN_RES, userQuestId)
};

struct BOSS_RUSH_FINISH_REQ
{
    int64_t userQuestId = 0;
    bool isEuntilEnd = false;  ///< the battle was won
    FIELDS(BOSS_RUSH_FINISH_REQ, userQuestId, isEuntilEnd)
};

struct BOSS_RUSH_FINISH_RES : ChangedRecords
{
    std::shared_ptr<UserBossrush> userBossrush;
    std::shared_ptr<UserBossrushQuest> userBossrushQuest;
    FIELDS_AFTER(ChangedRecords, BOSS_RUSH_FINISH_RES, userBossrush, userBossrushQuest)
};

struct BattleList
{
    int battleStageId = 0;
    int organizeNumber = 0;
    bool isFinal = false;
    FIELDS(BattleList, battleStageId, organizeNumber, isFinal)
};

struct QUEST_BGBEGIN_REQ
{
    int questStageId = 0;
    int questKind = 0;  ///< 1 of the main quest, 4 of an event
    std::vector<BattleList> battleList;
    int questClearTime = 0;
    FIELDS(QUEST_BGBEGIN_REQ, questStageId, questKind, battleList, questClearTime)
};

/// The repeat as it has begun, see UserBackgroundRepeat.
struct QUEST_BGBEGIN_RES : ChangedRecords
{
    int questStageId = 0, questKind = 0, battleState = 0, maxPlayCount = 0, playCount = 0, questClearTime = 0;
    ServerDate startDate, endDate;
    FIELDS_AFTER(ChangedRecords, QUEST_BGBEGIN_RES, questStageId, questKind, battleState, maxPlayCount, playCount, questClearTime, startDate, endDate)
};

/// What a repeat has brought one squad.
struct OrganizeResult
{
    Records<UserCharacter> userCharacterData;
    std::vector<WonItem> reward, drop, eventPoints;
    Records<UserGachaResultItem> rewardCharacter;
    bool box = false;
    FIELDS(OrganizeResult, userCharacterData, reward, drop, eventPoints, rewardCharacter, box)
};

struct QUEST_BGFINISH_RES : ChangedRecords
{
    std::vector<OrganizeResult> organizeResult;
    FIELDS_AFTER(ChangedRecords, QUEST_BGFINISH_RES, organizeResult)
};

}
