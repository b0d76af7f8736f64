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

    auto const& volley = static_cast<ZurUnit&>(*duel.Battle().units->AllUnits()[0]).skills.zur;
    float gathersFor = 0;
    while (!volley.IsInUse() && duel.Time() < 60)
    {
        duel.Step();
        gathersFor += volley.IsGathering() ? Duel::FrameTime : 0;
    }
    EXPECT_NEAR(gathersFor, 3, 0.1f) << "there might have been one more";
    EXPECT_GT(volley.Meant().size(), 1);
}
