#include "battle/QuestBattleHost.h"

#include "api/ApiManager.h"
#include "api/Tutorial.h"
#include "app/backkey/BackKeyManager.h"
#include "app/scene/PlayStory.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/ActionPartResultSceneArgument.h"
#include "app/scene/argument/OrganizeSceneArgument.h"
#include "app/scene/argument/TitleSceneArgument.h"
#include "app/window/ErrorDialogManager.h"
#include "battle/flow/BattleReport.h"
#include "data/quest/BattleData.h"
#include "data/quest/BattleResultData.h"
#include "data/quest/BossRushData.h"
#include "data/quest/SortieData.h"
#include "data/runtime/RuntimeData.h"
#include "master/quest/Story.h"

namespace ziz::Battle {

namespace {

/// What the units of the sortie go on with.
void StoreUnits(std::vector<BattleReport::Unit> const& units, auto store)
{
    auto const& runtime = *RuntimeData::Instance();
    auto const group = runtime.sortieData.getGroup(runtime.battleData.SortieGroupId);
    if (!group)
        return;
    for (auto& place : group->Units)
        for (auto const& unit : units)
            if (!place.isEmpty() && place.record.unitId == unit.unitNumber)
                store(place, unit);
}

/// Of a battle that the server never heard of: nothing was won, and the map is as before it.
data::rt::BattleResultData Unreported(BattleOutcome const& outcome)
{
    auto const& runtime = *RuntimeData::Instance();
    return {.status = outcome.status, .battleStageId = runtime.battleData.StageId(), .sortieGroupId = runtime.battleData.SortieGroupId,
            .PlayerExpBefore = runtime.userStatus->playerExp, .BattleAchievementGoalResult = outcome.goals, .damageReport = outcome.damageReport};
}

}

void QuestBattleHost::ShowStartError() { ErrorDialogManager::Open(ErrorDialogType::BattleStartError).Forget(); }

Task<> QuestBattleHost::PlayStory(int storyId, bool isStopping, std::function<void(bool)> started)
{
    // Only a few words over the screen let the battle go on.
    bool const isHolding = isStopping || !Master::OrDefault(Master::StoryMaster::GetById(storyId)).isMiniAdv;

    AdventureSceneArgument argument;
    argument.scenarioType = Adventure::ScenarioType::Action;
    argument.advInitialData.emplace();
    argument.advInitialData->callType = Adventure::ADVCallType::Action;
    argument.advInitialData->gameStop = isStopping;
    argument.advInputData.emplace();
    argument.advInputData->scenarioId = storyId;
    argument.storyMasterId = storyId;

    std::optional<BackKeyBlock> block;
    if (isHolding)
        block.emplace();
    auto tell = [=] { started(isHolding); };
    co_await ziz::PlayStory(argument, tell);
}

Task<> QuestBattleHost::Finish(BattleReport report)
{
    if (report.questType == QuestType::Mock)
    {
        OrganizeSceneArgument argument;
        argument.isReturnMockCombat = true;
        SceneManager::Open(argument);
        co_return;
    }
    if (report.questType == QuestType::Tutorial)
    {
        co_await Tutorial::Next();  // else the battle would begin anew
        TitleSceneArgument argument;
        argument.tutorialDownload = true;
        SceneManager::Open(argument);
        co_return;
    }

    auto const& runtime = *RuntimeData::Instance();
    if (auto const quest = runtime.bossRushGroupData.GetBossRushQuestData(runtime.battleData.QuestId); quest && report.questType == QuestType::Bossrush)
    {
        quest->Score = report.score;
        quest->Bonus = report.scoreBonus;
    }
    StoreUnits(report.units, [](auto& place, auto const& unit) { place.unableFightEstimate = unit.unableFight; });

    BattleOutcome outcome{.status = report.status,
                          .goals = report.objectives,
                          .damageReport = std::make_shared<DamageReport>(report.damage),
                          .clearTime = report.clearTime,
                          .areAllEnemiesGone = report.areAllEnemiesGone};
    auto const unknown = Unreported(outcome);
    RuntimeData::Instance()->battleResultData.Clear();
    auto const result = co_await ApiManager::Instance().BattleEnd(std::move(outcome));
    if (!result)
    {
        auto const code = result.response ? ShownCode(result.response->code) : std::string();
        co_await ErrorDialogManager::Open(ErrorDialogType::NetworkError, code);
    }
    if (RuntimeData::Instance()->battleResultData.battleStageId == 0)
    {
        RuntimeData::Instance()->battleResultData = unknown;
        SceneManager::Open(ActionPartResultSceneArgument());
        co_return;
    }

    // A squad that has lost is lost as a whole.
    if (report.status == ResultStatus::Win)
        StoreUnits(report.units, [](auto& place, auto const& unit) {
            place.record.userUnitMaxHp = unit.maxHp;
            place.record.userUnitCurrentHp = unit.currentHp;
            place.record.unableFight = place.record.unableFight || unit.unableFight;
        });
    SceneManager::Open(ActionPartResultSceneArgument());
}

}
