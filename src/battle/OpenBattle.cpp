#include "battle/OpenBattle.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/BattleSceneArgument.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "battle/BattleSetup.h"
#include "battle/Duel.h"
#include "battle/QuestBattleHost.h"
#include "battle/flow/BattleReport.h"
#include "platform/Clock.h"
#include "utility/Random.h"

namespace ziz::Battle {

namespace {

/// As if each unit had done its share, and lost a fifth of its hit points in a victory.
BattleReport ReportOf(BattleSetup const& setup, ResultStatus status)
{
    constexpr int lost = 5, seconds = 42, damage = 12'480;
    bool const isWon = status == ResultStatus::Win;
    BattleReport report{.status = status, .questType = setup.questType, .areAllEnemiesGone = isWon, .clearTime = seconds * 100, .score = isWon ? damage : damage / 2};
    for (int const objective : {setup.stage.objectiveId1, setup.stage.objectiveId2, setup.stage.objectiveId3})
        if (objective != 0)
            report.objectives.emplace_back(objective, isWon);
    for (auto const& unit : setup.squad)
    {
        auto& done = report.damage.CharacterReports.emplace_back(unit);
        if (unit.isGate)
            continue;
        int const left = isWon ? std::max(unit.currentHp - unit.maxHp / lost, 1) : 0;
        report.units.push_back({unit.unitNumber, unit.maxHp, left, left == 0});
        done.KillCount = isWon ? unit.unitNumber : 0;
        done.TotalDamageSuffered = unit.currentHp - left;
        int share = damage / unit.unitNumber;
        for (auto& way : done.Details)
            if (way.Kind != ReportOriginAttackKind::Others && way.Kind != ReportOriginAttackKind::PassiveExWeapon)
                way.Detail = {.DamageCaused = share /= 2, .UseCount = share / 100, .missCount = share / 1000};
    }
    return report;
}

Task<ResultStatus> NextOutcome()
{
    auto& outcomes = StandIn::outcomes;
    if (outcomes.empty())
    {
        std::vector<std::string> const answers{"勝利", "敗北"};
        auto const answer = co_await DialogManager::Open<GeneralPurposeWindow>(std::string("戦闘の結果を選んでください。"), answers);
        co_return answer == WindowResult::Ok ? ResultStatus::Win : ResultStatus::Lose;
    }
    auto const next = outcomes.front();
    if (outcomes.size() > 1)
        outcomes.erase(outcomes.begin());
    co_return next;
}

BattleReport FightUnseen(BattleSetup setup)
{
    setup.stories.clear();
    auto const clock = GetClock();
    auto report = Duel(std::move(setup), uint32_t(RandomUtility::RandomInRange(0, std::numeric_limits<int>::max()))).Run();
    GetClock() = clock;
    return report;
}

Task<> EndAtOnce()
{
    auto const setup = BattleSetup::OfRunningQuest();
    QuestBattleHost host;
    if (StandIn::areFought)
        co_return co_await host.Finish(FightUnseen(setup));
    auto const status = co_await NextOutcome();
    co_await host.Finish(ReportOf(setup, status));
}

}

void OpenBattle()
{
    if (StandIn::isOn || !Modules::Scene::IsRegistered(Scenes::Battle))
        EndAtOnce().Forget();
    else
        SceneManager::Open<BattleSceneArgument>();
}

}
