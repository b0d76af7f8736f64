#include "master/Table.h"

#include <gtest/gtest.h>

using namespace ziz::Master;

namespace {

struct PartRecord
{
    int id = 0;
    int set = 0;
    FIELDS(PartRecord, id, set)
};

class PartMaster : public Table<PartMaster, int, PartRecord>
{
public:
    static constexpr std::string_view FileName = "PartData";
};

std::vector<int> IdsOf(PartMaster::Rows const& rows)
{
    std::vector<int> ids;
    for (auto const* row : rows)
        ids.push_back(row->id);
    return ids;
}

}

TEST(Table, FindsRowsByANumberAlsoAfterTheyAreReplaced)
{
    PartMaster parts;
    parts.SetRecords({{.id = 3, .set = 1}, {.id = 2, .set = 9}, {.id = 1, .set = 1}});
    EXPECT_EQ(IdsOf(PartMaster::Where(&PartRecord::set, 1)), (std::vector{3, 1}));
    EXPECT_EQ(IdsOf(PartMaster::Where(&PartRecord::id, 2)), std::vector{2});
    EXPECT_EQ(IdsOf(PartMaster::Where(&PartRecord::set, 7)), std::vector<int>());

    parts.SetRecords({{.id = 5, .set = 1}});
    EXPECT_EQ(IdsOf(PartMaster::Where(&PartRecord::set, 1)), std::vector{5});
    EXPECT_EQ(PartMaster::GetById(3), nullptr);
}
