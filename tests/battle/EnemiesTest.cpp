#include "SimpleUnits.h"

#include "battle/Duel.h"
#include "battle/effects/BattleCameras.h"
#include "battle/enemies/EnemyManager.h"
#include "master/MasterDefinition.h"
#include "master/TextTables.h"
#include "platform/Frame.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Battle;

namespace {

/// Adds up what enemies do.
struct Wounds : BattleHud
{
    void PopDamage(glm::vec3, DamageResult const& hit, bool isTakenByUnit) override { onUnits += isTakenByUnit ? hit.ActualDamageValue : 0; }
    int onUnits = 0;
};

Task<> Prepare(BattleContext& battle, bool& isReady) { isReady = co_await BattleManager::Prepare(battle); }

}

TEST(Enemies, OfEveryKindHurtUnitsAndFall)
{
    auto const tables = Master::NewMasters();
    ASSERT_EQ(Master::ReadTextTables(tables, "content/master"), std::vector<std::string>());

    struct { int enemyId, count, squadLevel; } const fights[] = {
        {1, 12, 1}, {2, 6, 1}, {3, 3, 5}, {4, 15, 1}, {5, 1, 8}, {6, 1, 8}};    // the swarm, soldiers, rams, lancers, a machine, the leader
    for (auto const& [enemyId, count, squadLevel] : fights)
    {
        SCOPED_TRACE(enemyId);
        auto const rows = Master::BattleEnemyMaster::Where(&Master::BattleEnemyRecord::enemyId, enemyId);
        ASSERT_FALSE(rows.empty());
        Master::BattleSpawnerRecord const spawner{.id = 1, .enemyId = rows[0]->id, .position_z = 40, .radius = 15, .durationMin = 1, .durationMax = 1,
                                                  .intervalMin = 1, .intervalMax = 1, .countMin = count, .countMax = count};
        auto setup = BattleSetup::OfStage(1011);
        setup.stage.timeLimit = 0;
        setup.spawners = {&spawner};
        setup.stories.clear();
        setup.SetSquad(FirstSquad(squadLevel, 1));

        auto tree = Make<SceneTree>("Battle");
        tree->Wake();
        auto const hud = std::make_shared<Wounds>();
        auto battle = Make<BattleContext>(std::move(setup), 3u);
        battle->world = tree->Add("World");
        battle->hud = hud;
        battle->units = std::make_unique<SimpleUnits>(*battle);
        battle->enemies = std::make_unique<EnemyManager>(*battle);
        battle->camera = std::make_shared<BattleCameras>(*battle);

        bool isReady = false;
        Prepare(*battle, isReady).Forget();
        for (int i = 0; i < 10 && !isReady; ++i)
            GetFrame().Run(Duel::FrameTime);
        ASSERT_TRUE(isReady);
        BattleManager manager(*battle);
        manager.OnTransition();
        manager.GameEnter();
        for (int i = 0; i < 60 * 240 && !manager.IsEnded(); ++i)
        {
            GetFrame().Run(Duel::FrameTime);
            manager.Update(Duel::FrameTime);
        }
        EXPECT_TRUE(manager.IsEnded());
        EXPECT_GT(hud->onUnits, 0);
        EXPECT_EQ(battle->enemies->TotalDieCount(), count);
    }
}
