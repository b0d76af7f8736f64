#include "battle/enemies/SimpleEnemies.h"

#include "rules/PlayerDamageCalcParams.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

namespace {

constexpr float AttackTime = 1;

}

SimpleEnemy::SimpleEnemy(SimpleEnemies& side, BattleContext& battle, EnemyStats const& stats)
    : side(side), battle(battle), stats(stats), record(stats, battle.surroundings, *this), coolTimes(stats.actions.size())
{
}

void SimpleEnemy::Reset(Master::BattleSpawnerRecord const& spawner, size_t index, glm::vec3 place, int newLife)
{
    battleEnemyId = spawner.enemyId;
    spawnerIndex = index;
    dropId = spawner.dropId;
    position = place;
    life = newLife;
    currentHp = stats.hp;
    busyFor = 0;
    isStopped = false;
    std::ranges::transform(stats.actions, coolTimes.begin(), [](auto const* action) { return float(action->initialCooltime); });

    record.ResetParams();
    record.SetCurrentUserHpParam(stats.hp, currentHp);
    record.SetBuffAtStartOfBattle();
    record.SetBuffAfterParamAtStartOfBattle();
}

void SimpleEnemy::Update()
{
    if (IsDead())
        return;
    float const seconds = battle.time.Delta();
    record.Update(seconds);
    for (float& coolTime : coolTimes)
        coolTime -= seconds;
    if (IsDead() || isStopped || record.IsParalysis() || battle.setup.IsMockBattle() || (busyFor -= seconds) > 0)
        return;

    auto* unit = FindNearest();
    if (!unit)
        return;
    glm::vec3 const way = unit->Position() - position;
    float const distance = glm::length(way);

    // The first that is ready, by priority; the first group of an action starts with its ranges.
    Master::EnemyActionSetRecord const* next = nullptr;
    for (size_t i = 0; i < stats.actions.size(); ++i)
        if (coolTimes[i] <= 0 && (!next || stats.actions[i]->priority < next->priority))
            next = stats.actions[i];
    float const range = next ? std::max(next->value1_1, next->value1_2) : 0;

    if (next && distance <= range)
        Attack(*unit, *next);
    else if (distance > unit->Radius() + Radius())
    {
        forward = way / distance;
        position += forward * (float(stats.master->speed) * record.MoveSpeedBuff() * seconds);
    }
}

PlayerUnit* SimpleEnemy::FindNearest() const
{
    PlayerUnit* nearest = nullptr;
    float least = 0;
    for (auto* unit : battle.units->ActiveUnits())
    {
        if (battle.setup.defense && !unit->IsGate())
            continue;
        float const distance = glm::distance2(position, unit->Position());
        if (!nearest || distance < least)
            nearest = unit, least = distance;
    }
    return nearest;
}

void SimpleEnemy::Attack(PlayerUnit& unit, Master::EnemyActionSetRecord const& action)
{
    busyFor = AttackTime;
    coolTimes[size_t(std::ranges::find(stats.actions, &action) - stats.actions.begin())] = float(action.normalCooltime) + AttackTime;

    auto const result = record.CalcEnemyToPlayerDamage(unit.Record(), DamageType::NORMAL, action.attackKind);
    if (result.IsHit)
        unit.ApplyDamage(result);
    else
        battle.hud->PopMiss(unit.Position());
}

DamageResult SimpleEnemy::ApplyDamage(DamageResult result)
{
    if (IsDead())
        return {};
    battle.hud->PopDamage(position, result, false);
    if (battle.setup.IsMockBattle())
        return result;

    currentHp = std::max(currentHp - result.ActualDamageValue, 0);
    if (!IsDead())
        record.CheckBuffStartByHP(float(currentHp) / float(stats.hp) * 100);
    record.SetCurrentUserHpParam(stats.hp, currentHp);
    if (IsDead())
    {
        result.IsDead = true;
        side.NoticeDead(*this);
    }
    return result;
}

Task<> SimpleEnemies::Init()
{
    spawners.emplace(battle, *this);
    for (auto const* spawner : battle.setup.spawners)
    {
        if (std::ranges::find(kinds, spawner->enemyId, &Kind::battleEnemyId) != kinds.end())
            continue;
        auto const* row = Master::BattleEnemyMaster::GetById(spawner->enemyId);
        auto const* master = row ? Master::EnemyMaster::GetById(row->enemyId) : nullptr;
        if (!master)
            throw std::runtime_error(fmt::format("Spawner {} sends an enemy that doesn't exist.", spawner->id));

        auto const level = battle.setup.bossrush ? std::optional(battle.setup.bossrushLevel) : std::nullopt;
        auto& kind = kinds.emplace_back(spawner->enemyId, std::make_unique<EnemyStats>(*master, row->enemyLevel, level));
        int const count = std::min(spawners->PlannedCount(spawner->enemyId), battle.tuning.InstanceMax(master->type));
        for (int i = 0; i < count; ++i)
        {
            kind.all.push_back(std::make_unique<SimpleEnemy>(*this, battle, *kind.stats));
            kind.free.push_back(kind.all.back().get());
        }
    }
    co_return;
}

bool SimpleEnemies::Send(Master::BattleSpawnerRecord const& spawner, size_t spawnerIndex, glm::vec3 place)
{
    auto& free = KindOf(spawner.enemyId).free;
    if (free.empty())
        return false;
    auto* enemy = free.back();
    free.pop_back();
    enemy->Reset(spawner, spawnerIndex, place, ++lives);
    onField.push_back(enemy);
    return true;
}

void SimpleEnemies::Update()
{
    if (isStopped || battle.time.IsPause() || battle.time.isSkillPause)
        return;
    for (size_t i = 0; i < onField.size(); ++i)
        static_cast<SimpleEnemy*>(onField[i])->Update();

    std::erase_if(onField, [this](Enemy* each) {
        if (!each->IsDead())
            return false;
        auto* enemy = static_cast<SimpleEnemy*>(each);
        KindOf(enemy->BattleEnemyId()).free.push_back(enemy);
        return true;
    });
    spawners->Update(battle.time.Delta());
    battle.hud->SetTotalDieCount(TotalDieCount());
}

void SimpleEnemies::NoticeDead(SimpleEnemy& enemy)
{
    spawners->CountDead(enemy.SpawnerIndex());
    battle.conditions.CountDefeat(enemy.Stats().type);
    battle.items.DeadEnemy(enemy.Position(), enemy.DropId());
    if (battle.score.IsCounted())
        battle.hud->SetScore(battle.score.Add(enemy.Stats().enemyId));
}

}
