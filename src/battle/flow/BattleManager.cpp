#include "battle/flow/BattleManager.h"

#include "battle/flow/BattleReport.h"
#include "platform/Frame.h"
#include "platform/Log.h"

namespace ziz::Battle {

namespace {

/// One part's error costs that part this frame, not the others theirs.
template <class Step>
void Guarded(std::string_view part, Step step)
{
    try
    {
        step();
    }
    catch (...)
    {
        LogException(std::current_exception(), part);
    }
}

}

Task<bool> BattleManager::Prepare(BattleContext& battle)
{
    try
    {
        std::vector<Task<>> tasks;
        tasks.push_back(battle.host->LoadStage(battle.setup.stage));
        tasks.push_back(battle.units->Init(battle.setup.squad));
        tasks.push_back(battle.enemies->Init());
        co_await All(std::move(tasks));

        battle.time.Init();
        battle.conditions.Init();
        battle.stories.Init();
        co_return true;
    }
    catch (...)
    {
        LogException(std::current_exception(), "the start of a battle");
    }
    battle.host->ShowStartError();
    co_return false;
}

void BattleManager::OnTransition()
{
    battle.enemies->OnInitializeCompleted();
    battle.units->OnTransition();
}

void BattleManager::GameEnter()
{
    battle.conditions.GameEnter();
    state = BattleStateType::Ready;
}

void BattleManager::Update(float seconds)
{
    battle.time.SetDelta(seconds);
    battle.tutorial.Update();
    switch (state)
    {
    case BattleStateType::Initializing: break;
    case BattleStateType::Ready: UpdateReady(); break;
    case BattleStateType::Main: UpdateMain(); break;
    case BattleStateType::Result: UpdateResult(); break;
    }
}

void BattleManager::UpdateReady()
{
    if (*ready != ReadyStep::SetMoving)
        battle.units->StartActionUpdate();
    switch (*ready)
    {
    case ReadyStep::SetMoving:
        *ready = ReadyStep::Moving;
        battle.units->StartActionSetDestination(battle.setup.stage.EndPosition(), [step = ready] { *step = ReadyStep::StartBar; });
        break;
    case ReadyStep::Moving:
        break;
    case ReadyStep::StartBar:
        battle.host->ShowStateBar(BattleStateBarType::Start);
        if (auto* unit = FirstLiving())
            battle.host->PlayVoice(unit->Stats().characterId, BattleVoice::Start);
        *ready = ReadyStep::Scenario;
        break;
    case ReadyStep::Scenario:
        if (battle.setup.isIntroBattle)
        {
            *ready = ReadyStep::Tutorial;
            battle.tutorial.state = TutorialState::BattleStart_01;
            battle.tutorial.PlayAdv([step = ready] { *step = ReadyStep::Finish; });
            break;
        }
        battle.stories.Update();
        if (battle.stories.IsEnd())
            *ready = ReadyStep::Finish;
        break;
    case ReadyStep::Tutorial:
        break;
    case ReadyStep::Finish:
        battle.conditions.GameStart();
        state = BattleStateType::Main;
        break;
    }
}

void BattleManager::UpdateMain()
{
    if (battle.conditions.IsGameEnd())
    {
        battle.time.StopLimitAlert();
        state = BattleStateType::Result;
        return;
    }

    battle.input.Update(GetFrame().input, float(GetFrame().size.x));
    Guarded("the battle's clock", [&] { battle.time.Update(); });
    Guarded("hit stops", [&] { battle.hitStops.Update(battle.time.Delta()); });
    Guarded("the player's units", [&] { battle.units->Update(); });
    Guarded("the enemies", [&] { battle.enemies->Update(); });
    battle.timers.Update(battle.time.Delta());
    Guarded("the HUD", [&] {
        battle.lockOns.Update(GetClock().unscaledDelta, battle.hud->IsActiveCutin());
        battle.surroundings.UpdateDps(battle.time.Delta());
        battle.hud->Update();
    });
    Guarded("a battle's stories", [&] { battle.stories.Update(); });
    if (!battle.conditions.IsGameEnd())
        battle.conditions.CheckUpdate();
}

void BattleManager::UpdateResult()
{
    Guarded("the player's units", [&] { battle.units->Update(); });
    Guarded("the enemies", [&] { battle.enemies->Update(); });
    battle.timers.Update(battle.time.Delta());
    if (isEnded)
        return;
    battle.time.ResetTimeScale();
    battle.enemies->StopSE();

    if (!battle.conditions.IsRetire())
    {
        battle.stories.Update();
        if (!battle.stories.IsEnd())
            return;
        PlayResult();
    }
    isEnded = true;
    battle.host->Finish(MakeReport(battle)).Forget();
}

void BattleManager::PlayResult()
{
    bool const isWon = battle.conditions.Result() == ResultStatus::Win;
    battle.host->PlaySound(isWon ? BattleSound::Win : BattleSound::Lose);
    battle.host->ShowStateBar(isWon ? BattleStateBarType::Finish : BattleStateBarType::Failed);

    auto const* speaker = battle.units->ActiveUnits().empty() ? battle.units->LastDeadUnit() : FirstLiving();
    if (speaker)
        battle.host->PlayVoice(speaker->Stats().characterId, isWon ? BattleVoice::Win : BattleVoice::Lose);
}

PlayerUnit* BattleManager::FirstLiving() const
{
    for (auto const& unit : battle.setup.squad)
        if (auto* fighter = battle.units->FindActive(unit.unitNumber); fighter && !fighter->IsDead())
            return fighter;
    return nullptr;
}

}
