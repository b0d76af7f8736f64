#include "master/character/Experience.h"

namespace ziz::Master {

namespace {

/// The last row that begins at `exp` or below; the first if none does.
template <class Record, class Rows>
Record const* RowAt(Rows const& rows, int exp)
{
    if (rows.empty())
        return nullptr;
    auto next = std::ranges::find_if(rows, [exp](auto const* row) { return row->totalExp > exp; });
    return next == rows.begin() ? *next : *(next - 1);
}

}

CharacterExpMaster::Record const* CharacterExpMaster::GetLevelData(int expId, int exp)
{
    auto const* row = RowAt<Record>(GetExpTable(expId), exp);
    return row ? row : RowAt<Record>(GetExpTable(1), exp);
}

CharacterExpMaster::Record const* CharacterExpMaster::GetLevelDataByLevel(int expId, int level)
{
    auto const rows = GetExpTable(expId);
    if (!rows.empty() && rows.back()->level <= level)
        return rows.back();

    auto found = std::ranges::find(rows, level, [](auto const* row) { return row->level; });
    return found == rows.end() ? nullptr : *found;
}

PlayerExpMaster::Record const* PlayerExpMaster::GetLevelData(int exp)
{
    return RowAt<Record>(GetAllRecords(), exp);
}

}
