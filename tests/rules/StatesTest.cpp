#include "Fighters.h"

#include <numeric>

using namespace ziz;
using namespace ziz::Battle;

struct States : Fighters
{
    int Stacks(int id) { return enemy().GetActiveAbnormal(id) ? enemy().GetActiveAbnormal(id)->curStacks : 0; }
};

TEST_F(States, StackUpToTheirLimitAndEndTogetherWithTheirBuffs)
{
    for (int count : {1, 2, 3, 3})
    {
        enemy().AddAbnormal(MakeState(Strong), 0);
        EXPECT_EQ(Stacks(Strong), count);
    }
    enemy().AddAbnormal(MakeState(Plain), 0);
    enemy().AddAbnormal(MakeState(Plain), 0);
    enemy().CollectAllBuffs();
    EXPECT_EQ(enemy().buffs[DamageBuff], 15);
    EXPECT_EQ(enemy().buffs[AttackBuff], 5);  // not of the kinds that stacks multiply

    bool isOn[8];
    std::string names[8];
    enemy().GetAbnormalBuffs(isOn, names);
    EXPECT_TRUE(isOn[0] && isOn[1] && !isOn[4]);
    EXPECT_EQ(names[1], "strong");

    enemy().Update(9.9f);
    EXPECT_TRUE(enemy().HasAbnormal(Strong));
    enemy().Update(0.2f);
    EXPECT_FALSE(enemy().HasAbnormal(Strong));
    EXPECT_EQ(enemy().buffs[DamageBuff], 0);
}

TEST_F(States, HurtWithEachTickThatAFrameCovers)
{
    enemy().AddAbnormal(MakeState(Percent), 0);
    enemy().Update(1.2f);
    ASSERT_EQ(enemyBody.hits.size(), 2u);
    for (int damage : enemyBody.hits)
        EXPECT_NEAR(damage, 200, 10);  // 2 % of 10,000
    enemy().Update(0.2f);
    EXPECT_EQ(enemyBody.hits.size(), 2u);
    enemy().Update(0.1f);
    EXPECT_EQ(enemyBody.hits.size(), 3u);
}

TEST_F(States, HurtOnlyByTheStrongestOfAnElement)
{
    auto weak = MakeState(Burn, 100), strong = MakeState(OtherBurn, 900);
    weak->attacker = strong->attacker = &unit();
    enemy().AddAbnormal(weak, 0);
    enemy().AddAbnormal(strong, 0);
    enemy().Update(1);
    ASSERT_EQ(enemyBody.hits.size(), 1u);
    EXPECT_NEAR(enemyBody.hits[0], 900, 45);
    EXPECT_EQ(unit().counters.appliedDamages[size_t(CalcSkillType::DotDamage)], enemyBody.hits[0]);

    enemy().AddAbnormal(MakeState(Burn, 200), 0);  // stronger than the old one, whose place it takes
    EXPECT_EQ(Stacks(Burn), 1);
    enemy().AddAbnormal(MakeState(Burn, 100), 0);
    EXPECT_EQ(Stacks(Burn), 2);
}

TEST_F(States, ComeWithTheElementsOfAnAttack)
{
    unit().AddActiveBuffList(Passive(AttributeChange, {60, Shock}));
    unit().AddActiveBuffList(Passive(AttributeDamageBuff, {100, 2}));
    unit().CheckBuffStartByAlways();
    auto const hit = unit().CalcNormalDamage(enemy(), {});
    EXPECT_EQ(hit.AttributeDamage, AttributeEffect::ElectroMagnetic);
    EXPECT_TRUE(enemy().IsParalysis());
    EXPECT_FALSE(enemy().HasAbnormal(Burn));
    enemy().CancelAbnormal(Shock);
    enemy().Update(0.01f);
    EXPECT_FALSE(enemy().IsParalysis());
}

TEST_F(States, AreAsStrongAsWhoeverAttackedEvenIfTheyStartOnTheTarget)
{
    auto inflict = MakeBuff({ApplyAbnormal, SkillTargetKind::AttackHitTarget, {Burn, 100}, {"1001"}},
                            When(SkillConditionKind::AttackCount, {float(CalcSkillType::Normal), 0, float(BuffStartCountUpType::Hit)}));
    inflict->isPassive = true;
    unit().AddActiveBuffList(inflict);
    unit().CalcNormalDamage(enemy(), {});
    enemy().Update(1);
    ASSERT_EQ(enemyBody.hits.size(), 1u);
    EXPECT_NEAR(enemyBody.hits[0], 1000, 50);  // 10 % of the attack's 10,000
}

TEST_F(States, OfOtherMotionsGiveWayToTheLatest)
{
    MotionChanges changes;
    changes.Start({1, 3001});
    changes.Start({2, 3002});
    changes.Start({2, 3002});
    EXPECT_EQ(changes.CurrentId(), 3002);
    auto next = changes.Finish({.values = {3002}, .abnormalID = 2});
    ASSERT_TRUE(next);
    EXPECT_EQ(std::pair(next->motionId, next->isValid), std::pair(3001, true));
    next = changes.Finish({.values = {3001}, .abnormalID = 1});
    ASSERT_TRUE(next);
    EXPECT_EQ(std::pair(next->motionId, next->isValid), std::pair(3001, false));
}
