#include "master/MasterDefinition.h"
#include "master/References.h"
#include "master/TextTables.h"
#include "master/map/SimulationMap.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/PassiveSkill.h"
#include "master/skill/ZurSkill.h"
#include "utility/File.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Master;

namespace {

template <class Skills>
void ExpectDescriptions()
{
    for (auto const* skill : Skills::GetAllRecords())
    {
        auto const* text = skill->Description();
        EXPECT_TRUE(text && !text->description.empty() && text->description.find('{') == std::string::npos)
            << Skills::FileName << " " << skill->id;
    }
}

}

TEST(SampleContent, CanBeReadAndLeadsNowhereInVain)
{
    auto tables = NewMasters();
    EXPECT_EQ(tables.size(), 187u);
    EXPECT_EQ(ReadTextTables(tables, "content/master"), std::vector<std::string>());

    std::vector<TableBase const*> all;
    for (auto const& table : tables)
        all.push_back(table.get());
    EXPECT_EQ(FindDeadReferences(all, ReadTextFile("content/references.txt")), std::vector<std::string>());

    for (auto const* map : SimulationMapMaster::GetAllRecords())
        EXPECT_EQ(SimulationMapMaster::FindFaults(map->id), std::vector<std::string>());

    ExpectDescriptions<CharacterSkillMaster>();
    ExpectDescriptions<ZurSkillMaster>();
    ExpectDescriptions<PassiveSkillMaster>();
}
