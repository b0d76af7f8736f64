#include "Fighters.h"

using namespace ziz;
using namespace ziz::Battle;

namespace {

struct Damage : Fighters
{
    /// The same hit with and without a change, with the same luck.
    float FactorOf(std::function<void(Damage&)> const& change, std::function<int(Damage&)> const& hit)
    {
        Damage plain, changed;
        change(changed);
        return float(hit(changed)) / float(hit(plain));
    }

    void TestBody() override {}
};

int MeleeHit(Damage& fight) { return fight.unit().CalcNormalDamage(fight.enemy(), {}).ActualDamageValue; }
int SkillHit(Damage& fight)
{
    return fight.unit().CalcSkillDamage(fight.enemy(), {.skillType = CalcSkillType::PilotSkill}).ActualDamageValue;
}
int EnemyHit(Damage& fight) { return fight.enemy().CalcEnemyToPlayerDamage(fight.unit(), DamageType::BULLET).ActualDamageValue; }

}

TEST_F(Damage, IsAProductOfItsFactors)
{
    using Hit = int (*)(Damage&);
    struct { char const* name; Hit hit; std::function<void(Damage&)> change; float factor; } const cases[] = {
        {"attack buff", MeleeHit, [](Damage& f) { f.Give(f.unit(), AttackBuff, 20); }, 1.2f},
        {"two buffs add up", MeleeHit, [](Damage& f) { f.Give(f.unit(), FightingBuff, 20), f.Give(f.unit(), AllTypeBuff, 30); }, 1.5f},
        {"shooting doesn't help blades", MeleeHit, [](Damage& f) { f.Give(f.unit(), ShootingBuff, 50); }, 1},
        {"defence divides", MeleeHit, [](Damage& f) { f.enemyStats.defence = 4; }, 0.25f},
        {"a twentieth gets through", MeleeHit, [](Damage& f) { f.enemyStats.defence = 500; }, 0.05f},
        {"skills meet another defence", SkillHit, [](Damage& f) { f.enemyStats.defence = 500; }, 1},
        {"a higher enemy", MeleeHit, [](Damage& f) { f.enemyStats.level = 10; }, 0.8f},
        {"a much higher enemy", MeleeHit, [](Damage& f) { f.enemyStats.level = 30; }, 0.5f},
        {"a lower enemy", MeleeHit, [](Damage& f) { f.stats.level = 5; }, 1.1f},
        {"the better colour", MeleeHit, [](Damage& f) { f.enemyStats.attribute = AttributeType::GREEN; }, 1.2f},
        {"the weaker colour", MeleeHit, [](Damage& f) { f.enemyStats.attribute = AttributeType::BLUE; }, 1 / 1.2f},
        {"a colour without coefficient", MeleeHit, [](Damage& f) { f.stats.attributeCoef = 0, f.enemyStats.attribute = AttributeType::BLUE; }, 1},
        {"pilots' levels help their skills", SkillHit, [](Damage& f) { f.stats.level = f.enemyStats.level = 50; }, 1.1f},
        {"skill buff", SkillHit, [](Damage& f) { f.Give(f.unit(), PilotSkillDamageBuff, 40); }, 1.4f},
        {"a reduction", EnemyHit, [](Damage& f) { f.Give(f.unit(), DamageReduceBuff, 40); }, 0.6f},
        {"a reduction of everything", EnemyHit, [](Damage& f) { f.Give(f.unit(), DamageReduceBuff, 120); }, 0},
        {"a unit has no defence", EnemyHit, [](Damage& f) { f.Give(f.unit(), DefenseBuff, 500); }, 1}};

    for (auto const& [name, hit, change, factor] : cases)
        EXPECT_NEAR(FactorOf(change, hit), factor, 0.011f) << name;
}

TEST_F(Damage, IsCountedWithItsCause)
{
    stats.uniqueExtendedWeapon = {.id = 7, .weaponKind = WeaponMajorKind::Ranged};
    auto const hit = unit().CalcSkillDamage(enemy(), {.skillType = CalcSkillType::ExWeapon, .isUniqueExWeapon = true});
    EXPECT_TRUE(hit.IsHit && hit.IsSkill && !hit.IsMelee);
    EXPECT_EQ(unit().counters.appliedDamages[size_t(CalcSkillType::UniqExWeapon)], hit.ActualDamageValue);

    enemy().AvoidanceRate = 5000;
    EXPECT_FALSE(unit().CalcNormalDamage(enemy(), {}).IsHit);
    EXPECT_EQ(unit().counters.missCounts[size_t(CalcSkillType::Normal)], 1);
    EXPECT_EQ(unit().counters.appliedDamages[size_t(CalcSkillType::Normal)], 0);
}

TEST_F(Damage, BringsFurtherHitsOnce)
{
    unit().AddActiveBuffList(Passive(AddDamage, {2, 30}));
    unit().CheckBuffStartByAlways();
    int const damage = MeleeHit(*this);
    ASSERT_EQ(unit().GetAddDamages().size(), 2u);
    EXPECT_EQ(unit().GetAddDamages()[0].ActualDamageValue, int(std::ceil(0.3f * float(damage))));
    unit().EndAddDamage();
    MeleeHit(*this);
    EXPECT_TRUE(unit().GetAddDamages().empty());
}

TEST_F(Damage, BringsFurtherHitsWithTheNextOneAfterACount)
{
    auto const buff = Passive(AddDamage, {1, 50});
    buff->startParam->startType = SkillConditionKind::AttackCount;
    unit().AddActiveBuffList(buff);
    MeleeHit(*this);
    EXPECT_TRUE(unit().TakeAddDamages().empty());
    MeleeHit(*this);
    EXPECT_EQ(unit().TakeAddDamages().size(), 1u);
}

TEST_F(Damage, MeetsBarriersFirst)
{
    unit().BarrierDurable = 300;
    EXPECT_EQ(enemy().calcBarrierDamage(unit(), 100), 0);
    EXPECT_EQ(enemy().calcBarrierDamage(unit(), 350), 150);  // the rest of a hit that breaks it
    EXPECT_EQ(enemy().calcBarrierDamage(unit(), 70), 70);

    unit().AddAbnormal(MakeState(Barrier), 0);
    EXPECT_EQ(unit().barriers.CurrentValue(), 10);
    EXPECT_EQ(enemy().calcAttributeBarrierDamage(unit(), 5000, false), 0);
    EXPECT_EQ(enemy().calcAttributeBarrierDamage(unit(), 5000, false), 5000);
    unit().Update(0.1f);
    EXPECT_FALSE(unit().HasAbnormal(Barrier));
}

TEST_F(Damage, IsReducedByTheStrongestOfEachGroup)
{
    DamageReductions reductions;
    auto add = [&](float percent, int state, float duration) {
        BuffParam buff{.values = {percent, 1}, .abnormalID = state};
        reductions.Add(buff, duration);
        return reductions.Value({});
    };
    EXPECT_EQ(add(20, 1, 10), 20);
    EXPECT_EQ(add(30, 2, 5), 20);
    EXPECT_EQ(add(15, 0, 0), 50);  // whoever beats another counts again
    reductions.Finish(1);
    reductions.Update();
    EXPECT_EQ(reductions.Value({}), 30);
    EXPECT_EQ(reductions.Value({.isCriticalOnly = true}), 0);
}
