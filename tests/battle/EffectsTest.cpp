#include "EnterBattle.h"
#include "SampleContent.h"

#include "battle/SeenBattle.h"
#include "battle/units/Squad.h"

using namespace ziz;
using namespace ziz::Battle;

namespace {

/// A fight that is seen, against a few who hardly hurt.
struct Effects : SampleContent
{
    void Begin(bool areOff, int enemy = 1)
    {
        auto setup = SetupAgainst(enemy, 5);
        setup.areEffectsOff = areOff;
        tree->Wake();
        auto& world = tree->Add("World");
        AddStage(world, setup.stage);
        battle = Make<BattleContext>(std::move(setup), 3u);
        PutInWorld(*battle, world);
        manager = EnterBattle(*battle);
        ASSERT_TRUE(RunUntil([&] { return battle->conditions.IsGameStart(); }));
    }

    bool RunUntil(auto has)
    {
        constexpr int Most = 60 * 30;
        for (int frame = 0; frame < Most; ++frame)
        {
            if (has())
                return true;
            manager->Update(Duel::FrameTime);
            GetFrame().Run(Duel::FrameTime);
        }
        return false;
    }

    bool Shows(SceneObject const& object, std::string_view name) const
    {
        auto const effects = object.GetAllInChildren<Effect>();
        return std::ranges::any_of(effects, [&](auto const* effect) { return effect->name == name && effect->IsAlive(); });
    }

    Own<SceneTree> tree = Make<SceneTree>("Battle");
    Own<BattleContext> battle;
    std::unique_ptr<BattleManager> manager;
};

}

TEST_F(Effects, BurnersGoOutWhenWhoGetsUpTakesTheLead)
{
    Begin(false);
    battle->units->IsAutoMove = false;
    auto& unit = static_cast<ZurUnit&>(*battle->units->FindActive(2));
    unit.ApplyDamage({.IsHit = true, .KnockDownForce = 100, .Direction = {0, 0, 1}, .ActualDamageValue = 1});
    ASSERT_TRUE(RunUntil([&] { return unit.motion.Name() == "GetUp" && Shows(*unit.Object(), "Burner"); }));
    battle->units->ChangePlayCharacter(2);
    EXPECT_TRUE(RunUntil([&] { return !Shows(*unit.Object(), "Burner"); }));
}

TEST_F(Effects, AMachineThrowsUpNoDustWhileItIsParalysed)
{
    constexpr int machineWithGun = 5;
    Begin(false, machineWithGun);
    auto const& enemies = battle->enemies->Enemies();
    ASSERT_TRUE(RunUntil([&] { return !enemies.empty() && Shows(*enemies[0]->Object(), "MoveSmoke"); }));
    auto const& machine = *enemies[0];
    Paralyse(*battle, true);
    EXPECT_TRUE(RunUntil([&] { return !Shows(*machine.Object(), "MoveSmoke"); }));
    EXPECT_FALSE(machine.IsDead());
}

TEST_F(Effects, ShotsAreSeenByWhoHasSwitchedEffectsOff)
{
    Begin(true);
    EXPECT_TRUE(RunUntil([&] { return Shows(*battle->world, "Bullet"); }));
    EXPECT_FALSE(Shows(*battle->world, "Muzzle"));
}

TEST_F(Effects, ABarrierIsNotSeenWhileItsUnitUsesASkill)
{
    Begin(false);
    auto& unit = static_cast<ZurUnit&>(*battle->units->FindActive(2));
    ASSERT_TRUE(RunUntil([&] { return unit.IsEnableZurSkill(); }));
    unit.record.barriers.Build({.values = {100}}, 1000, true);
    battle->surroundings.ShowBarrier(unit.record);
    EXPECT_FALSE(Shows(*unit.Object(), "Barrier"));
    EXPECT_TRUE(RunUntil([&] { return Shows(*unit.Object(), "Barrier"); }));
    EXPECT_FALSE(unit.IsEnableZurSkill());
}
