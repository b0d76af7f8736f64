// A quest whose answers are lost, or whose program ends, costs and brings just what it does without trouble.
#include "PlayFixture.h"

#include "data/local/UserIngameData.h"
#include "data/quest/BattleData.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/QuestCourse.h"
#include "data/quest/SimulationMap.h"
#include "data/quest/SortieData.h"

using namespace ziz;
using data::rt::ResultStatus;

namespace {

ENUM(Ending, Won, Lost, GivenUp)

struct QuestCase
{
    QuestType type;
    int stage;
    Task<Result> (QuestApi::*begin)(int);
    std::vector<std::string> paths;  ///< of the requests in its life
};

std::vector<QuestCase> const kinds = {
    {QuestType::Main, 1, &QuestApi::MainQuestStart, {"quest/main/begin", "battle/begin", "battle/finish", "quest/main/finish"}},
    {QuestType::Ticket, 1, &QuestApi::TicketQuestStart, {"quest/ticket/begin", "battle/begin", "battle/finish", "quest/ticket/finish"}},
    {QuestType::Hive, 11, &QuestApi::StartHive, {"hive/begin", "battle/begin", "battle/finish", "hive/finish"}},
    {QuestType::Event, 1002, &QuestApi::EventQuestStart, {"event/quest/stage/begin", "battle/begin", "battle/finish", "event/quest/stage/finish"}},
    {QuestType::Bossrush, 1, &QuestApi::BossRushBegin, {"bossrush/begin", "battle/begin", "battle/finish", "bossrush/finish"}}};

}

struct InterruptedQuest : PlayFixture
{
    static LocalData::UserIngameData const& Record() { return *LocalDataModel::Get<LocalData::UserIngameData>(); }

    /// What chance has no part in. Each victory teaches the pilots and counts for missions, so that one too many shows.
    static std::string Summary()
    {
        auto const& status = *User().userStatus;
        std::string text = fmt::format("fuel {}, dia {}, exp {}, tries {}", Runtime().userStatus.Stamina(), status.diaFree, status.playerExp, status.challengesToday);
        for (auto const& pilot : User().userCharacterData.data)
            if (pilot->battleCount > 0)
                text += fmt::format(", pilot {}: {}", pilot->characterId, pilot->battleCount);
        for (auto const* item : Master::ItemMaster::Where(&Master::ItemRecord::itemKind, ItemKind::QuestTicket))
            text += fmt::format(", ticket {}: {}", item->id, Runtime().itemData.getItemNum(item->id));
        for (auto const& tower : User().userHiveData.data)
            text += fmt::format(", tower {}: {} to {}", tower->hiveId, tower->times, tower->arrivalStageId);
        for (auto const& mission : User().userMissionData.data)
            text += fmt::format(", mission {}: {}", mission->missionId, mission->achievementValue);
        return text;
    }

    bool Fight(Ending ending, int enemy, int battle)
    {
        if (!Await(client->BattleStart(1, enemy, battle)))
            return false;
        if (ending == Ending::GivenUp)
            return bool(Await(client->QuestEnd()));
        isFought = true;
        BattleOutcome const outcome{.status = ending == Ending::Won ? ResultStatus::Win : ResultStatus::Lose, .goals = {{1, true}, {2, true}, {3, true}}};
        return bool(Await(client->BattleEnd(outcome)));
    }

    /// From where the quest stands to its end. False as soon as an answer is lost.
    bool GoOn(Ending ending)
    {
        auto const quest = Record().Running();
        if (!data::rt::HasMap(quest.type, quest.stageId))
            return Fight(ending, 0, data::rt::OnlyBattleOf(quest.type, quest.stageId));
        if (ending == Ending::Lost && isFought)
            return bool(Await(client->QuestEnd()));
        auto const map = Runtime().simulationData.GetSimulationMap(Master::QuestStageMaster::GetById(quest.stageId)->simulationId);
        for (auto const groups = map->EnemyGroupInfo; auto const& group : groups)
        {
            if (!Fight(ending, group->unitNum(), group->group.battleStageId))
                return false;
            if (!Record().IsQuestRunning())
                return true;
            if (ending == Ending::Lost)
                return bool(Await(client->QuestEnd()));
        }
        return true;
    }

    std::string Play(QuestCase const& kind, Ending ending, std::string const& lost = {})
    {
        JoinAs("Far");
        isFought = false;
        data::rt::OrganizeInfo::SetSortie(1, 0);
        if (kind.type == QuestType::Event)
        {
            EXPECT_TRUE(Await(client->EventStoryQuestStart(1001)));
            EXPECT_TRUE(Await(client->EventStoryQuestEnd()));
        }
        if (!lost.empty())
            TellServer("trouble=Lost&times=3&path=" + lost);
        bool const hasBegun = bool(Await((*client.*kind.begin)(kind.stage)));
        bool const isDone = hasBegun && GoOn(ending);
        EXPECT_TRUE(isDone || !lost.empty()) << ToString(kind.type);
        TellServer("trouble=None");
        if (!isDone)
        {
            UseDevice("Far");
            client->LoadAuthInfo();
            Login();
            EXPECT_TRUE(!Record().IsQuestRunning() || GoOn(ending)) << ToString(kind.type) << " after " << lost;
        }
        EXPECT_FALSE(Record().IsQuestRunning());
        EXPECT_TRUE(Await(client->UserInfo()));
        return Summary();
    }

    bool isFought = false;
};

/// Only a boss rush is never taken up again: what was not fought to its end there is given up, and has cost nothing.
TEST_F(InterruptedQuest, CostsAndBringsWhatAnUndisturbedOneDoes)
{
    for (auto const& kind : kinds)
    {
        auto const givenUp = Play(kind, Ending::GivenUp);
        for (auto const ending : {Ending::Won, Ending::Lost, Ending::GivenUp})
        {
            auto const undisturbed = Play(kind, ending);
            for (auto const& path : kind.paths)
            {
                bool const isLeft = kind.type == QuestType::Bossrush && path.ends_with("/begin");
                EXPECT_EQ(Play(kind, ending, path), isLeft ? givenUp : undisturbed) << ToString(kind.type) << ' ' << ToString(ending) << " after " << path;
            }
        }
    }
}
