// Makes the table files that the game downloads from the texts in content/, and list.json, which names them.
// Use: masterbuild CONTENT OUT. Their key comes from the packaged folder beside this program, see makekeys.
#include "api/ProfileRecords.h"
#include "framework/KeyFileManager.h"
#include "master/Limits.h"
#include "master/MasterDefinition.h"
#include "master/References.h"
#include "master/TextRows.h"
#include "master/TextTables.h"
#include "master/map/SimulationMap.h"
#include "master/skill/EffectKinds.h"
#include "platform/Json.h"
#include "utility/Hash.h"

using namespace ziz;
using namespace ziz::Master;

namespace {

void Print(std::vector<std::string> const& faults)
{
    for (auto const& fault : faults)
        fmt::print(stderr, "{}\n", fault);
}

/// The game gets by with rows that break these rules, so they don't keep it from its files.
void CheckRows(Tables const& tables, Path const& content)
{
    std::vector<TableBase const*> all;
    for (auto const& table : tables)
        all.push_back(table.get());
    Print(FindDeadReferences(all, ReadTextFile(content / "references.txt")));
    Print(FindBrokenLimits(all, ReadTextFile(content / "limits.txt")));
    for (auto const* map : SimulationMapMaster::GetAllRecords())
        Print(SimulationMapMaster::FindFaults(map->id));
}

void WriteFiles(Tables const& tables, Path const& folder)
{
    auto key = KeyFileManager::Get(KeyType::MasterData);
    if (!key)
        throw std::runtime_error("There is no key for master data. makekeys makes one.");

    std::vector<MasterInfo> list;
    for (auto const& table : tables)
    {
        auto file = table->WriteFile(key);
        list.push_back({GetMasterFileName(*table, key), Sha256(file), file.size()});
        ReplaceFile(folder / list.back().fileName, file);
    }
    ReplaceFile(folder / "list.json", ToJson(list, JsonStyle::Indented));
}

}

int main(int count, char** arguments)
try
{
    if (count != 3)
        throw std::runtime_error("Use: masterbuild CONTENT OUT");

    Path content = arguments[1];
    auto tables = NewMasters();
    auto faults = ReadTextTables(tables, content / "master");
    if (faults.empty())
        faults = FindIdleEffects();
    Print(faults);
    if (!faults.empty())
        return 1;
    CheckRows(tables, content);
    // The game server reads this list itself, and doesn't start with a wrong one.
    ReadTextRows<INFOMATION_INFO_RES::INFOMATION_CONTENT>(ReadTextFile(content / "news/notices.txt"), "notices.txt");
    WriteFiles(tables, arguments[2]);
}
catch (std::exception const& error)
{
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
