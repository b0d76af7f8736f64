// Tries extended weapons and skills on enemies that stand there and take it, and prints what each use did.
// Use: range [Weapon|Pilot|Zur [NUMBER]]
//      range worth    tells what the skills of ZURs add to the damage of their units
// It reads the tables of content/master. To see them, play "range Weapon 5" in a play script (docs/play-scripts.md).
#include "devkit/world/TestRange.h"
#include "master/MasterDefinition.h"
#include "master/TextTables.h"
#include "master/skill/ZurSkill.h"

#include <iostream>
#include <set>

using namespace ziz;
using namespace ziz::devkit;

namespace {

/// At which distances it is used on one enemy alone. A "!" stands behind those at which it misses him. Who helps his own side hits nobody.
std::string AgainstOne(Trial const& trial, bool isHelp)
{
    if (isHelp)
        return "helps";
    std::string seen;
    for (float const distance : LonelyDistances)
        if (auto const result = Try(trial, 1, distance); result.start >= 0)
            seen += fmt::format("{}{} ", distance, result.hits > 0 ? "" : "!");
    return seen;
}

void PrintWorth()
{
    constexpr int levels[] = {10, 40, 80};
    std::set<int> skills;
    for (auto const* skill : Master::ZurSkillMaster::GetAllRecords())
        skills.insert(skill->skillId);
    std::cout << fmt::format("{:<12}{:^21}{:^21}\n{:12}", "", "one enemy", "groups", "");
    for (int column = 0; column < 2; ++column)
        for (int const level : levels)
            std::cout << fmt::format("{:>7}", fmt::format("Lv {}", level));
    for (int const skill : skills)
    {
        std::cout << fmt::format("\nZur {:<8}", skill);
        for (float const alone : {12.0f, 0.0f})
            for (int const level : levels)
                std::cout << fmt::format("{:>7.2f}", WorthOfSkill(skill, level, alone)) << std::flush;
    }
    std::cout << "\n";
}

}

int main(int count, char** words)
try
{
    auto const tables = Master::NewMasters();
    for (auto const& fault : Master::ReadTextTables(tables, "content/master"))
        std::cerr << fault << "\n";

    if (count > 1 && words[1] == std::string_view("worth"))
    {
        PrintWorth();
        return 0;
    }
    std::cout << fmt::format("{:<22}{:>8}{:>9}{:>6}{:>9}{:>9}  {}\n", "", "starts", "lasts", "hits", "enemies", "damage", "one enemy at");
    for (auto const& trial : Trial::All())
    {
        bool const isWanted = (count < 2 || ToString(trial.kind) == words[1]) && (count < 3 || trial.number == std::atoi(words[2]));
        if (!isWanted)
            continue;
        auto const result = Try(trial);
        std::cout << fmt::format("{:<22}{:>8.1f}{:>9.1f}{:>6}{:>9}{:>9}  {}\n", trial.Name(), result.start, result.seconds, result.hits, result.enemies, result.damage, AgainstOne(trial, result.start >= 0 && result.hits == 0));
    }
}
catch (std::exception const& error)
{
    std::cerr << error.what() << "\n";
    return 1;
}
