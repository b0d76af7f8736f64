// For tests of battles with the enemies, stages and machines of the sample content.
#pragma once

#include "master/MasterDefinition.h"
#include "master/TextTables.h"

#include <gtest/gtest.h>

namespace ziz::Battle {

struct SampleContent : testing::Test
{
    /// Read once for all.
    static void SetUpTestSuite()
    {
        static auto const tables = Master::NewMasters();
        static auto const faults = Master::ReadTextTables(tables, "content/master");
        ASSERT_EQ(faults, std::vector<std::string>());
    }
};

}
