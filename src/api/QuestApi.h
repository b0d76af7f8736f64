// Quests from their beginning to their end, the battles in between, the tower, boss rushes, and the background repeat. The running
// quest is kept on the device, so that it can be taken up again, and the player's records are up to date when an operation returns.
#pragma once

#include "api/QuestRecords.h"
#include "api/SyncApi.h"
#include "api/UnitRecords.h"
#include "data/quest/ResultStatus.h"

namespace data::rt { struct ItemContainer; }
namespace ziz::Battle { struct DamageReport; }

namespace ziz {

/// How a battle ended.
struct BattleOutcome
{
    data::rt::ResultStatus status = data::rt::ResultStatus::Retreat;
    std::vector<std::pair<int, bool>> goals;  ///< the battle's three, by id, and whether they were reached
    std::shared_ptr<Battle::DamageReport const> damageReport;
    int64_t clearTime = 0;          ///< hundredths of a second
    bool areAllEnemiesGone = true;  ///< for the stars of a quest
};

class QuestApi : public virtual SyncApi
{
public:
    /// With the squads that OrganizeInfo has sent out. Fatal, and nothing is sent, if stamina or tickets don't suffice.
    Task<Result> MainQuestStart(int stageId);
    Task<Result> TicketQuestStart(int stageId);
    Task<Result> MaterialQuestStart(int stageId);
    Task<Result> EventQuestStart(int stageId);
    Task<Result> EventStoryQuestStart(int stageId);
    Task<Result> StartHive(int stageId);
    Task<Result> BossRushBegin(int bossRushQuestId);
    /// Further tries at hard stages, for today.
    Task<Result> MainQuestHardModePurchases();

    /// `enemyGroup` is whom the squad met on the map; 0 without one. Then the battle is ready in `RuntimeData::battleData`.
    Task<Result> BattleStart(int sortieGroup, int enemyGroup, int battleStageId);
    /// Brings `RuntimeData::battleResultData` and the map up to date. With the last battle the quest ends, too.
    Task<Result> BattleEnd(BattleOutcome outcome);

    /// Of any kind, also one that is given up. With `TakesRefusals` it is over on the device even if the server refuses to end it.
    Task<Result> QuestEnd(unsigned flags = Usual);
    /// The same for a stage that is only a story, which is cleared by that.
    Task<Result> EventStoryQuestEnd();
    Task<Result> HiveInfo(int hiveId = 0);

    /// After a login: takes from the server what runs, and ends it if nothing is left to be done there.
    Task<Result> TakeRunningQuest();

    /// The server plays the last quest again and again. `QuestBgFinish` brings all that came of it.
    Task<Result> QuestBgBegin();
    Task<Result> QuestBgFinish();

private:
    Task<Result> Start(std::string path, QuestType type, int stageId, int stamina);
    Task<Result> Finish(std::string path, auto request, unsigned flags = Usual);
    /// The weapons that the player doesn't want to keep.
    Task<Result> RecycleWon(std::vector<data::rt::ItemContainer>& won);
};

}
