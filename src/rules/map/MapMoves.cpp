#include "rules/map/PieceState.h"

namespace ziz::Simulation {

namespace {

template <class Pieces>
std::vector<int> SquaresOfOthers(Pieces const& pieces, typename Pieces::value_type const& one)
{
    std::vector<int> squares;
    for (auto const& piece : pieces)
        if (piece != one)
            squares.push_back(SquareOf(piece));
    return squares;
}

void ExchangeSquares(auto& one, auto& other)
{
    std::swap(one.currentMassId, other.currentMassId);
    std::swap(one.oldMassId, other.oldMassId);
}

template <class Info>
void GoTo(Info& info, int square)
{
    info.oldMassId = std::exchange(info.currentMassId, square);
}

}

Task<MapPlay::End> MapPlay::Follow(int square)
{
    auto const squad = Chosen();
    auto const other = SquadOn(square);
    if (!std::ranges::count(ReachableSquares(), square))
    {
        if (other)
            chosen = other->GroupNum;
        co_return End();
    }
    if (!other)
        co_return co_await Enter(squad, square);

    waitsFor = "whether two squads change places";
    auto const answer = co_await host.AskSwap(other->GroupNum);
    if (answer == SwapAnswer::Choose)
        chosen = other->GroupNum;
    if (answer == SwapAnswer::Swap)
    {
        ExchangeSquares(squad->info, other->info);
        waitsFor = "two squads that change places";
        co_await host.Swap(PieceOf(squad), PieceOf(other), StepSeconds);
    }
    co_return End();
}

Task<MapPlay::End> MapPlay::MoveByItself(Squad squad)
{
    // Each change of places brings it nearer, so it can't make more of them than there are squares.
    for (size_t tries = 0; tries < map.Masses.size(); ++tries)
    {
        int const next = NextSquare(SquareOf(squad), targets[squad->GroupNum], SquaresOfOthers(squads, squad));
        auto const other = SquadOn(next);
        if (!other || other == squad)
            co_return co_await Enter(squad, next);
        ExchangeSquares(squad->info, other->info);
        waitsFor = "two squads that change places";
        co_await host.Swap(PieceOf(squad), PieceOf(other), StepSeconds);
    }
    MayAct(squad) = false;
    co_return End();
}

Task<MapPlay::End> MapPlay::Enter(Squad squad, int square)
{
    auto const enemy = EnemyOn(square);
    bool const isComing = square != SquareOf(squad);
    MayAct(squad) = false;
    if (isComing)
    {
        GoTo(squad->info, square);
        auto const standing = enemy ? SideOf(squad->info.oldMassId, square) : Standing::Middle;
        waitsFor = "a squad on its way";
        co_await host.Move(PieceOf(squad), square, standing, StepSeconds);
    }
    if (enemy)
        co_return co_await Meet(squad, enemy, !isComing);
    co_await Visit(squad);
    ChooseNext();
    co_return End();
}

/// What lies on its square is taken, or told, once.
Task<> MapPlay::Visit(Squad squad)
{
    auto* const square = map.getMass(SquareOf(squad));
    if (!square)
        co_return;
    auto const& master = square->master;
    if (master.massType == SimulationMassType::StageGimic && master.stageGimmickType == SimulationStageGimmickType::Adventure &&
        !square->stageGimmickActivated())
    {
        square->ActivateGimmick();
        waitsFor = "the stories of a square";
        co_await host.PlayStories(SimulationAdvCondition::StageGimic, master.massId);
    }
    else if (master.massType == SimulationMassType::Item && master.itemMassType == SimulationItemMassType::Recovery && !square->itemAcquired())
    {
        square->AcquireItem(squad->GroupNum);
        squad->userItemMass_AttackForces = float(master.itemMass_PlayerUnitAttackEnhancementRate);
        for (auto& unit : squad->Units)
            if (unit.record.userUnitCurrentHp > 0)
                unit.addHp(int(master.itemMass_RecoveryRate / 100.0 * unit.record.userUnitMaxHp));
        waitsFor = "a squad that is restored";
        co_await host.Heal(squad->GroupNum, master.itemMass_RecoveryRate);
    }
}

Task<MapPlay::End> MapPlay::Act(Enemy enemy)
{
    auto& state = enemy->state;
    int next = state.currentMassId;
    for (size_t tries = 0; tries < map.Masses.size(); ++tries)
    {
        next = NextSquare(state.currentMassId, GoalOf(enemy), SquaresOfOthers(enemies, enemy));
        auto const other = EnemyOn(next);
        if (!other || other == enemy)
            break;
        ExchangeSquares(state, other->state);
        next = state.currentMassId;
        waitsFor = "two groups that change places";
        co_await host.Swap(PieceOf(enemy), PieceOf(other), StepSeconds);
    }

    state.alreadyActing = false;
    auto const squad = SquadOn(next);
    if (next == state.currentMassId || (squad && enemy->group.enemyAction == SimulationEnemyAction::StopAfterMove))
        co_return End();
    GoTo(state, next);
    if (enemy->group.enemyAction == SimulationEnemyAction::Passing)
    {
        int const start = map.master.EnemyUnitInitMassId(enemy->placed.unitId);
        if (next == start)
            state.targetMassId = enemy->group.finalTargetMassId;
        else if (next == enemy->group.finalTargetMassId)
            state.targetMassId = start;
    }
    auto const standing = squad ? SideOf(state.oldMassId, next) : Standing::Middle;
    waitsFor = "a group on its way";
    co_await host.Move(PieceOf(enemy), next, standing, StepSeconds);
    if (squad)
        co_return co_await Meet(squad, enemy);
    co_return End();
}

}
