#include "utility/File.h"
#include "utility/PathUtility.h"

#include <gtest/gtest.h>

#include <thread>

using namespace Extensions;
namespace fs = std::filesystem;

namespace {

class Files : public testing::Test
{
protected:
    Path folder = fs::temp_directory_path() / fmt::format("qevarro-files-{}", getpid());
    void SetUp() override { fs::remove_all(folder); }
    void TearDown() override { fs::remove_all(folder); }
};

}

TEST(Paths, AreJoinedWithOneSlash)
{
    using PathUtility::Combine;
    struct { std::string joined, expected; } const cases[] = {
        {Combine("a/", "/b/", "c.txt"), "a/b/c.txt"}, {Combine("/data", "x"), "/data/x"}, {Combine("C:\\dir", "f"), "C:/dir/f"},
        {Combine("dir/", "", "/file"), "dir/file"},   {Combine("/", "a"), "/a"},          {Combine("", ""), ""},
        {Combine("a", "/"), "a"},                     {Combine("", "/a", "b"), "/a/b"}};
    for (auto const& [joined, expected] : cases)
        EXPECT_EQ(joined, expected);

    EXPECT_EQ(PathUtility::GetPathWithoutExtension("x.png/b.png"), "x.png/b");
    EXPECT_EQ(PathUtility::GetPathWithoutExtension("x.png/noext"), "x.png/noext");
    EXPECT_EQ(PathUtility::FullPathToRelativePath("/data/files/", "/data/media/a.acb"), "../media/a.acb");
    EXPECT_EQ(PathUtility::RelativePathToFullPath("/data/files", "../media/a.acb"), "/data/media/a.acb");
}

TEST(Paths, StayInsideTheirRoot)
{
    using PathUtility::CombineInside;
    EXPECT_EQ(CombineInside("/data", "media/a..b/c.acb"), "/data/media/a..b/c.acb");
    EXPECT_EQ(CombineInside("/data", "/media/a.acb"), "/data/media/a.acb");
    std::string_view const refused[] = {"..", "../a", "a/../../b", "a\\..\\..\\b", "/../a", "", "/", ".", "./", {"a\0b", 3}};
    for (auto name : refused)
        EXPECT_THROW(CombineInside("/data", name), std::invalid_argument) << name;
}

TEST_F(Files, AreReplacedWhole)
{
    auto path = folder / "new/folders/record";
    EXPECT_FALSE(ReadFileIfExists(path));
    EXPECT_THROW(ReadFile(path), std::system_error);

    ReplaceFileKeepingCopy(path, "first");
    EXPECT_FALSE(fs::exists(PreviousCopy(path)));
    ReplaceFileKeepingCopy(path, "second");
    EXPECT_EQ(ReadTextFile(path), "second");
    EXPECT_EQ(ReadTextFile(PreviousCopy(path)), "first");
    EXPECT_EQ(AsText(MappedFile(path)), "second");

    ReplaceFile(path, "", FileAccess::Private);
    EXPECT_EQ(fs::status(path).permissions(), fs::perms::owner_read | fs::perms::owner_write);
    EXPECT_EQ(ReadTextFile(path), "");
    EXPECT_EQ(AsText(MappedFile(path)), "");
}

TEST_F(Files, AFailedReplaceKeepsTheOldContent)
{
    auto path = folder / "taken";
    fs::create_directories(path / "by a folder");
    EXPECT_THROW(ReplaceFile(path, "content"), std::system_error);
    EXPECT_TRUE(fs::exists(path / "by a folder"));
    EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 1) << "nothing is left beside it";
}

TEST_F(Files, WritersAtTheSameTimeDoNotMixTheirContent)
{
    auto path = folder / "shared";
    auto write = [&](char letter) {
        for (size_t size = 1; size < 100; ++size)
            ReplaceFile(path, std::string(size * 1000, letter));
    };
    std::thread other(write, 'a');
    write('b');
    other.join();

    auto content = ReadTextFile(path);
    EXPECT_EQ(content.find_first_not_of(content[0]), std::string::npos);
    EXPECT_EQ(content.size(), 99'000u);
}
