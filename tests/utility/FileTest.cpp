#include "TestFolder.h"
#include "utility/DirectoryUtility.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/FileUtility.h"
#include "utility/PathUtility.h"

#include <gtest/gtest.h>

#include <fcntl.h>
#include <sys/file.h>
#include <thread>

using namespace Extensions;
namespace fs = std::filesystem;

namespace {

class Files : public testing::Test
{
protected:
    TestFolder const folder;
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

TEST(Paths, AreConvertedBetweenTheProgramsFolders)
{
    using namespace EnginePathUtility;
    auto roots = StorageRoots::Below("/tmp/nowhere");
    roots.assets = "/game/Assets";
    SetStorageRoots(roots);

    EXPECT_EQ(PersistentDataPath(), "/tmp/nowhere/data");
    EXPECT_EQ(GetLocalPath("/data/files/a.txt", "/data"), "files/a.txt");
    EXPECT_EQ(GetLocalPath("/database/a.txt", "/data"), "/database/a.txt");
    EXPECT_EQ(ConvertResourcesLoadPath("Assets/UI/Resources/Icons/star.png"), "Icons/star");
    EXPECT_EQ(ConvertAssetPathToFullPath("Assets/a.png"), "/game/Assets/a.png");
    EXPECT_THROW(ConvertAssetPathToFullPath("a.png"), std::invalid_argument);
    EXPECT_EQ(ConvertFullPathToAssetPath("/game/Assets/UI/a.png"), "Assets/UI/a.png");
    EXPECT_EQ(ConvertFullPathToAssetPath("/game/a.png"), std::nullopt);
    EXPECT_EQ(ConvertProjectPath("Assets/a.png"), "a.png");
    EXPECT_EQ(MakeRelativePath("/game/Assets/a.png"), "Assets/a.png");
    EXPECT_EQ(RelativePathToFullPath("Assets/a.png"), "/game/Assets/a.png");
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

TEST_F(Files, AFolderIsCopiedCleanedAndSweptOfEmptyFolders)
{
    std::string source = folder / "source", copy = folder / "copy";
    for (auto const* name : {"a", "b.tmp", "deep/er/c"})
        ReplaceFile(Path(source) / name, name);
    fs::create_directories(Path(source) / "hollow/inside");

    DirectoryUtility::Clone(source, copy, {.filter = [](std::string const& path) { return !path.ends_with(".tmp"); }});
    EXPECT_EQ(EnginePathUtility::ExpnadFiles(copy), (std::vector<std::string>{copy + "/deep/er/c", copy + "/a"}));
    EXPECT_EQ(FileUtility::GetHash(copy + "/a"), FileUtility::GetHash(source + "/a"));

    ReplaceFile(copy + "/a", "changed");
    EXPECT_TRUE(DirectoryUtility::Clone(source, copy, {.filter = [](auto const& path) { return path.ends_with("/a"); }}).empty());
    EXPECT_EQ(ReadTextFile(copy + "/a"), "changed") << "an existing file stays unless asked otherwise";

    EXPECT_EQ(DirectoryUtility::DeleteEmpty(copy), (std::vector<std::string>{copy + "/hollow/inside", copy + "/hollow"}));

    int held = open((copy + "/a").c_str(), O_RDONLY);
    flock(held, LOCK_EX);
    DirectoryUtility::Clean(copy);
    EXPECT_EQ(EnginePathUtility::ExpnadFiles(copy), std::vector{copy + "/a"}) << "only the locked file stays";
    close(held);
    DirectoryUtility::Clean(copy);
    EXPECT_TRUE(fs::is_empty(copy));
    EXPECT_THROW(DirectoryUtility::Clone(folder / "missing", copy), fs::filesystem_error);
}
