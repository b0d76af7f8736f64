// A stage of any quest as screens show it: the master row together with the player's progress. What differs between the
// kinds of quest stands in a small class for each.
#pragma once

#include "data/quest/StageBattles.h"
#include "data/runtime/ItemContainer.h"
#include "data/user/Tables.h"
#include "master/event/Event.h"
#include "master/map/BattlesOnMap.h"
#include "master/quest/Difficulty.h"
#include "master/quest/MaterialQuest.h"
#include "master/quest/QuestStage.h"
#include "master/quest/TicketQuest.h"

namespace data::rt {

using ziz::Difficulty;

/// Whether the player has done what a stage, a boss rush or the like asks before it opens.
bool IsOpenedBy(QuestStageCondition condition, int param);
bool IsOpenedBy(QuestStageCondition condition, int param, UserQuestStageData const& stages, UserQuestChapterData const& chapters);

struct MainStageKind
{
    using Master = ziz::Master::QuestStageMaster;
    using Progress = UserQuestStage;
    using Conditions = ziz::Master::QuestStageOrganizeConditionMaster;

    static std::vector<int> BattleStageIds(Master::Record const& stage) { return ziz::Master::BattlesOnMap(stage.simulationId); }

    template <class IsMet>
    static bool IsOpen(Master::Record const& stage, IsMet isMet)
    {
        return isMet(stage.conditionType1, stage.conditionParam1) && isMet(stage.conditionType2, stage.conditionParam2) &&
               isMet(stage.conditionType3, stage.conditionParam3);
    }
    static bool IsOpen(Master::Record const& stage);
};

struct EventStageKind
{
    using Master = ziz::Master::EventQuestStageMaster;
    using Progress = UserEventQuestStageProgress;
    using Conditions = ziz::Master::EventStageOrganizeConditionMaster;

    /// Without a map a stage is one battle.
    static std::vector<int> BattleStageIds(Master::Record const& stage);
    static bool IsOpen(Master::Record const& stage);
    static bool IsOpen(Master::Record const& stage, UserEventQuestData const& played);
};

struct TicketStageKind
{
    using Master = ziz::Master::TicketQuestStageMaster;
    using Progress = UserQuestStage;
    using Conditions = ziz::Master::TicketQuestStageOrganizeConditionMaster;

    static std::vector<int> BattleStageIds(Master::Record const& stage) { return {stage.battleStageId}; }
    static bool IsOpen(Master::Record const&) { return true; }
};

struct MaterialStageKind
{
    using Master = ziz::Master::MaterialQuestStageMaster;
    using Progress = UserQuestStage;
    using Conditions = ziz::Master::MaterialQuestStageOrganizeConditionMaster;

    static std::vector<int> BattleStageIds(Master::Record const& stage) { return {stage.battleId}; }
    static bool IsOpen(Master::Record const&) { return true; }
};

template <class Kind>
class StageView
{
public:
    using Record = typename Kind::Master::Record;
    using Progress = typename Kind::Progress;

    /// Without progress the stage has not been played.
    StageView(Record const& master, std::shared_ptr<Progress> progress)
        : master(master), progress(progress ? std::move(progress) : std::make_shared<Progress>())
    {
    }

    Record const& master;
    std::shared_ptr<Progress> const progress;

    int questId() const { return master.id; }
    bool isOpen() const { return Kind::IsOpen(master); }

    bool cleared() const
    {
        if constexpr (requires { progress->isCleared; })
            return progress->isCleared;
        else
            return progress->cleared;
    }

    /// The three stars.
    std::array<bool, 3> evaluations() const { return {progress->evaluation1, progress->evaluation2, progress->evaluation3}; }
    bool hasAllEvaluations() const { return progress->evaluation1 && progress->evaluation2 && progress->evaluation3; }

    std::string const& subtitle() const
    {
        if constexpr (requires { master.subtitle; })
            return master.subtitle;
        else
            return master.subTitle;
    }

    std::string victoryConditions() const
    {
        if constexpr (requires { master.VictoryCondition(); })
            return master.VictoryCondition().title;
        else
            return "敵全滅";
    }

    std::string loseConditions() const
    {
        if constexpr (requires { master.LoseCondition(); })
            return master.LoseCondition().title;
        else
            return "味方全滅";
    }

    /// What is asked of the squads, see OrganizeCondition.h.
    auto organizeCondition() const { return Kind::Conditions::GetByConditionId(master.organizeConditionId); }

    std::vector<ItemContainer> StageRewards() const
    {
        std::vector<ItemContainer> rewards;
        for (auto const* reward : master.GetStageRewards())
            rewards.emplace_back(*reward);
        return rewards;
    }

    /// What its battles can yield, each thing once.
    std::vector<ItemContainer> StageDrops() const { return DropsOf(Kind::BattleStageIds(master)); }
    /// Whom its battles bring, one entry for each row.
    std::vector<ziz::Master::BattleEnemyRecord const*> GetStageBattleEnemies() const { return BattleEnemiesOf(Kind::BattleStageIds(master)); }
    std::vector<int> GetBattleStageIds() const { return Kind::BattleStageIds(master); }
};

using QuestStage = StageView<MainStageKind>;
using EventQuestStage = StageView<EventStageKind>;
using TicketQuestStage = StageView<TicketStageKind>;
using MaterialQuestStage = StageView<MaterialStageKind>;

template <class Stage>
using StageList = std::vector<std::shared_ptr<Stage>>;

/// What lists offer of a chapter: every cleared stage, and the first that isn't.
template <class Stage>
StageList<Stage> ShownStages(StageList<Stage> const& stages, int chapterId, int difficulty)
{
    StageList<Stage> shown;
    bool hasNext = false;
    for (auto const& stage : stages)
    {
        if (stage->master.chapterId != chapterId || stage->master.difficulty != difficulty || (hasNext && !stage->cleared()))
            continue;
        hasNext |= !stage->cleared();
        shown.push_back(stage);
    }
    return shown;
}

template <class Stage>
std::shared_ptr<Stage> FindStage(StageList<Stage> const& stages, int questId)
{
    auto found = std::ranges::find(stages, questId, [](auto const& stage) { return stage->questId(); });
    return found == stages.end() ? nullptr : *found;
}

}
