#include "SampleContent.h"

#include "battle/Duel.h"
#include "battle/units/Squad.h"
#include "master/skill/ZurSkill.h"

using namespace ziz;
using namespace ziz::Battle;

using Skills = SampleContent;

TEST_F(Skills, ThatShareOutTheirShotsGatherTargetsFirst)
{
    constexpr int Volley = 203, MostTargets = 6;
    auto setup = SetupAgainst(1, MostTargets - 1);
    setup.squad.resize(1);
    setup.squad[0].zurSkill = StatsOf(*Master::ZurSkillMaster::GetBySkillId(Volley, 1, 1));
    Duel duel{setup, 1};
    duel.Battle().units->IsAutoSkill = false;

    auto& unit = static_cast<ZurUnit&>(*duel.Battle().units->AllUnits()[0]);
    auto const& volley = unit.skills.zur;
    float gathersFor = 0;
    while (!volley.IsInUse() && duel.Time() < 60)
    {
        duel.Step();
        gathersFor += volley.IsGathering() ? Duel::FrameTime : 0;
    }
    EXPECT_NEAR(gathersFor, 3, 0.1f) << "there might have been one more";
    EXPECT_GT(volley.Meant().size(), 1);

    // What else strikes them takes no missile away.
    auto& locks = duel.Battle().lockOns;
    auto const shots = locks.multi.Shots(unit.UnitNumber());
    for (auto const& target : volley.Meant())
        unit.attacker.StrikeWith({.skillType = CalcSkillType::ExWeapon}, static_cast<Enemy&>(*target.Get()), unit.Position(), AttackHitType::ZURExpandWeapon);
    for (int second = 0; second < 5; ++second)
        locks.Update(1, false);
    EXPECT_EQ(locks.multi.Shots(unit.UnitNumber()), shots);
}
