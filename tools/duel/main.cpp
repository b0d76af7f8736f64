// Fights a battle from a seed and prints what happens, hit by hit.
// Use: duel [--stage 1011] [--seed 7] [--level 1] [--weapon 1] [--units 4] [--quiet 1]
//      duel --trial FILE    what single hits do, by numbers that the file tells: see DamageTrial.h
//      duel --table 1    reckons for all stages at which level they are won, and at which players get there
// The same arguments print the same battle, on every machine. It reads the tables of content/master.
#include "DamageTrial.h"
#include "LevelTable.h"
#include "battle/Duel.h"
#include "battle/flow/BattleReport.h"
#include "master/MasterDefinition.h"
#include "master/TextTables.h"
#include "master/character/Character.h"
#include "utility/CommandLine.h"

#include <iostream>

using namespace ziz;
using namespace ziz::Battle;

namespace {

template <class... Args>
void Print(float time, fmt::format_string<Args...> text, Args&&... args)
{
    std::cout << fmt::format("{:7.2f}  {}\n", time, fmt::format(text, std::forward<Args>(args)...));
}

/// Prints what others show.
class Reporter : public BattleHud
{
public:
    BattleContext* battle = nullptr;

    void PopDamage(IDamageApplicable const&, DamageResult const& hit, bool isTakenByUnit) override
    {
        Print(Time(), "{} {}{}{}{}{}", isTakenByUnit ? "unit  -" : "enemy -", hit.ActualDamageValue, hit.IsCritical ? ", critical" : "",
              hit.IsDot ? ", over time" : "", hit.ActualBarrierDamageValue > 0 ? fmt::format(", barrier -{}", hit.ActualBarrierDamageValue) : "",
              hit.AttributeDamage == AttributeEffect::Normal ? "" : fmt::format(", {}", ToString(hit.AttributeDamage)));
    }
    void PopMiss(IDamageApplicable const&) override { Print(Time(), "missed"); }
    void PopHeal(int value, IDamageApplicable const&) override { Print(Time(), "unit  +{}", value); }
    /// What has changed since the last frame.
    void Update() override
    {
        auto const& told = battle->surroundings.Told();
        for (; lines < told.size(); ++lines)
            Print(Time(), "unit {}: {} {}", told[lines].unitNumber, ToString(told[lines].type), ToString(told[lines].status));
        if (auto const* fallen = battle->units->LastDeadUnit(); std::exchange(down, fallen) != fallen)
            Print(Time(), "unit {} is down", fallen->UnitNumber());
        if (int const count = battle->enemies->TotalDieCount(); std::exchange(dead, count) != count)
            Print(Time(), "{} of {} enemies are down", count, battle->enemies->TotalSpawnCount());
        for (; items < battle->items.ObtainedItems().size(); ++items)
            Print(Time(), "item {} of rarity {}", items + 1, ToString(battle->setup.drops[items].rarity));
    }

private:
    float Time() const { return battle ? battle->time.TotalTime() : 0; }

    size_t lines = 0, items = 0;
    int dead = 0;
    PlayerUnit const* down = nullptr;
};

void PrintEnemies(BattleSetup const& setup)
{
    for (auto const& [id, count] : setup.EnemyCounts())
    {
        auto const& enemy = Master::OrDefault(Master::BattleEnemyMaster::GetById(id));
        std::cout << fmt::format("up to {} {}, level {}\n", count, Master::OrDefault(Master::EnemyMaster::GetById(enemy.enemyId)).Name(), enemy.enemyLevel);
    }
}

void PrintReport(BattleReport const& report, BattleContext const& battle)
{
    std::cout << fmt::format("\n{} after {:.2f} seconds\n", ToString(report.status), battle.time.TotalTime());
    for (auto const& [id, isReached] : report.objectives)
        if (auto const* objective = Master::BattleObjectiveMaster::GetById(id))
            std::cout << fmt::format("  {} {}\n", isReached ? "+" : "-", objective->title);

    for (auto const& unit : report.damage.CharacterReports)
    {
        auto const survivor = std::ranges::find(report.units, unit.Id, &BattleReport::Unit::unitNumber);
        if (survivor == report.units.end())
            continue;    // a gate has taken his place
        std::cout << fmt::format("unit {}: {} damage done, {} suffered, {} enemies, {} of {} hit points left\n", unit.Id, unit.TotalDamageCaused(),
                                 unit.TotalDamageSuffered, unit.KillCount, survivor->currentHp, survivor->maxHp);
        for (auto const& way : unit.Details)
            if (way.Detail.UseCount > 0 || way.Detail.DamageCaused > 0 || way.Detail.HealAmount > 0)
                std::cout << fmt::format("  {:<22}{:>9} damage, {} used, {} missed, {} healed\n", ToString(way.Kind), way.Detail.DamageCaused,
                                         way.Detail.UseCount, way.Detail.missCount, way.Detail.HealAmount);
    }
}

}

int main()
try
{
    auto const tables = Master::NewMasters();
    for (auto const& fault : Master::ReadTextTables(tables, "content/master"))
        std::cerr << fault << "\n";
    if (auto const trial = CommandLineUtility::Get("--trial", std::string()); !trial.empty())
    {
        PrintDamageTrial(trial);
        return 0;
    }
    if (CommandLineUtility::Get("--table", 0))
    {
        PrintLevelTable();
        return 0;
    }

    auto setup = BattleSetup::OfStage(CommandLineUtility::Get("--stage", 1011));
    setup.SetSquad(FirstSquad(CommandLineUtility::Get("--level", 1), CommandLineUtility::Get("--weapon", 1), size_t(CommandLineUtility::Get("--units", 4))));

    PrintEnemies(setup);

    auto reporter = std::make_shared<Reporter>();
    auto hud = CommandLineUtility::Get("--quiet", 0) ? std::make_shared<BattleHud>() : reporter;
    Duel duel(setup, uint32_t(CommandLineUtility::Get("--seed", 7)), std::make_shared<BattleHost>(), hud);
    reporter->battle = &duel.Battle();
    PrintReport(duel.Run(), duel.Battle());
}
catch (std::exception const& error)
{
    std::cerr << error.what() << "\n";
    return 1;
}
