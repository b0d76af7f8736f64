// The tables of each family, new and without rows.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

using Tables = std::vector<std::unique_ptr<TableBase>>;

template <class... Masters>
Tables NewTables()
{
    Tables tables;
    (tables.push_back(std::make_unique<Masters>()), ...);
    return tables;
}

Tables NewCharacterTables();
Tables NewMechaTables();
Tables NewTextTables();
Tables NewSkillTables();
Tables NewBattleTables();
Tables NewMapTables();
Tables NewQuestTables();
Tables NewEventTables();
Tables NewShopTables();

}
