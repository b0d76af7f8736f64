// The master files that devices download, as `masterbuild` made them. The server goes by the same tables.
#pragma once

#include "master/MasterDefinition.h"

namespace server {

class MasterFiles
{
public:
    /// Without a folder there are no files, and all tables are empty.
    explicit MasterFiles(std::filesystem::path folder);

    std::vector<ziz::Master::MasterInfo> const& List() const { return list; }
    /// Changes with any file; empty without files.
    std::string const& Version() const { return version; }

    /// None for a name that isn't listed.
    std::optional<std::filesystem::path> Find(std::string_view fileName) const;

private:
    void Load();

    std::filesystem::path const folder;
    std::vector<ziz::Master::MasterInfo> list;
    std::string version;
    ziz::Master::Tables const tables = ziz::Master::NewMasters();
};

}
