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

/// What breaks the rules between the tables.
std::vector<std::string> CheckRows(Tables const& tables, Path const& content)
{
    std::vector<TableBase const*> all;
    for (auto const& table : tables)
        all.push_back(table.get());

    auto faults = FindIdleEffects();
    std::ranges::move(FindDeadReferences(all, ReadTextFile(content / "references.txt"), content), std::back_inserter(faults));
    std::ranges::move(FindBrokenLimits(all, ReadTextFile(content / "limits.txt")), std::back_inserter(faults));
    for (auto const* map : SimulationMapMaster::GetAllRecords())
        std::ranges::move(SimulationMapMaster::FindFaults(map->id), std::back_inserter(faults));
    return faults;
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
        faults = CheckRows(tables, content);
    if (!faults.empty())
        throw std::runtime_error(fmt::format("{}", fmt::join(faults, "\n")));
    // The game server reads this list itself, and doesn't start with a wrong one.
    ReadTextRows<INFOMATION_INFO_RES::INFOMATION_CONTENT>(ReadTextFile(content / "news/notices.txt"), "notices.txt");
    WriteFiles(tables, arguments[2]);
}
catch (std::exception const& error)
{
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
