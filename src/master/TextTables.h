// The rows of all tables from a folder of text files: FILENAME.txt for each table.
#pragma once

#include "master/Tables.h"

namespace ziz::Master {

/// A table without a file becomes empty. Returns every fault in the files; tables with faults stay as they were.
std::vector<std::string> ReadTextTables(Tables const& tables, std::filesystem::path const& folder);

}
