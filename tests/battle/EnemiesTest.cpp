#include "SampleContent.h"

#include "battle/Duel.h"
#include "battle/SeenBattle.h"
#include "battle/enemies/Spawners.h"
#include "platform/Frame.h"
#include "rules/EnemyDamageCalcParams.h"

using namespace ziz;
using namespace ziz::Battle;

namespace {

struct Enemies : SampleContent
{
    /// So many of a kind come at once and ahead of a squad that hardly hurts them, and stands a lot.
    BattleSetup Against(int enemyId, int count)
    {
        auto const rows = Master::BattleEnemyMaster::Where(&Master::BattleEnemyRecord::enemyId, enemyId);
        spawner = {.id = 1, .enemyId = rows.at(0)->id, .position_z = 40, .radius = 15, .durationMin = 1, .durationMax = 1,
                   .intervalMin = 1, .intervalMax = 1, .countMin = count, .countMax = count};
        auto setup = BattleSetup::OfStage(1011);
        setup.stage.timeLimit = 0;
        setup.spawners = {&spawner};
        setup.stories.clear();
        auto squad = FirstSquad(1, 1);
        for (auto& unit : squad)
        {
            unit.maxHp = unit.currentHp = unit.baseHp = 1'000'000;
            unit.attack = 1;
        }
        setup.SetSquad(squad);
        return setup;
    }

    Master::BattleSpawnerRecord spawner;
};

/// Adds up what enemies do.
struct Wounds : BattleHud
{
    void PopDamage(glm::vec3, DamageResult const& hit, bool isTakenByUnit) override { onUnits += isTakenByUnit ? hit.ActualDamageValue : 0; }
    int onUnits = 0;
};

/// Has room for three at a time.
struct Pool : EnemyPool
{
    bool HasFree(int) override { return living < 3; }
    bool Send(Master::BattleSpawnerRecord const& row, size_t, glm::vec3) override
    {
        if (!HasFree(0))
            return false;
        ++living;
        sent += fmt::format("{} ", row.id);
        return true;
    }
    int living = 0;
    std::string sent;
};

Task<> Prepare(BattleContext& battle, bool& isReady) { isReady = co_await BattleManager::Prepare(battle); }

/// Where everyone is after some seconds of a battle that is seen, and what is left of them.
std::string Fight(int stageId, int seconds)
{
    auto tree = Make<SceneTree>("Battle");
    tree->Wake();
    auto& world = tree->Add("World");
    auto battle = Make<BattleContext>(SampleSetup(stageId, 5), 3u);
    PutInWorld(*battle, world);
    battle->units->IsAutoMove = battle->units->IsAutoSkill = true;
    bool isReady = false;
    Prepare(*battle, isReady).Forget();
    for (int i = 0; i < 10 && !isReady; ++i)
        GetFrame().Run(Duel::FrameTime);
    BattleManager manager(*battle);
    manager.OnTransition();
    manager.GameEnter();

    for (int i = 0; i < 60 * seconds; ++i)
    {
        GetFrame().Run(Duel::FrameTime);
        manager.Update(Duel::FrameTime);
    }
    std::string all;
    auto const tell = [&](IDamageApplicable const& one) { all += fmt::format("{} {:.3f} {:.3f}\n", one.CurrentHp(), one.Position().x, one.Position().z); };
    for (auto const* unit : battle->units->AllUnits())
        tell(*unit);
    for (auto const* enemy : battle->enemies->Enemies())
        tell(*enemy);
    return all;
}

}

TEST_F(Enemies, OfEveryKindHurtUnitsAndFall)
{
    for (auto const* enemy : Master::EnemyMaster::GetAllRecords())
    {
        SCOPED_TRACE(enemy->Name());
        auto const hud = std::make_shared<Wounds>();
        Duel duel(Against(enemy->id, 3), 3, std::make_shared<BattleHost>(), hud);
        duel.Battle().units->IsAutoMove = false;   // nobody dodges
        while (duel.Time() < 40)
            duel.Step();
        EXPECT_GT(hud->onUnits, 0);

        // Who clings to a unit can't be hit before he lets go.
        for (int i = 0; i < 60 * 20; ++i)
        {
            for (auto* each : std::vector(duel.Battle().enemies->Enemies()))
                each->ApplyDamage({.IsHit = true, .ActualDamageValue = 1'000'000});
            duel.Step();
        }
        EXPECT_TRUE(duel.Battle().enemies->IsEnded());
        EXPECT_EQ(duel.Battle().enemies->TotalDieCount(), 3);
    }
}

TEST_F(Enemies, DoTheSameInEachBattleOfTheSameSeed)
{
    EXPECT_EQ(Fight(1052, 20), Fight(1052, 20));
}

TEST_F(Enemies, LetGoOfAUnitWhenTheyAreParalysed)
{
    Duel duel(Against(1, 12), 3);
    auto& battle = duel.Battle();
    battle.tuning.alienTAttachMax = 1;
    auto const held = [&] { return std::ranges::count_if(battle.units->ActiveUnits(), [](auto* unit) { return !unit->canAttach(); }); };
    while (held() == 0 && duel.Time() < 60)
        duel.Step();
    ASSERT_GT(held(), 0);
    Buff const paralysis = std::make_shared<BuffParam>(BuffParam{.parameterID = SkillParameterKind::Paralysis, .values = {1}, .isPending = false});
    for (auto* enemy : battle.enemies->Enemies())
        enemy->Record().buffs.Collect({&paralysis, 1});
    duel.Step();
    EXPECT_EQ(held(), 0);
}

TEST_F(Enemies, ComeWhenTheirSpawnerSays)
{
    using Row = Master::BattleSpawnerRecord;
    Row const first{.id = 1, .durationMin = 1, .durationMax = 1, .countMin = 2, .countMax = 2};     // a pause of 0 must not plan for ever
    auto later = [](Row row) {
        row.id = 2;
        row.durationMin = row.durationMax = row.intervalMin = row.intervalMax = row.countMin = row.countMax = 1;
        return row;
    };
    // Two die after 5 seconds and nobody else. What has come after 3, 8 and 20 seconds?
    struct { Row second; std::string_view early, then, late; } const cases[] = {
        {later({.refSpawnerIndexes = {1}}), "1 1 ", "1 1 2 ", "1 1 2 "},
        {later({.refSpawnerIndexes = {99}}), "1 1 2 ", "1 1 2 ", "1 1 2 "},                          // waits for nobody who exists
        {later({.refSpawnerIndexes = {1}, .timeLimit = 2000}), "1 1 2 ", "1 1 2 ", "1 1 2 "},
        {later({.refSpawnerIndexes = {1}, .timeLimit = 10000}), "1 1 ", "1 1 ", "1 1 "},             // in time
        {later({.refSpawnerIndexes = {1}, .isCheckOrder = true}), "1 1 ", "1 1 ", "1 1 "}};
    for (auto const& [second, early, then, late] : cases)
    {
        SCOPED_TRACE(&second - &cases[0].second);
        auto setup = Against(1, 1);
        setup.spawners = {&first, &second};
        auto const battle = Make<BattleContext>(setup, 1u);
        Pool pool;
        Spawners spawners(*battle, pool);
        auto const pass = [&](int seconds) {
            for (int i = 0; i < 60 * seconds; ++i)
                spawners.Update(1 / 60.0f);
            return std::string_view(pool.sent);
        };
        EXPECT_EQ(pass(3), early);
        spawners.CountDead(0);
        spawners.CountDead(0);
        EXPECT_EQ(pass(5), then);
        EXPECT_EQ(pass(12), late);
    }
}
