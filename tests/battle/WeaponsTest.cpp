#include "SampleContent.h"

#include "battle/Duel.h"
#include "battle/units/Squad.h"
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
