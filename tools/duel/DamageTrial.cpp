#include "DamageTrial.h"

#include "platform/content/ContentRecord.h"
#include "rules/EnemyDamageCalcParams.h"
#include "rules/PlayerDamageCalcParams.h"

#include <iostream>

namespace ziz {

namespace {

using namespace Battle;

struct DamageTrial : ContentRecord<DamageTrial>
{
    struct Player
    {
        int level = 1, attack = 100, fighting = 100, shooting = 100;
        float skillDamage = 0;       ///< percent that his skill adds
        int hit = 100, avoidance = 0, criticalRatio = 0, criticalDamage = 0;
        FIELDS(Player, level, attack, fighting, shooting, skillDamage, hit, avoidance, criticalRatio, criticalDamage)
    };
    struct Enemy
    {
        int level = 1, attack = 100, defence = 1, specialDefence = 1;
        int hit = 100, avoidance = 0, criticalRatio = 0, criticalDamage = 0;
        FIELDS(Enemy, level, attack, defence, specialDefence, hit, avoidance, criticalRatio, criticalDamage)
    };

    Player player;
    Enemy enemy;

    FIELDS(DamageTrial, player, enemy)
};

void PrintHits(std::string_view name, std::function<DamageResult()> const& strike)
{
    constexpr int Hits = 10'000;
    int64_t damage = 0;
    int missed = 0, critical = 0;
    for (int i = 0; i < Hits; ++i)
    {
        auto const hit = strike();
        damage += hit.ActualDamageValue;
        missed += !hit.IsHit;
        critical += hit.IsCritical;
    }
    std::cout << fmt::format("{:<8}{:>9}{:>8}%{:>8}%\n", name, damage / Hits, missed * 100 / Hits, critical * 100 / Hits);
}

}

void PrintDamageTrial(std::filesystem::path const& file)
{
    auto const trial = DamageTrial::Load(file);
    auto const& player = trial->player;
    auto const& enemy = trial->enemy;
    UnitStats unitStats{.level = player.level, .fighting = player.fighting, .shooting = player.shooting, .hit = player.hit, .avoidance = player.avoidance,
                        .criticalRatio = player.criticalRatio, .criticalDamage = player.criticalDamage, .attack = player.attack, .standardAttack = player.attack,
                        .maxHp = 1, .currentHp = 1, .pilotSkill = {.id = 1, .damageBuff = player.skillDamage}};
    EnemyStats enemyStats;
    enemyStats.level = enemy.level;
    enemyStats.attack = enemy.attack;
    enemyStats.defence = enemy.defence;
    enemyStats.specialDefence = enemy.specialDefence;
    enemyStats.hit = enemy.hit;
    enemyStats.avoid = enemy.avoidance;
    enemyStats.criticalRate = enemy.criticalRatio;
    enemyStats.criticalDamage = enemy.criticalDamage;

    Dice dice{1};
    Surroundings surroundings{dice};
    CombatOwner nobody;
    PlayerDamageCalcParams unit{unitStats, surroundings, nobody};
    EnemyDamageCalcParams other{enemyStats, surroundings, nobody};
    std::cout << "          damage   missed critical\n";
    PrintHits("blade", [&] { return unit.CalcNormalDamage(other, {.attackType = CalcAttackType::Melee}); });
    PrintHits("gun", [&] { return unit.CalcNormalDamage(other, {.attackType = CalcAttackType::Ranged}); });
    PrintHits("skill", [&] { return unit.CalcSkillDamage(other, {.skillType = CalcSkillType::PilotSkill}); });
    PrintHits("enemy", [&] { return other.CalcEnemyToPlayerDamage(unit, DamageType::NORMAL); });
}

}
