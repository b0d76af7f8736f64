#include "SampleContent.h"

#include "battle/Duel.h"
#include "battle/units/Squad.h"
#include "master/skill/CharacterSkill.h"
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

TEST_F(Skills, OfPilotsComeByThemselvesAsSoonAsTheyHaveWhatTheyNeed)
{
    auto setup = SetupAgainst(1, 1);
    auto late = *setup.spawners[0];
    late.delayMin = late.delayMax = 60;
    setup.spawners = {&late};
    setup.squad.resize(1);
    struct { int skill; bool isAlone; } const cases[] = {{104, true}, {103, false}};     // a repair, and a whirl of blades
    for (auto const& [skill, isAlone] : cases)
    {
        setup.squad[0].pilotSkill = StatsOf(*Master::CharacterSkillMaster::GetBySkillId(skill, 1, 1));
        Duel duel{setup, 1};
        duel.Battle().units->IsAutoSkill = true;
        auto const& unit = *duel.Battle().units->AllUnits()[0];
        while (!unit.IsEnableCharacterSkill() && duel.Time() < 120)
            duel.Step();
        EXPECT_EQ(duel.Battle().enemies->Enemies().empty(), isAlone) << skill;
    }
}
