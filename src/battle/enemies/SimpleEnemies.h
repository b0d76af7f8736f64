// Enemies of the least kind: they run at the nearest unit and use their attacks as their table says.
// For fights that nobody watches.
#pragma once

#include "battle/enemies/Spawners.h"
#include "rules/EnemyDamageCalcParams.h"

namespace ziz::Battle {

class SimpleEnemies;

class SimpleEnemy final : public Enemy, public CombatOwner
{
public:
    SimpleEnemy(SimpleEnemies& side, BattleContext& battle, EnemyStats const& stats);

    void Reset(Master::BattleSpawnerRecord const& spawner, size_t spawnerIndex, glm::vec3 place, int life);
    void Update();

    std::string const& ObjectName() const override { return stats.master->Name(); }
    AttributeType Attribute() const override { return stats.attribute; }
    int AttributeCoef() const override { return stats.attributeCoef; }
    int CurrentHp() const override { return currentHp; }
    int MaxHp() const override { return stats.hp; }
    glm::vec3 Position() const override { return position; }
    glm::vec3 Forward() const override { return forward; }
    float Radius() const override { return 5; }
    DamageResult ApplyDamage(DamageResult result) override;
    bool IsKnockDown() const override { return false; }
    bool IsDead() const override { return currentHp < 1; }
    bool IsFinish() const override { return IsDead(); }
    bool IsNotTargeted() const override { return IsDead(); }
    DamageCalcParams& CombatRecord() override { return record; }
    int LifeNumber() const override { return life; }

    EnemyStats const& Stats() const override { return stats; }
    EnemyDamageCalcParams& Record() override { return record; }
    void NoticeStopEnemy(bool isStop, bool) override { isStopped = isStop; }

    int BattleEnemyId() const { return battleEnemyId; }
    size_t SpawnerIndex() const { return spawnerIndex; }
    int DropId() const { return dropId; }

private:
    PlayerUnit* FindNearest() const;
    void Attack(PlayerUnit& unit, Master::EnemyActionSetRecord const& action);

    SimpleEnemies& side;
    BattleContext& battle;
    EnemyStats const& stats;
    EnemyDamageCalcParams record;
    glm::vec3 position{0};
    glm::vec3 forward{0, 0, -1};
    int currentHp = 0;
    int life = 0;
    int battleEnemyId = 0;
    size_t spawnerIndex = 0;
    int dropId = 0;
    bool isStopped = false;
    float busyFor = 0;
    std::vector<float> coolTimes;  ///< of each action
};

class SimpleEnemies final : public EnemySide, public EnemyPool
{
public:
    explicit SimpleEnemies(BattleContext& battle) : battle(battle) {}

    Task<> Init() override;
    void Update() override;

    std::vector<Enemy*> const& Enemies() const override { return onField; }
    std::span<SpawnerState const> Spawners() const override { return spawners->States(); }

    void NoticeStopAll(bool isStop) override { isStopped = isStop; }
    void ForceStop() override { isStopped = true; }

    void NoticeDead(SimpleEnemy& enemy);

private:
    struct Kind
    {
        int battleEnemyId;
        std::unique_ptr<EnemyStats> stats;
        std::vector<std::unique_ptr<SimpleEnemy>> all;
        std::vector<SimpleEnemy*> free;
    };

    bool HasFree(int battleEnemyId) override { return !KindOf(battleEnemyId).free.empty(); }
    bool Send(Master::BattleSpawnerRecord const& spawner, size_t spawnerIndex, glm::vec3 place) override;
    Kind& KindOf(int battleEnemyId) { return *std::ranges::find(kinds, battleEnemyId, &Kind::battleEnemyId); }

    BattleContext& battle;
    std::optional<Battle::Spawners> spawners;
    std::vector<Kind> kinds;
    std::vector<Enemy*> onField;
    int lives = 0;
    bool isStopped = false;
};

}
