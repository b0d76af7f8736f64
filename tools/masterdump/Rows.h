// The rows of any table as they are stored.
#pragma once

#include "master/Tables.h"

namespace ziz::Master {

void PrintNames(Tables const& tables);
/// As content/ has them.
void PrintTable(TableBase const& table);
/// Member by member.
void PrintRow(TableBase const& table, std::string_view key);

}
