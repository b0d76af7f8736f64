#include "EnterBattle.h"
#include "SampleContent.h"

#include "battle/Regions.h"
#include "battle/SeenBattle.h"
#include "battle/enemies/EnemyManager.h"
#include "battle/enemies/kinds/EnemyKinds.h"

using namespace ziz;
using namespace ziz::Battle;

namespace {

using Enemies = SampleContent;

/// Adds up what enemies do.
struct Wounds : BattleHud
{
    void PopDamage(IDamageApplicable const&, DamageResult const& hit, bool isTakenByUnit) override
    {
        onUnits += isTakenByUnit ? hit.ActualDamageValue : 0;
        hits += isTakenByUnit;
    }
    int onUnits = 0, hits = 0;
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

void Pass(Duel& duel, float seconds)
{
    for (float const end = duel.Time() + seconds; duel.Time() < end;)
        duel.Step();
}

/// Units on which as many aliens cling as can.
int Held(BattleContext const& battle)
{
    return int(std::ranges::count_if(battle.units->ActiveUnits(), [](auto* unit) { return !unit->canAttach(); }));
}

/// Where everyone is after some seconds of a battle that is seen, and what is left of them.
std::string Fight(int stageId, int seconds)
{
    auto tree = Make<SceneTree>("Battle");
    tree->Wake();
    auto& world = tree->Add("World");
    auto battle = Make<BattleContext>(SampleSetup(stageId, 5), 3u);
    PutInWorld(*battle, world);
    battle->units->IsAutoMove = battle->units->IsAutoSkill = true;
    auto const manager = EnterBattle(*battle);

    for (int i = 0; i < 60 * seconds; ++i)
    {
        GetFrame().Run(Duel::FrameTime);
        manager->Update(Duel::FrameTime);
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
        Duel duel(SetupAgainst(enemy->id, 3), 3, std::make_shared<BattleHost>(), hud);
        duel.Battle().units->IsAutoMove = false;   // nobody dodges
        while (hud->onUnits == 0 && duel.Time() < 120)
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
        EXPECT_TRUE(duel.Battle().enemies->Enemies().empty());       // the last one falls though the battle is over
    }
}

TEST_F(Enemies, DoTheSameInEachBattleOfTheSameSeed)
{
    EXPECT_EQ(Fight(1052, 20), Fight(1052, 20));
}

TEST_F(Enemies, LetGoOfAUnitWhenTheyAreParalysed)
{
    Duel duel(SetupAgainst(1, 12), 3);
    auto& battle = duel.Battle();
    battle.tuning.alienTAttachMax = 1;
    while (Held(battle) == 0 && duel.Time() < 60)
        duel.Step();
    ASSERT_GT(Held(battle), 0);
    Paralyse(battle, true);
    duel.Step();
    EXPECT_EQ(Held(battle), 0);
}

TEST_F(Enemies, StandStillAndHurtNobodyOnceTheBattleIsOver)
{
    auto const hud = std::make_shared<Wounds>();
    Duel duel(SetupAgainst(1, 12), 3, std::make_shared<BattleHost>(), hud);
    auto& battle = duel.Battle();
    battle.tuning.alienTAttachMax = 1;
    while (Held(battle) < 2 && duel.Time() < 60)
        duel.Step();
    ASSERT_GE(Held(battle), 2);
    battle.conditions.NoticeWipeOut();
    int const before = hud->hits;
    std::vector<glm::vec3> places;
    std::ranges::transform(battle.enemies->Enemies(), std::back_inserter(places), &Enemy::ModelPosition);
    Pass(duel, 3);
    EXPECT_TRUE(std::ranges::equal(battle.enemies->Enemies(), places, {}, &Enemy::ModelPosition));
    EXPECT_EQ(hud->hits, before);
}

TEST_F(Enemies, WithGunsLookAtTheirTargetWhileTheyRunAroundIt)
{
    auto setup = SetupAgainst(5, 1);
    setup.squad.resize(1);
    Duel duel(setup, 3);
    auto& battle = duel.Battle();
    battle.units->IsAutoMove = false;
    Pass(duel, 12);
    int away = 0;
    for (float const end = duel.Time() + 20; duel.Time() < end; duel.Step())
        for (auto* enemy : battle.enemies->Enemies())
            away += glm::dot(enemy->Forward(), GroundWay(battle.units->PosessedUnit()->Position() - enemy->Position())) < 0.5f;
    EXPECT_LT(away, 30);
}

TEST_F(Enemies, WithGunsFireAgainAfterAParalysis)
{
    auto const hud = std::make_shared<Wounds>();
    Duel duel(SetupAgainst(5, 1), 3, std::make_shared<BattleHost>(), hud);
    while (hud->hits == 0 && duel.Time() < 30)
        duel.Step();
    Paralyse(duel.Battle(), true);
    Pass(duel, 3);
    Paralyse(duel.Battle(), false);
    int const before = hud->hits;
    Pass(duel, 20);
    EXPECT_GT(hud->hits, before);
}

TEST_F(Enemies, AimAnewOnceSomethingHasHeldThem)
{
    constexpr int laser = 4;
    constexpr float aimTime = 7;
    Duel duel(SetupAgainst(laser, 1), 3);
    auto& battle = duel.Battle();
    battle.units->IsAutoMove = battle.units->IsAutoSkill = false;
    auto const waitFor = [&](EnemyActionPhase phase) {
        float const begin = duel.Time();
        while ((battle.enemies->Enemies().empty() || static_cast<EnemyBase*>(battle.enemies->Enemies()[0])->Phase() != phase) && duel.Time() < begin + 60)
            duel.Step();
        return duel.Time() - begin;
    };
    waitFor(EnemyActionPhase::Attackable);
    Pass(duel, 5);
    for (bool const isStop : {true, false})
    {
        battle.enemies->Enemies()[0]->NoticeStopEnemy(isStop, false);
        duel.Step();
    }
    EXPECT_GT(waitFor(EnemyActionPhase::Attack), aimTime);
}

TEST_F(Enemies, GoOnComingThoughWhoStoppedTheGameHasFallen)
{
    auto setup = SetupAgainst(1, 1);
    auto row = *setup.spawners[0];
    row.durationMin = row.durationMax = 10;
    row.intervalMin = row.intervalMax = 5;
    setup.spawners = {&row};
    Duel duel(setup, 3);
    auto const& side = *duel.Battle().enemies;
    while (side.Enemies().empty())
        duel.Step();

    HitStopParameter const stop{.isStopAll = true, .isStopGameProgress = true, .hitStopDuration = 0.5f};
    duel.Battle().hitStops.Start(stop, *side.Enemies()[0], nullptr);
    duel.Step();
    side.Enemies()[0]->ApplyDamage({.IsHit = true, .ActualDamageValue = 1'000'000});
    Pass(duel, 15);
    EXPECT_EQ(side.Spawners()[0].spawnCount, 2);
}

TEST_F(Enemies, WithoutAttacksOnlyFollow)
{
    for (auto const* master : Master::EnemyMaster::GetAllRecords())
    {
        SCOPED_TRACE(master->Name());
        Duel duel(SetupAgainst(1, 1), 3);
        EnemyStats stats(*master, 1);
        stats.actions.clear();
        EnemyManager side(duel.Battle());
        auto const enemy = EnemyKind::Of(stats).make(side, stats);
        enemy->Init();
        enemy->Reset({.place = {0, 0, 100}});
        for (int i = 0; i < 600; ++i)
            enemy->Update();
        EXPECT_FALSE(enemy->IsDead());
    }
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
        auto setup = SetupAgainst(1, 1);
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

/// The map shows whom a squad will meet, and each one's share.
TEST_F(Enemies, ComeAsOftenAsTheMapSays)
{
    constexpr uint32_t seeds = 40;
    for (auto const* stage : Master::BattleStageMaster::GetAllRecords())
    {
        Pool pool;
        std::map<int, float> planned;
        float all = 0, weights = 0;
        auto const enemies = Master::BattleEnemyMaster::GetByEncountTableId(stage->encountTableId);
        for (auto const* enemy : enemies)
            weights += float(enemy->enemyAppear);
        for (uint32_t seed = 0; seed < seeds; ++seed)
        {
            auto const battle = Make<BattleContext>(BattleSetup::OfStage(stage->id), seed);
            Spawners const spawners(*battle, pool);
            for (auto const* enemy : enemies)
            {
                int const count = spawners.PlannedCount(enemy->id);
                planned[enemy->id] += float(count);
                all += float(count);
            }
        }
        for (auto const* enemy : enemies)
            EXPECT_NEAR(planned[enemy->id] / all, float(enemy->enemyAppear) / weights, 0.02f) << enemy->id;
    }
}

TEST_F(Enemies, KeepComingWhereOneHasToHoldOut)
{
    for (auto const* stage : Master::BattleStageMaster::Where(&Master::BattleStageRecord::victryCondisionType, BattleConditionType::Survive))
    {
        int const level = Master::BattleEnemyMaster::GetByEncountTableId(stage->encountTableId)[0]->enemyLevel;
        Duel duel(SampleSetup(stage->id, level), 1);
        auto const& battle = duel.Battle();
        float alone = 0;
        for (; !battle.conditions.IsGameEnd(); duel.Step())
            if (battle.conditions.IsGameStart() && battle.enemies->Enemies().empty())
                alone += Duel::FrameTime;
        EXPECT_LT(alone, float(stage->timeLimit) / 3) << stage->comment;
    }
}
