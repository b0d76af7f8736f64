#include "battle/Duel.h"
#include "devkit/world/TestRange.h"
#include "master/MasterDefinition.h"
#include "master/TextTables.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::devkit;

// These give states and hit nobody.
std::set<std::string> const helpers{"PursuitEnchantment", "Pilot 104", "Pilot 105", "Zur 204", "Zur 205"};

// These always go equally far.
std::set<std::string> const thrown{"GrenadeLauncher", "BombShot", "Boomerang"};
constexpr float ThrowDistance = 45;

struct TestRange : testing::Test
{
    void SetUp() override { ASSERT_EQ(Master::ReadTextTables(tables, "content/master"), std::vector<std::string>()); }

    Master::Tables tables = Master::NewMasters();
};

TEST_F(TestRange, SeesEveryWeaponAndSkillAtWork)
{
    for (auto const& trial : Trial::All())
    {
        auto const result = Try(trial);
        EXPECT_GE(result.start, 0) << trial.Name() << " never starts";
        EXPECT_GE(result.seconds, 0) << trial.Name() << " never rests";
        EXPECT_EQ(result.hits == 0, helpers.contains(trial.Name())) << trial.Name();
    }
}

TEST_F(TestRange, WhatIsUsedOnOneEnemyHitsHimWhereverHeIs)
{
    for (auto const& trial : Trial::All())
        for (float const distance : LonelyDistances)
        {
            auto const result = Try(trial, 1, distance);
            bool const isInReach = distance == ThrowDistance || !thrown.contains(trial.Name());
            bool const isMeantToHit = result.start >= 0 && isInReach && !helpers.contains(trial.Name());
            EXPECT_TRUE(result.hits > 0 || !isMeantToHit) << trial.Name() << " at " << distance;
        }
}

TEST_F(TestRange, WhatBurstsHitsFirst)
{
    constexpr int missile = 2, explosiveShot = 6;
    for (int const weapon : {missile, explosiveShot})
        EXPECT_EQ(Try({TrialKind::Weapon, weapon}, 1, 45).hits, 2) << weapon;
}

TEST_F(TestRange, WeaponsThatAreStoppedLetGoOfTheirTargets)
{
    for (auto const& trial : Trial::All())
    {
        if (trial.kind != TrialKind::Weapon)
            continue;
        Battle::Duel duel(trial.Setup(), 1);
        while (!trial.IsRunning(duel.Battle()) && duel.Time() < 90)
            duel.Step();
        // Drones first come.
        for (int frame = 0; frame < 45 && trial.IsRunning(duel.Battle()); ++frame)
            duel.Step();
        duel.Battle().units->Stop();
        for (auto const& lock : duel.Battle().lockOns.multi.All())
            EXPECT_NE(lock.phase, Battle::LockPhase::Waiting) << trial.Name();
    }
}

/// One enemy at a low level is where skills are worth least. What is left is chance, and the time that armour takes: it pays otherwise.
TEST_F(TestRange, NoSkillOfAMachineCostsMoreThanItGives)
{
    for (auto const& trial : Trial::All())
        if (trial.kind == TrialKind::Zur)
        {
            EXPECT_GT(WorthOfSkill(trial.number, 10, 12), 0.94f) << trial.Name();
        }
}
