// The enemies of a battle: each kind has a pool of them, from which spawners send them on the field.
#pragma once

#include "battle/enemies/EnemyBase.h"
#include "battle/enemies/Spawners.h"

namespace ziz::Battle {

class EnemyManager final : public EnemySide, public EnemyPool
{
public:
    explicit EnemyManager(BattleContext& battle) : battle(battle) {}

    Task<> Init() override;
    void Update() override;

    std::vector<Enemy*> const& Enemies() const override { return onField; }
    std::span<SpawnerState const> Spawners() const override { return spawners->States(); }

    void NoticeStopAll(bool isStop) override;
    /// All who are on the field now.
    void SetPause(bool isOn);
    void ForceStop() override;
    void StopSE() override;

    // For the enemies
    BattleContext& Battle() { return battle; }
    void NoticeDead(EnemyBase& enemy);

private:
    /// The enemies of one row of the encounter.
    struct Kind
    {
        int battleEnemyId;
        std::unique_ptr<EnemyStats> stats;
        std::vector<std::unique_ptr<EnemyBase>> all;
        std::vector<EnemyBase*> free;
    };

    void AddKind(int battleEnemyId);
    bool HasFree(int battleEnemyId) override { return !KindOf(battleEnemyId).free.empty(); }
    bool Send(Master::BattleSpawnerRecord const& spawner, size_t spawnerIndex, glm::vec3 place) override;
    Kind& KindOf(int battleEnemyId) { return *std::ranges::find(kinds, battleEnemyId, &Kind::battleEnemyId); }
    void TellOfFirstEnemies();

    BattleContext& battle;
    std::optional<Battle::Spawners> spawners;
    std::vector<Kind> kinds;
    std::vector<Enemy*> onField;
    int lives = 0;
    bool isStopped = false, isEnded = false;
    bool isFirstLessonTold = false;
};

}
