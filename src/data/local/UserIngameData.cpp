#include "data/local/UserIngameData.h"

namespace ziz::LocalData {

#define PART(key, member) {key, uint32_t(offsetof(UserIngameData, member)), &TypeOf<std::remove_cvref_t<decltype(std::declval<UserIngameData&>().member)>>}

/// The file is flat, and its keys are older than the parts.
FieldList UserIngameData::StoredFields()
{
    constexpr uint32_t starsAt = offsetof(UserIngameData, battle.stars);
    static constexpr Field fields[] = {
        PART("IsQuestRunning", isRunning),
        PART("lastQuestType", last.type),
        PART("lastQuestStageId", last.stageId),
        PART("questType", quest.type),
        PART("questStageId", quest.stageId),
        PART("simulationId", quest.mapId),
        PART("userSortieOrganizeNum", squads),
        PART("userQuestStageId", quest.id),
        PART("userStageId", battle.id),
        PART("dropIds", battle.drops),
        PART("battleStageId", battle.stageId),
        PART("finalBattle", battle.isFinal),
        PART("playerGroupNum", battle.squad),
        PART("enemyGroupInfoNumber", battle.enemy),
        PART("isQuestEndCall", isQuestEndCall),
        PART("isHiveEndCall", isHiveEndCall),
        {"achievement1", starsAt, &TypeOf<bool>},
        {"achievement2", starsAt + 1, &TypeOf<bool>},
        {"achievement3", starsAt + 2, &TypeOf<bool>},
        PART("isCleared", battle.isWon),
        PART("followUseCount", quest.lentBefore),
        PART("skipSimulation", battle.skipSimulation),
        PART("lastEventId", quest.eventId),
        PART("hiveUserStageId", hiveUserStageId),
        PART("isSuspendBattle", quest.isTakenUp),
        PART("lastBossRushId", lastBossRushId),
        PART("lastBossRushTotalScore", lastBossRushTotalScore),
    };
    return fields;
}

#undef PART

void UserIngameData::StartQuest(Quest begun)
{
    quest = std::move(begun);
    last = {quest.type, quest.stageId};
    battle = {};
    isEndOwed = false;
}

void UserIngameData::EndBattle(std::array<bool, 3> stars, bool isWon, bool isOver)
{
    battle = {.isFinal = battle.isFinal, .stars = stars, .isWon = isWon};
    isEndOwed = isOver;
}

void UserIngameData::EndQuest(int lentToday)
{
    quest = {.lentBefore = lentToday};
    isEndOwed = false;
}

void UserIngameData::OnSave()
{
    bool const isTower = quest.type == QuestType::Hive;
    isRunning = IsQuestRunning();
    isHiveEndCall = isEndOwed && isTower;
    isQuestEndCall = isEndOwed && !isTower;
    hiveUserStageId = isTower ? quest.id : 0;
}

}
