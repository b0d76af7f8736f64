#include "master/TextTables.h"

#include "master/item/Ways.h"
#include "utility/File.h"

#include <set>

namespace ziz::Master {

std::vector<std::string> ReadTextTables(Tables const& tables, std::filesystem::path const& folder)
{
    std::set<Path> unread;
    for (auto const& entry : std::filesystem::directory_iterator(folder))
        unread.insert(entry.path());

    std::vector<std::string> faults;
    for (auto const& table : tables)
        try
        {
            auto file = folder / fmt::format("{}.txt", table->GetFileName());
            auto text = unread.erase(file) ? ReadTextFile(file) : "";
            table->Install(table->ReadText(text, file.string()));
        }
        catch (std::runtime_error const& error)
        {
            faults.push_back(error.what());
        }
    ObtainMaster::Instance().SetRecords(FindWays());
    for (auto const& file : unread)
        faults.push_back(fmt::format("{}: there is no such table", file.string()));
    return faults;
}

}
