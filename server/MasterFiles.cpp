#include "server/MasterFiles.h"

#include "framework/KeyFileManager.h"
#include "platform/Json.h"
#include "utility/File.h"
#include "utility/Hash.h"

namespace server {

using namespace ziz;

MasterFiles::MasterFiles(std::filesystem::path place) : folder(std::move(place))
{
    if (folder.empty())
        return;
    auto text = ReadTextFile(folder / "list.json");
    list = FromJson<std::vector<Master::MasterInfo>>(text);
    version = Sha1(text);
    Load();
}

void MasterFiles::Load()
{
    auto key = KeyFileManager::Get(KeyType::MasterData);
    for (auto const& table : tables)
        table->Install(table->GetFileReader()(ReadFile(folder / Master::GetMasterFileName(*table, key)), key));
    for (auto const& table : tables)
        table->OnSetup();
}

std::optional<std::filesystem::path> MasterFiles::Find(std::string_view fileName) const
{
    auto entry = std::ranges::find(list, fileName, &Master::MasterInfo::fileName);
    return entry == list.end() ? std::nullopt : std::optional(folder / entry->fileName);
}

}
