#include "server/MasterFiles.h"

#include "platform/Json.h"
#include "utility/File.h"
#include "utility/Hash.h"

namespace server {

namespace {

constexpr std::string_view listName = "list.json";

}

MasterFiles::MasterFiles(std::filesystem::path place) : folder(std::move(place))
{
    auto text = folder.empty() ? std::nullopt : Extensions::ReadFileIfExists(folder / listName);
    if (!text)
        return;
    list = FromJson<std::vector<Entry>>(AsText(*text));
    version = Extensions::Sha1(*text);
}

std::optional<std::filesystem::path> MasterFiles::Find(std::string_view fileName) const
{
    auto entry = std::ranges::find(list, fileName, &Entry::fileName);
    return entry == list.end() ? std::nullopt : std::optional(folder / entry->fileName);
}

}
