#include "TestFolder.h"
#include "utility/ContentInfo.h"

#include "platform/Json.h"
#include "utility/File.h"

#include <gtest/gtest.h>

using namespace Extensions;

namespace {

struct ContentInfoTest : testing::Test
{
    ContentInfoTest()
    {
        ReplaceFile(dir + "/sound/voice_001.acb", "abc");
        ReplaceFile(dir + "/b.txt", "b");
        info.AddFiles({dir + "/sound/voice_001.acb", dir + "/b.txt"}, dir + "/");
    }

    TestFolder const dir;
    ContentInfo info;
};

}

TEST_F(ContentInfoTest, ListsFilesAndNoticesWhenOneChanges)
{
    ASSERT_TRUE(info.Contains("sound/voice_001.acb"));
    EXPECT_EQ(info.data[0].hash, "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_TRUE(info.CheckContent(dir));

    auto const voice = info.data[0];
    EXPECT_FALSE(info.CheckUpdate(voice, dir));
    ReplaceFile(dir + "/" + voice.name, "xyz");
    EXPECT_FALSE(info.CheckUpdate(voice, dir));
    EXPECT_FALSE(info.CheckContent(dir));
    ReplaceFile(dir + "/" + voice.name, "longer");
    EXPECT_TRUE(info.CheckUpdate(voice, dir));

    info.Update({"../outside", 1, "hash", "1"});
    EXPECT_ANY_THROW(info.CheckUpdate(info.data.back(), dir));
}

TEST_F(ContentInfoTest, EditsItsEntries)
{
    EXPECT_EQ(info.GetFiles("Voice").size(), 1u);
    EXPECT_TRUE(info.GetFiles("sound").empty());

    info.Update({"b.txt", 9, "new", "2"});
    EXPECT_EQ(info.data[1].hash, "new");
    info.Remove("b.txt");
    info.Remove("b.txt");
    EXPECT_EQ(info.data.size(), 1u);
}

TEST_F(ContentInfoTest, IsKeptInAFileThatDoesNotListItself)
{
    EXPECT_EQ(ToJson(ContentInfo()), R"({"version":"0.0.1.1","data":[]})");

    auto const path = dir + "/new/info.json";
    info.Update({"old/info.json", 1, "hash", "1"});
    info.SaveToFile(path);
    auto const loaded = ContentInfo::LoadFromFile(path);
    ASSERT_TRUE(loaded);
    EXPECT_EQ(ToJson(*loaded), ToJson(info));
    EXPECT_EQ(loaded->data.size(), 2u);
    EXPECT_EQ(loaded->data[0].name, "b.txt");

    EXPECT_FALSE(ContentInfo::LoadFromFile(dir + "/none.json"));
    ReplaceFile(path, "no manifest");
    EXPECT_ANY_THROW(ContentInfo::LoadFromFile(path));
}
