#pragma once

#include "framework/store/LocalData.h"
#include "master/Enums.h"

namespace ziz::LocalData {

/// The quest that runs on this device, its battle, and which quest was the last one. Everyone reads the parts; they change only by the
/// steps of a quest's course, each as a whole. At each login the server tells what really runs. None of the steps saves the record.
class UserIngameData : public Record<UserIngameData>
{
public:
    static constexpr std::string_view FileName = "UserIngameData";

    struct LastQuest
    {
        QuestType type{};
        int stageId = 0;
    };

    struct Quest
    {
        QuestType type{};
        int stageId = 0;     ///< of the master row: a stage, or the quest of a boss rush
        int64_t id = 0;      ///< the server's number of this play
        int mapId = 0;       ///< 0 without one, or until it is made
        int eventId = 0;
        int lentBefore = 0;  ///< friends' units used that day, without the one that this quest borrows: so much more it costs
        bool isTakenUp = false;  ///< after an interruption
    };

    struct Battle
    {
        int64_t id = 0;  ///< the server's number
        int stageId = 0;
        bool isFinal = false;
        int squad = 0;   ///< the sortie group that fights
        int enemy = 0;   ///< the group that it met on the map
        std::vector<int> drops;
        int skipSimulation = 0;  ///< as the event of a quest without a map says
        std::array<bool, 3> stars{};  ///< of the last battle that ended, like the next
        bool isWon = false;
    };

    LastQuest const& Last() const { return last; }
    Quest const& Running() const { return quest; }
    Battle const& Fight() const { return battle; }

    bool IsQuestRunning() const { return (quest.stageId != 0 || quest.mapId != 0) && last.stageId != 0; }
    /// The squad of sortie group 1 or 2; 0 for none.
    int SortieSquad(int group) const { return size_t(group) <= squads.size() && group > 0 ? squads[size_t(group) - 1] : 0; }
    bool IsOut(int squad) const { return IsQuestRunning() && (SortieSquad(1) == squad || SortieSquad(2) == squad); }
    void SendOut(int squad1, int squad2) { squads = {squad1, squad2}; }

    void StartQuest(Quest begun);
    void EnterMap(int mapId) { quest.mapId = mapId; }
    void TakeUp() { quest.isTakenUp = true; }
    void StartBattle(Battle begun) { battle = std::move(begun); }
    /// `isOver`: the server must yet be told that the quest is over, too.
    void EndBattle(std::array<bool, 3> stars, bool isWon, bool isOver);
    /// Today so many friends' units were used.
    void EndQuest(int lentToday);

    /// Practice and the tutorial have no quest around their battle.
    void FightWithoutQuest(QuestType type) { quest.type = type; }
    /// The server repeats this quest.
    void RememberLast(LastQuest repeated) { last = repeated; }

    int lastBossRushId = 0;  ///< whose page was shown last, with this score
    int lastBossRushTotalScore = 0;

    template <class = UserIngameData>
    static FieldList Fields() { return StoredFields(); }

private:
    static FieldList StoredFields();
    void OnSave() override;

    LastQuest last;
    Quest quest;
    Battle battle;
    std::vector<int> squads = {0, 0};
    bool isEndOwed = false;

    // Only written, for whoever looks into the file.
    bool isRunning = false, isQuestEndCall = false, isHiveEndCall = false;
    int64_t hiveUserStageId = 0;
};

}
