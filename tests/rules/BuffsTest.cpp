#include "Fighters.h"

using namespace ziz;
using namespace ziz::Battle;

struct Buffs : Fighters
{
    void Hit(int count = 1)
    {
        for (int i = 0; i < count; ++i)
            unit().CalcNormalDamage(enemy(), {});
    }
};

TEST_F(Buffs, AddUpWhileTheyRun)
{
    Give(unit(), AttackBuff, 10);
    Give(unit(), AttackBuff, 15);
    unit().AddActiveBuffList(Passive(AttackBuff, {99}, When(SkillConditionKind::HpValue, {30})));
    EXPECT_EQ(unit().buffs[AttackBuff], 25);
    unit().CheckBuffStartByHP(31);
    EXPECT_EQ(unit().buffs[AttackBuff], 25);
    unit().CheckBuffStartByHP(30);
    EXPECT_EQ(unit().buffs[AttackBuff], 124);
    unit().RestoreActiveBuffs();  // it worked for one attack
    unit().CollectAllBuffs();
    EXPECT_EQ(unit().buffs[AttackBuff], 25);
}

TEST_F(Buffs, OfACountryAreWeakerForStrangers)
{
    stats.nationality = 2;
    unit().AddActiveBuffList(Passive(AttackBuff, {10}, When(SkillConditionKind::Nationality, {2, 50, 0})));
    unit().AddActiveBuffList(Passive(ShootingBuff, {10}, When(SkillConditionKind::Nationality, {3, 50, -100})));
    Hit();
    EXPECT_EQ(unit().buffs[AttackBuff], 15);
    EXPECT_EQ(unit().buffs[ShootingBuff], 0);
}

TEST_F(Buffs, ThatCountHitsStartWithTheOneAfter)
{
    float const onHit = float(BuffStartCountUpType::Hit);
    auto buff = Passive(BarrierByHP, {10}, When(SkillConditionKind::AttackCount, {float(CalcSkillType::Normal), 3, onHit}));
    unit().AddActiveBuffList(buff);
    Hit(3);
    EXPECT_EQ(unit().BarrierDurable, 0);
    Hit();
    EXPECT_EQ(unit().BarrierDurable, 100);
    EXPECT_EQ(buff->startParam->counts, 0);
}

TEST_F(Buffs, WaitForAllConditionsOfTheirTree)
{
    Master::BaseSkillRecord const low{.no = 1}, red{.no = 2};
    auto root = When(SkillConditionKind::OperationAnd);
    root->children = {&low, &red};
    auto child = [&](int no, SkillConditionKind kind, float value) {
        auto start = When(kind, {value});
        start->conditionNo = no;
        start->parent = root;
        return Passive(NoOperation, {}, start);
    };
    unit().AddActiveBuffList(child(1, SkillConditionKind::HpValue, 50));
    unit().AddActiveBuffList(child(2, SkillConditionKind::Attribute, float(AttributeType::RED)));
    unit().AddActiveBuffList(Passive(BarrierByHP, {10}, root));

    for (int time = 0; time < 2; ++time)
    {
        unit().BarrierDurable = 0;
        unit().CheckBuffStartByHP(40);
        EXPECT_EQ(unit().BarrierDurable, 0);
        Hit();
        EXPECT_EQ(unit().BarrierDurable, 100);
    }
}

TEST_F(Buffs, RunOutAndAreReadyAgain)
{
    auto buff = Passive(AttackBuff, {10}, When(SkillConditionKind::HpValue, {50}));
    buff->duration = 10;
    unit().AddActiveBuffList(buff);
    unit().CheckBuffStartByHP(50);
    unit().Update(9);
    Hit();
    EXPECT_EQ(unit().buffs[AttackBuff], 10);
    unit().Update(2);
    unit().CollectAllBuffs();
    EXPECT_EQ(unit().buffs[AttackBuff], 0);
    unit().CheckBuffStartByHP(50);
    EXPECT_EQ(unit().buffs[AttackBuff], 10);
}

TEST_F(Buffs, OfTheWrongNumbersDoNothing)
{
    for (auto kind : {AttributeChange, AttributeDamageBuff, SkillCTSpeedBuff, SkillParameterKind(500), SkillParameterKind(-3)})
        unit().AddActiveBuffList(Passive(kind, {10, 77, 77, 77, 77}));
    unit().CheckBuffStartByAlways();
    Hit();
}

TEST_F(Buffs, ThatWaitedForASkillNeedNoLineBesideIts)
{
    struct Log : Surroundings
    {
        using Surroundings::Surroundings;
        void ShowLog(PlayerDamageCalcParams const&, LogSkillStatus, BuffParam const& buff) override { told.push_back(buff.parameterID); }
        std::vector<SkillParameterKind> told;
    } log{dice};
    skills.SetRecords({{.id = 1, .no = 1, .conditionKind = SkillConditionKind::Always, .effectId = Plain}});
    stats.pilotSkill = {.id = 1, .effects = {Master::SkillEffect(1, -1, -1)}};
    PlayerDamageCalcParams record{stats, log, unitBody};
    record.AddAbnormal(MakeState(Strong), 0);
    record.AddActiveBuffList(Passive(DefenseBuff, {10}, When(SkillConditionKind::AffectAbnormals, {1, Strong})));
    log.told.clear();
    record.CheckSkillBuffs(CalcSkillType::PilotSkill, nullptr, false, 0, true);
    EXPECT_EQ(log.told, std::vector{AttackBuff});
}
