// Two fighters and the few rows that their buffs and states need.
#pragma once

#include "rules/EnemyDamageCalcParams.h"
#include "rules/PlayerDamageCalcParams.h"

#include <gtest/gtest.h>

namespace ziz::Battle {

using enum SkillParameterKind;

struct Fighters : testing::Test
{
    enum State { Burn = 1001, OtherBurn = 1011, Shock = 1002, Strong = 2000, Plain = 2001, Barrier = 2002, Percent = 2003, Motion = 2004 };

    Fighters()
    {
        attributes.SetRecords({{.id = Burn, .abnormalConditionId = Burn, .grantRate = 1, .attributeGroupId = 1},
                               {.id = OtherBurn, .abnormalConditionId = OtherBurn, .attributeGroupId = 1},
                               {.id = Shock, .abnormalConditionId = Shock, .grantRate = 1, .attributeGroupId = 2}});
        conditions.SetRecords(
            {{.id = Burn, .duration = 10, .stackLimit = 3, .buffKind = 2, .paramId1 = DoTDamage, .value1_2 = 1},
             {.id = OtherBurn, .duration = 10, .stackLimit = 3, .buffKind = 2, .paramId1 = DoTDamage, .value1_2 = 1},
             {.id = Shock, .duration = 5, .buffKind = 2, .paramId1 = Paralysis, .value1_1 = 1},
             {.id = Strong, .duration = 10, .stackLimit = 3, .icon = "2", .description = "strong", .paramId1 = DamageBuff, .value1_1 = 5},
             {.id = Plain, .duration = 10, .stackLimit = 3, .paramId1 = AttackBuff, .value1_1 = 5},
             {.id = Barrier, .duration = 10, .paramId1 = AttributeBarrierByHp, .value1_1 = 1},
             {.id = Percent, .duration = 10, .stackLimit = 2, .buffKind = 2, .paramId1 = DoTDamagePerMaxHP, .value1_2 = 0.5f, .value1_3 = 2}});
        stats.unitNumber = 1;
        stats.attribute = AttributeType::RED;
        stats.attributeCoef = 120;
        stats.hit = 1000;
        stats.fighting = stats.shooting = 1000;
        stats.attack = stats.standardAttack = 2000;
        stats.abnormalStatus = 10;
        stats.maxHp = stats.currentHp = 1000;
        enemyStats.hp = 10'000;
        enemyStats.defence = enemyStats.specialDefence = 1;
        enemyStats.attack = 100;
        enemyStats.hit = 1000;
    }

    static std::shared_ptr<BuffStartParam> When(SkillConditionKind kind, std::array<float, 5> values = {})
    {
        auto start = std::make_shared<BuffStartParam>();
        start->startType = kind;
        start->values = values;
        return start;
    }

    /// A passive buff that waits for its condition.
    static Buff Passive(SkillParameterKind kind, std::array<float, 5> values, std::shared_ptr<BuffStartParam> start = When(SkillConditionKind::Always))
    {
        auto buff = MakeBuff({kind, SkillTargetKind::Self, values}, std::move(start));
        buff->isPassive = true;
        return buff;
    }

    static void Give(DamageCalcParams& record, SkillParameterKind kind, float value)
    {
        record.AddActiveBuffList(Passive(kind, {value}));
        record.CheckBuffStartByAlways();
    }

    static std::shared_ptr<AbnormalParam> MakeState(int id, float strength = 0)
    {
        auto const* row = Master::AbnormalConditionMaster::GetById(id).at(0);
        auto state = std::make_shared<AbnormalParam>(*row, MakeBuff(row->Effect(), std::make_shared<BuffStartParam>()));
        state->status.BaseValue = 100;
        state->attackBaseDamage = strength;
        return state;
    }

    Master::AttributeMaster attributes;
    Master::AbnormalConditionMaster conditions;
    Master::BaseSkillMaster skills;

    struct Body : CombatOwner
    {
        DamageResult ApplyDamage(DamageResult hit) override
        {
            hits.push_back(hit.ActualDamageValue);
            return hit;
        }
        void UpdateAttackMotion(int id, bool isValid) override { motions.emplace_back(id, isValid); }

        std::vector<int> hits;
        std::vector<std::pair<int, bool>> motions;
    };

    UnitStats stats;
    EnemyStats enemyStats;
    Dice dice{1};
    Surroundings surroundings{dice};
    Body unitBody, enemyBody;
    PlayerDamageCalcParams& unit() { return unitRecord ? *unitRecord : unitRecord.emplace(stats, surroundings, unitBody); }
    EnemyDamageCalcParams& enemy() { return enemyRecord ? *enemyRecord : enemyRecord.emplace(enemyStats, surroundings, enemyBody); }

private:
    std::optional<PlayerDamageCalcParams> unitRecord;
    std::optional<EnemyDamageCalcParams> enemyRecord;
};

}
