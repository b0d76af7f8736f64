#include "battle/enemies/Spawners.h"

#include "platform/Log.h"

#include <glm/gtx/norm.hpp>
#include <numbers>

namespace ziz::Battle {

Spawners::Spawners(BattleContext& battle, EnemyPool& pool) : battle(battle), pool(pool)
{
    auto const& rows = battle.setup.spawners;
    for (auto const* row : rows)
    {
        Spawner spawner{row};
        for (int id : row->refSpawnerIndexes)
            if (auto found = std::ranges::find(rows, id, &Master::BattleSpawnerRecord::id); found != rows.end() && *found != row)
                spawner.references.push_back(size_t(found - rows.begin()));
        spawner.phase = spawner.references.empty() ? Phase::Start : Phase::Inactive;

        SpawnerState state{.id = row->id};
        Plan(spawner, state);
        spawners.push_back(std::move(spawner));
        states.push_back(state);
    }
}

void Spawners::Plan(Spawner& spawner, SpawnerState& state)
{
    auto const& row = *spawner.row;
    auto& dice = battle.dice;
    spawner.delay = float(dice.Between(row.delayMin, row.delayMax));
    int left = dice.Between(row.durationMin, row.durationMax);
    while (left >= 1)
    {
        int const interval = dice.Between(row.intervalMin, row.intervalMax);
        int const count = dice.Between(row.countMin, row.countMax + 1);
        spawner.groups.push_back({float(interval), count});
        state.plannedCount += count;
        left -= std::max(interval, 1);
    }
}

int Spawners::PlannedCount(int battleEnemyId) const
{
    int count = 0;
    for (size_t i = 0; i < spawners.size(); ++i)
        if (spawners[i].row->enemyId == battleEnemyId)
            count += states[i].plannedCount;
    return count;
}

void Spawners::Update(float seconds)
{
    for (size_t i = 0; i < spawners.size(); ++i)
        try
        {
            Step(i, seconds);
        }
        catch (...)
        {
            LogException(std::current_exception(), fmt::format("spawner {}", states[i].id));
        }
}

void Spawners::Step(size_t index, float seconds)
{
    auto& spawner = spawners[index];
    auto& state = states[index];
    switch (spawner.phase)
    {
    case Phase::Inactive:
        switch (Decide(spawner, seconds))
        {
        case Decision::Wait: break;
        case Decision::Start:
            spawner.timer = 0;
            spawner.phase = Phase::Start;
            break;
        case Decision::End:
            state.dieCount = state.plannedCount;
            spawner.phase = Phase::End;
            break;
        }
        break;

    case Phase::Start:
        if (spawner.groups.empty())
            spawner.phase = Phase::ObserveEnd;
        else if (!IsHeldUp(spawner) && (spawner.timer += seconds) >= spawner.delay)
        {
            spawner.timer = 0;
            spawner.phase = Phase::Pause;
        }
        break;

    case Phase::Pause:
        if (IsHeldUp(spawner) || (spawner.timer -= seconds) > 0)
            break;
        spawner.timer = spawner.groups[spawner.nextGroup].interval;
        spawner.leftToSend = spawner.groups[spawner.nextGroup].count;
        ++spawner.nextGroup;
        spawner.phase = Phase::Sending;
        break;

    case Phase::Sending:
        Send(index);
        if (spawner.leftToSend == 0)
            spawner.phase = spawner.nextGroup < spawner.groups.size() ? Phase::Pause : Phase::ObserveEnd;
        break;

    case Phase::ObserveEnd:
        if (state.spawnCount == state.dieCount)
            spawner.phase = Phase::End;
        break;

    case Phase::End:
        break;
    }
    state.isEnded = spawner.phase == Phase::End;
}

void Spawners::Send(size_t index)
{
    auto& spawner = spawners[index];
    auto const& row = *spawner.row;
    for (; spawner.leftToSend > 0; --spawner.leftToSend)
    {
        float const angle = 2 * std::numbers::pi_v<float> * battle.dice.Chance();
        float const distance = row.radius * std::sqrt(battle.dice.Chance());
        glm::vec3 const place(row.position_x + std::cos(angle) * distance, 0, row.position_z + std::sin(angle) * distance);
        if (!pool.Send(row, index, place))
        {
            ranOut.insert(row.enemyId);
            return;
        }
        ranOut.erase(row.enemyId);
        ++states[index].spawnCount;
    }
}

bool Spawners::IsHeldUp(Spawner const& spawner)
{
    int const enemyId = spawner.row->enemyId;
    if (ranOut.contains(enemyId) && pool.HasFree(enemyId))
        ranOut.erase(enemyId);
    return ranOut.contains(enemyId);
}

Spawners::Decision Spawners::Decide(Spawner& spawner, float seconds) const
{
    if (spawner.row->isCheckOrder)
        return DecideByOrder(spawner);
    return spawner.row->timeLimit > 0 ? DecideByTime(spawner, seconds) : DecideByProgress(spawner);
}

bool Spawners::HaveAllEnded(Spawner const& spawner) const
{
    return std::ranges::all_of(spawner.references, [this](size_t index) { return HasEnded(index); });
}

/// The others must end in their order; whoever breaks it brings these enemies on himself.
Spawners::Decision Spawners::DecideByOrder(Spawner const& spawner) const
{
    auto const& references = spawner.references;
    for (size_t i = 1; i < references.size(); ++i)
        if (HasEnded(references[i]) && !HasEnded(references[i - 1]))
            return Decision::Start;
    return HaveAllEnded(spawner) ? Decision::End : Decision::Wait;
}

/// They come unless the others are done with in time. It counts from the first of those.
Spawners::Decision Spawners::DecideByTime(Spawner& spawner, float seconds) const
{
    bool const hasBegun = std::ranges::any_of(spawner.references, [this](size_t index) { return spawners[index].phase != Phase::Inactive; });
    if (spawner.timer <= 0 && !hasBegun)
        return Decision::Wait;
    spawner.timer += seconds;
    if (spawner.timer >= float(spawner.row->timeLimit) * 0.001f)
        return Decision::Start;
    return HaveAllEnded(spawner) ? Decision::End : Decision::Wait;
}

Spawners::Decision Spawners::DecideByProgress(Spawner const& spawner) const
{
    auto const& row = *spawner.row;
    glm::vec3 const place(row.position_x, row.position_y, row.position_z);
    auto isNear = [&](PlayerUnit* unit) { return glm::distance2(unit->Position(), place) <= row.detectRange * row.detectRange; };
    if (row.detectRange > 0 && std::ranges::any_of(battle.units->ActiveUnits(), isNear))
        return Decision::Start;

    if (row.activationProgressRate > 0)
    {
        int planned = 0, dead = 0;
        for (size_t index : spawner.references)
        {
            planned += states[index].plannedCount;
            dead += states[index].dieCount;
        }
        if (planned > 0 && row.activationProgressRate <= float(dead) / float(planned))
            return Decision::Start;
    }
    return HaveAllEnded(spawner) ? Decision::Start : Decision::Wait;
}

}
