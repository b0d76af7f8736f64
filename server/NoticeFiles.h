// What the operator tells the players: a list, and the pages and pictures that it names.
#pragma once

#include "api/ProfileRecords.h"

namespace server {

class NoticeFiles
{
public:
    /// Without a folder there are no notices.
    explicit NoticeFiles(std::filesystem::path folder);

    ziz::INFOMATION_INFO_RES const& List() const { return list; }

    /// "Html/maintenance.html". None if there is no such file below the folder.
    std::optional<std::filesystem::path> Find(std::string const& path) const;

private:
    std::filesystem::path const folder;
    ziz::INFOMATION_INFO_RES list;
};

}
