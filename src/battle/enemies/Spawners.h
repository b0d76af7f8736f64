// When and where a stage's enemies come.
#pragma once

#include "battle/BattleContext.h"

#include <set>

namespace ziz::Battle {

/// Where enemies wait until they are sent. Each encounter row has its own.
class EnemyPool
{
public:
    virtual ~EnemyPool() = default;

    virtual bool HasFree(int battleEnemyId) = 0;
    /// Brings one on the field. False if none is free.
    virtual bool Send(Master::BattleSpawnerRecord const& spawner, size_t spawnerIndex, glm::vec3 place) = 0;
};

/// Each spawner sends groups of its enemy: at once, or when others are done with, someone comes near, or time has passed.
class Spawners
{
public:
    Spawners(BattleContext& battle, EnemyPool& pool);

    void Update(float seconds);
    /// One of its enemies has fallen.
    void CountDead(size_t spawnerIndex) { ++states[spawnerIndex].dieCount; }

    std::span<SpawnerState const> States() const { return states; }
    /// How many come in all battle.
    int PlannedCount(int battleEnemyId) const;

private:
    enum class Phase { Inactive, Start, Pause, Sending, ObserveEnd, End };
    enum class Decision { Wait, Start, End };

    struct Group
    {
        float interval;  ///< seconds until the next one
        int count;
    };

    struct Spawner
    {
        Master::BattleSpawnerRecord const* row;
        std::vector<size_t> references;
        Phase phase{};
        float delay = 0;
        float timer = 0;
        std::vector<Group> groups;
        size_t nextGroup = 0;
        int leftToSend = 0;
    };

    void Plan(Spawner& spawner, SpawnerState& state);
    void Step(size_t index, float seconds);
    void Send(size_t index);
    /// Its enemy ran out, and none has come back yet.
    bool IsHeldUp(Spawner const& spawner);

    Decision Decide(Spawner& spawner, float seconds) const;
    Decision DecideByOrder(Spawner const& spawner) const;
    Decision DecideByTime(Spawner& spawner, float seconds) const;
    Decision DecideByProgress(Spawner const& spawner) const;
    bool HasEnded(size_t index) const { return spawners[index].phase == Phase::End; }
    bool HaveAllEnded(Spawner const& spawner) const;

    BattleContext& battle;
    EnemyPool& pool;
    std::vector<Spawner> spawners;
    std::vector<SpawnerState> states;
    std::set<int> ranOut;     ///< encounter rows
};

}
