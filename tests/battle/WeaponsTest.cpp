#include "SampleContent.h"

#include "battle/Duel.h"
#include "battle/enemies/EnemyBase.h"
#include "battle/units/Squad.h"
#include "battle/weapons/Companion.h"
#include "platform/world/Navigation.h"
#include "platform/world/effects/EffectKind.h"

using namespace ziz;
using namespace ziz::Battle;

using Weapons = SampleContent;

/// A name that is wrong shows nothing, and breaks nothing.
TEST_F(Weapons, OfEveryKindCanBeSeen)
{
    for (auto const* row : Master::ExtendedWeaponMaster::GetAllRecords())
    {
        auto const* setting = WeaponSetting::Find(row->programId, row->programVariation);
        ASSERT_TRUE(setting) << row->name;
        EXPECT_EQ(setting->MissingEffects(), std::vector<std::string>());
        for (auto const& effect : {setting->flash, setting->shot.effect, setting->hitEffect})
            EXPECT_TRUE(effect.empty() || !platform::EffectKind::Find(effect).emitters.empty()) << effect;
    }
}

TEST_F(Weapons, ShootAgainstWhatStandsOnTheField)
{
    auto const tree = platform::Make<platform::SceneTree>("Field");
    tree->Wake();
    auto& rock = tree->Add("Rock");
    rock.transform.localPosition = {0, 0, 50};
    rock.Add<platform::NavigationObstacle>().radius = 10;

    Duel duel{SetupAgainst(1, 1), 1};
    auto& shots = static_cast<Squad&>(*duel.Battle().units).shots;
    struct { float height; bool passes; float end; } const cases[] = {{9, false, 45}, {9, true, 100}, {30, false, 100}};
    for (auto const& [height, passes, end] : cases)
    {
        Shot shot{.position = {0, height, 0}, .speed = 100, .passesObstacles = passes};
        float reached = 0;
        shot.end = [&](Shot& flown) { reached = flown.position.z; };
        shots.Fire(std::move(shot));
        for (int frame = 0; frame < 30; ++frame)
            shots.Update(0.05f);
        EXPECT_NEAR(reached, end, 6) << height;
    }
}

TEST_F(Weapons, AreReloadedWhenTold)
{
    Duel duel{SetupAgainst(1, 5), 1};
    auto const& units = duel.Battle().units->AllUnits();
    auto const gun = std::ranges::find_if(units, [](auto const* unit) { return !unit->IsMelee(); });
    ASSERT_NE(gun, units.end());
    auto& attacker = static_cast<ZurUnit&>(**gun).attacker;
    int const full = attacker.Remaining();
    EXPECT_FALSE(attacker.Reload());
    while (attacker.Remaining() == full && duel.Time() < 60)
        duel.Step();
    EXPECT_TRUE(attacker.Reload());
    EXPECT_FALSE(attacker.Reload());
    while (attacker.IsCooling() && duel.Time() < 90)
        duel.Step();
    EXPECT_GE(attacker.Remaining(), full - 1);
}

/// The bullets of its guns hang in the air here: nobody but the companion moves on.
TEST_F(Weapons, OfCompanionsSweepWhomTheyReach)
{
    Duel duel{SetupAgainst(1, 1), 1};
    while (duel.Battle().enemies->Enemies().empty() && duel.Time() < 10)
        duel.Step();
    auto& enemy = static_cast<EnemyBase&>(*duel.Battle().enemies->Enemies().at(0));
    auto& unit = static_cast<ZurUnit&>(*duel.Battle().units->PosessedUnit());
    Companion companion(unit, Companion::Skill::Sweep);
    int life = 100;
    auto const isMet = [&](float distance, float seconds) {
        auto const& counters = unit.record.counters;
        auto const blows = [&] { return counters.appliedDamages[size_t(CalcSkillType::Vorlakin)] + counters.missCounts[size_t(CalcSkillType::Vorlakin)]; };
        enemy.Reset({.place = unit.Position() + glm::vec3(0, 0, distance), .life = ++life});
        auto const before = blows();
        for (; seconds > 0; seconds -= Duel::FrameTime)
            companion.Update(Duel::FrameTime);
        return blows() > before;
    };
    EXPECT_FALSE(isMet(86, 30));
    EXPECT_TRUE(isMet(40, 0.5f));
    EXPECT_FALSE(isMet(150, 0.5f));
    EXPECT_TRUE(isMet(40, 0.5f)) << "it goes on when the next one comes";
}
