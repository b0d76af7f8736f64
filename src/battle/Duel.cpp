#include "battle/Duel.h"

#include "battle/enemies/EnemyManager.h"
#include "battle/units/Squad.h"
#include "platform/Clock.h"

namespace ziz::Battle {

namespace {

Task<> Prepare(BattleContext& battle, bool& isPrepared) { isPrepared = co_await BattleManager::Prepare(battle); }

/// With the limit breaks that his level takes.
Master::CharacterRecord const& AtLevel(Master::CharacterRecord const& pilot, int level)
{
    auto const stages = Master::CharacterMaster::GetByCharacterId(pilot.characterId);
    auto const found = std::ranges::find_if(stages, [level](auto const* stage) { return stage->levelMax >= level; });
    return found == stages.end() ? *stages.back() : **found;
}

}

Duel::Duel(BattleSetup setup, uint32_t seed, std::shared_ptr<BattleHost> host, std::shared_ptr<BattleHud> hud)
    : battle(Make<BattleContext>(std::move(setup), seed))
{
    battle->units = std::make_unique<Squad>(*battle);
    battle->units->IsAutoMove = battle->units->IsAutoSkill = true;
    battle->enemies = std::make_unique<EnemyManager>(*battle);
    battle->host = std::move(host);
    battle->hud = std::move(hud);

    bool isPrepared = false;
    Prepare(*battle, isPrepared).Forget();
    if (!isPrepared)
        throw std::runtime_error("The battle can't start.");
    manager.emplace(*battle);
    manager->OnTransition();
    manager->GameEnter();
}

void Duel::Step()
{
    GetClock().unscaledDelta = FrameTime;
    float const seconds = FrameTime * GetClock().timeScale;
    manager->Update(seconds);
    time += seconds;
}

BattleReport Duel::Run(float mostSeconds)
{
    while (!manager->IsEnded())
    {
        if (time > mostSeconds)
            throw std::runtime_error(fmt::format("The battle didn't end in {} seconds.", mostSeconds));
        Step();
    }
    return MakeReport(*battle);
}

std::vector<UnitStats> FirstSquad(int level, int weaponLevel, size_t units)
{
    auto const pilots = Master::CharacterMaster::Where(&Master::CharacterRecord::exceedLimitStage, 1);
    auto const zurs = Master::ZurMaster::Where(&Master::ZurRecord::exceedLimitStage, 1);

    std::vector<UnitStats> squad;
    for (size_t i = 0; i < std::min({units, pilots.size(), zurs.size()}); ++i)
    {
        auto const& weapon = Master::OrDefault(Master::WeaponMaster::GetById(zurs[i]->defaultWeaponId));
        auto const& pilot = AtLevel(*pilots[i], level);
        squad.push_back(StatsOf(pilot, std::min(level, pilot.levelMax), *zurs[i], weapon, weaponLevel));
        squad.back().unitNumber = int(i) + 1;
        if (auto const rows = Master::ExtendedWeaponMaster::GetAllRecords(); !rows.empty())
            squad.back().extendedWeapons = {StatsOf(*rows[i % rows.size()])};
    }
    return squad;
}

int LevelThatWins(std::vector<BattleSetup> const& battles, int most)
{
    constexpr uint32_t seeds = 5;
    auto const isLost = [&](int level) {
        int lost = 0;
        for (auto setup : battles)
        {
            setup.SetSquad(FirstSquad(level, 1 + level / 5));
            for (uint32_t seed = 0; seed < seeds; ++seed)
                if (Duel(setup, seed).Run().status != ResultStatus::Win && ++lost > 1)
                    return true;
        }
        return false;
    };
    auto const levels = std::views::iota(1, most + 1);
    return 1 + int(std::ranges::partition_point(levels, isLost) - levels.begin());
}

BattleSetup SampleSetup(int stageId, int level, QuestType kind)
{
    auto setup = BattleSetup::OfStage(stageId);
    setup.questType = kind;
    setup.isIntroBattle = kind == QuestType::Tutorial;
    if (kind == QuestType::Bossrush)
        setup.bossrush = Master::BossrushMaster::GetAllRecords().front();
    setup.SetSquad(setup.isIntroBattle ? IntroSquad() : FirstSquad(level, level));
    setup.stories.clear();
    return setup;
}

BattleSetup SetupAgainst(int enemyId, int count)
{
    struct Trial
    {
        Master::BattleEnemyRecord enemy;
        Master::BattleSpawnerRecord spawner;
    };
    static std::map<std::pair<int, int>, Trial> trials;
    auto& [enemy, spawner] = trials[{enemyId, count}];
    enemy = Master::OrDefault(Master::BattleEnemyMaster::First(&Master::BattleEnemyRecord::enemyId, enemyId));
    enemy.id = enemy.enemyId = enemyId;
    spawner = {.id = 1, .enemyId = enemy.id, .position_z = 40, .radius = 15, .durationMin = 1, .durationMax = 1,
               .intervalMin = 1, .intervalMax = 1, .countMin = count, .countMax = count};

    auto setup = BattleSetup::OfStage(1011);
    setup.stage.timeLimit = 0;
    setup.spawners = {&spawner};
    setup.onlyEnemy = &enemy;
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

}
