#include "devkit/world/TestRange.h"
#include "master/MasterDefinition.h"
#include "master/TextTables.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::devkit;

TEST(TestRange, SeesEveryWeaponAndSkillAtWork)
{
    auto const tables = Master::NewMasters();
    ASSERT_EQ(Master::ReadTextTables(tables, "content/master"), std::vector<std::string>());
    // These give states and hit nobody.
    std::set<std::string> const helpers{"PursuitEnchantment", "Pilot 104", "Pilot 105", "Zur 204", "Zur 205"};
    for (auto const& trial : Trial::All())
    {
        auto const result = Try(trial);
        EXPECT_GE(result.start, 0) << trial.Name() << " never starts";
        EXPECT_GE(result.seconds, 0) << trial.Name() << " never rests";
        EXPECT_EQ(result.hits == 0, helpers.contains(trial.Name())) << trial.Name();
    }
}
