// The master files that devices download, as `masterbuild` made them.
#pragma once

#include "platform/Fields.h"

namespace server {

using namespace platform;

class MasterFiles
{
public:
    struct Entry
    {
        std::string fileName, hash;
        int64_t size = 0;
        FIELDS(Entry, fileName, hash, size)
    };

    /// Without a folder, or if it has no list, there are no files.
    explicit MasterFiles(std::filesystem::path folder);

    std::vector<Entry> const& List() const { return list; }
    /// Changes with any file; empty without files.
    std::string const& Version() const { return version; }

    /// None for a name that isn't listed.
    std::optional<std::filesystem::path> Find(std::string_view fileName) const;

private:
    std::filesystem::path folder;
    std::vector<Entry> list;
    std::string version;
};

}
