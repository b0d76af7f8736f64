#include "framework/LocalPushNotification.h"
#include "framework/store/FileCacheManager.h"
#include "framework/store/LocalDataFile.h"
#include "framework/store/LocalDataModel.h"
#include "framework/store/SecurePrefs.h"
#include "TestFolder.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/Text.h"
#include "utility/Time.h"

#include <gtest/gtest.h>

#include <csignal>
#include <sys/mman.h>
#include <sys/wait.h>

using namespace ziz;
namespace fs = std::filesystem;

namespace {

struct Choice : LocalData::Record<Choice>
{
    static constexpr std::string_view FileName = "Choice";

    int number = 5;
    std::string text = "default";
    std::vector<int> list;
    FIELDS(Choice, number, text, list)
};

struct Device : LocalData::Record<Device, LoadDirectoryType::BaseDirectory>
{
    static constexpr std::string_view FileName = "Device";

    int starts = 0;
    FIELDS(Device, starts)
};

/// A later version of `Choice`.
struct NewerChoice : LocalData::Record<NewerChoice>
{
    static constexpr std::string_view FileName = Choice::FileName;

    int number = 5, added = 7;
    FIELDS(NewerChoice, number, added)
};

constexpr std::string_view First = "00000000000000000000000000000001", Second = "00000000000000000000000000000002";

class Store : public testing::Test
{
protected:
    TestFolder const folder;

    void SetUp() override
    {
        EnginePathUtility::SetStorageRoots(EnginePathUtility::StorageRoots::Below(folder));
        Restart();
    }
    void TearDown() override { LocalDataModel::ReleaseInstance(); }

    static void Restart(std::string_view account = "")
    {
        LocalDataModel::ReleaseInstance();
        LocalDataModel::SetCurrentUserAccount(account);
    }

    /// The record's file, the only one that was written last.
    Path Newest() const
    {
        Path newest;
        for (auto const& entry : fs::recursive_directory_iterator(folder / "data/LocalData"))
            if (entry.is_regular_file() && (newest.empty() || entry.last_write_time() > fs::last_write_time(newest)))
                newest = entry.path();
        return newest;
    }
};

}

TEST_F(Store, KeepsTheRecordsOfEachAccountApart)
{
    LocalDataModel::Get<Device>()->starts = 3;
    LocalDataModel::SetCurrentUserAccount(First);
    auto ofFirst = LocalDataModel::Get<Choice>();
    EXPECT_EQ(ofFirst->number, 5);
    ofFirst->number = 1;

    LocalDataModel::SetCurrentUserAccount(Second);
    EXPECT_EQ(LocalDataModel::Get<Choice>()->number, 5);
    ofFirst->Save();  // goes where it belongs, though another account is current
    EXPECT_EQ(LocalDataModel::Get<Device>()->starts, 3) << "unsaved changes stay";

    Restart(First);
    EXPECT_EQ(LocalDataModel::Get<Choice>()->number, 1);
    EXPECT_EQ(LocalDataModel::Get<Device>()->starts, 0);
    Restart(Second);
    EXPECT_EQ(LocalDataModel::Get<Choice>()->number, 5);

    EXPECT_THROW(LocalDataModel::SetCurrentUserAccount("../" + std::string(First.substr(3))), std::invalid_argument);
}

TEST_F(Store, DeletesNoMoreThanIsAsked)
{
    for (auto account : {First, Second})
    {
        LocalDataModel::SetCurrentUserAccount(account);
        LocalDataModel::Get<Choice>()->Save();
    }
    LocalDataModel::Get<Device>()->Save();

    LocalDataModel::SetCurrentUserAccount("");
    LocalDataModel::DeleteAll(LoadDirectoryType::UserDirectory);
    EXPECT_EQ(LocalDataModel::Accounts(), (std::vector<std::string>{std::string(Second), std::string(First)})) << "without an account nothing is deleted";

    LocalDataModel::SetCurrentUserAccount(First);
    LocalDataModel::DeleteAll(LoadDirectoryType::UserDirectory);
    EXPECT_EQ(LocalDataModel::Accounts(), std::vector{std::string(Second)});

    auto choice = LocalDataModel::Get<Choice>();
    choice->number = 9;
    choice->Save();
    choice->Save();
    LocalDataModel::Delete<Choice>();
    EXPECT_EQ(LocalDataModel::Get<Choice>()->number, 5) << "not even the copy is left";
}

TEST_F(Store, ReadsTheCopyOfADamagedFile)
{
    auto choice = LocalDataModel::Get<Choice>();
    for (int number : {1, 2})
    {
        choice->number = number;
        choice->Save();
    }
    auto file = Newest();
    EXPECT_EQ(ReadTextFile(file).find("default"), std::string::npos);

    struct { std::string content; int expected; } const damages[] = {{"rubbish", 1}, {std::string(64, 'x'), 1}, {"", 1}};
    for (auto const& [content, expected] : damages)
    {
        ReplaceFile(file, content);
        Restart();
        EXPECT_EQ(LocalDataModel::Get<Choice>()->number, expected);
    }
    EXPECT_TRUE(fs::exists(file.native() + ".damaged"));

    LocalDataModel::Get<Choice>()->number = 8;
    LocalDataModel::Get<Choice>()->Save();
    Restart();
    EXPECT_EQ(LocalDataModel::Get<Choice>()->number, 8);
    ReplaceFile(file, "rubbish");
    Restart();
    EXPECT_EQ(LocalDataModel::Get<Choice>()->number, 8) << "the copy knows what was read whole";

    ReplaceFile(file, "rubbish");
    ReplaceFile(PreviousCopy(file), "rubbish too");
    Restart();
    EXPECT_EQ(LocalDataModel::Get<Choice>()->number, 5);
}

TEST_F(Store, WritesLaterWhatAFullDiskRefuses)
{
    auto choice = LocalDataModel::Get<Choice>();
    choice->Save();
    Path const needed = Newest().native() + ".new";
    fs::create_directory(needed);
    int told = 0;
    auto const hears = Modules::LocalDataFile::OnRefused().Subscribe([&] { ++told; });
    for (int number : {6, 7})
    {
        choice->number = number;
        choice->Save();
    }
    EXPECT_EQ(told, 1);

    fs::remove(needed);
    LocalDataModel::Get<Device>()->Save();
    Restart();
    EXPECT_EQ(LocalDataModel::Get<Choice>()->number, 7);
}

TEST_F(Store, SurvivesADamagedKey)
{
    LocalDataModel::Get<Choice>()->number = 3;
    LocalDataModel::Get<Choice>()->Save();
    auto const key = folder / "data/key";
    auto const whole = ReadTextFile(key);
    for (auto const& damaged : {std::string(), whole.substr(0, 20), "x" + whole.substr(1)})
    {
        ReplaceFile(key, damaged);
        Restart();
        EXPECT_EQ(LocalDataModel::Get<Choice>()->number, 3) << damaged.size();
    }
}

TEST_F(Store, GivesZeroToMembersThatAFileLacks)
{
    LocalDataModel::Get<Choice>()->Save();
    Restart();
    EXPECT_EQ(LocalDataModel::Get<NewerChoice>()->number, 5);
    EXPECT_EQ(LocalDataModel::Get<NewerChoice>()->added, 0);
}

TEST_F(Store, CachesDownloadsUntilTheyExpire)
{
    std::string const source = "https://example.org/notice?id=1", other = source + "1";
    auto now = TimeExtensions::ToUnixTime(DateTime::Now());

    FileCacheManager::Save("first", source, 1, now + 100'000);
    FileCacheManager::Save("second", source, 2, now + 100'000);
    FileCacheManager::Save("old", other, 1, now - 1);
    FileCacheManager::Save("", other, 1, now + 100'000);

    Restart();
    EXPECT_FALSE(FileCacheManager::HasCache(source, 1));
    EXPECT_TRUE(FileCacheManager::HasCache(source, 2));
    EXPECT_FALSE(FileCacheManager::HasCache(other, 1));
    EXPECT_EQ(AsText(*FileCacheManager::Load(source)), "second");

    FileCacheManager::CleanExpiredFiles();
    EXPECT_EQ(FileCacheManager::Load(other), std::nullopt);
    EXPECT_TRUE(FileCacheManager::HasCache(source, 2));

    for (auto const& entry : fs::directory_iterator(FileCacheManager::CacheDirectory()))
        ReplaceFile(entry.path(), "damaged");
    EXPECT_EQ(FileCacheManager::Load(source), std::nullopt);
    EXPECT_FALSE(FileCacheManager::HasCache(source, 2)) << "so it is downloaded again";
}

TEST_F(Store, KeepsSmallValuesOfAnyKind)
{
    SecurePrefs::ReleaseInstance();
    SecurePrefs::Set("text", "three pilots");
    SecurePrefs::Set("date", DateTime::At(2024, 5, 1));
    SecurePrefs::Set("colour", glm::vec4(1, 0, 0.5f, 1));
    SecurePrefs::Set("off", false);
    SecurePrefs::Set("gone", 1);
    SecurePrefs::DeleteKey("gone");

    SecurePrefs::ReleaseInstance();
    EXPECT_EQ(SecurePrefs::Get<std::string>("text"), "three pilots");
    EXPECT_EQ(SecurePrefs::Get<DateTime>("date"), DateTime::At(2024, 5, 1));
    EXPECT_EQ(SecurePrefs::Get<glm::vec4>("colour"), glm::vec4(1, 0, 0.5f, 1));
    EXPECT_EQ(SecurePrefs::Get("off", true), false);
    EXPECT_EQ(SecurePrefs::Get("text", 7), 7) << "a text is no number";
    EXPECT_EQ(SecurePrefs::Get("gone", 7), 7);
    SecurePrefs::SetKeyPrefix("other");
    EXPECT_FALSE(SecurePrefs::HasKey("text"));
    SecurePrefs::SetKeyPrefix("");

    auto const file = folder / "config/preferences";
    EXPECT_EQ(ReadTextFile(file).find("text"), std::string::npos);
    ReplaceFile(file, "rubbish");
    SecurePrefs::ReleaseInstance();
    EXPECT_EQ(SecurePrefs::Get<std::string>("text"), "three pilots");
    EXPECT_EQ(SecurePrefs::Get("gone", 7), 7) << "the copy knows what was read whole";
    SecurePrefs::ReleaseInstance();
}

TEST_F(Store, RemembersNotificationsUntilTheirTime)
{
    using namespace Modules::LocalPushNotification;
    AddSchedule("later", "", 0, 90);
    AddSchedule("soon", "", 1, 45);

    Restart();
    auto now = DateTime::Now();
    EXPECT_TRUE(TakeDue(now).empty());
    auto due = TakeDue(now + std::chrono::seconds(46));
    ASSERT_EQ(due.size(), 1u);
    EXPECT_EQ(due[0].title, "soon");

    Restart();
    EXPECT_EQ(TakeDue(now + std::chrono::hours(1)).size(), 1u) << "each only once";
    AddSchedule("due", "", 0, 0);
    AddSchedule("dropped", "", 0, 60);
    Replace({{.title = "planned anew", .fireTime = now + std::chrono::minutes(1)}});
    due = TakeDue();
    ASSERT_EQ(due.size(), 1u) << "a new plan takes away nothing that is still to be shown";
    EXPECT_EQ(due[0].title, "due");
    EXPECT_EQ(TakeDue(now + std::chrono::hours(1)).size(), 1u);
    AddSchedule("dropped", "", 0, 1);
    AllClear();
    EXPECT_TRUE(TakeDue(now + std::chrono::hours(1)).empty());
}

TEST_F(Store, LeavesNotificationsToTheDesktopWhileTheGameIsClosed)
{
    using namespace Modules::LocalPushNotification;
    std::string const path = getenv("PATH");
    for (auto const* program : {"/systemd-run", "/systemctl"})
    {
        ReplaceFile(folder + program, fmt::format("#!/bin/sh\necho \"$@\" >> {}/asked\n", folder.native()));
        fs::permissions(folder + program, fs::perms::owner_all);
    }
    setenv("PATH", (folder.native() + ":" + path).c_str(), 1);
    TakeFromDesktop();
    EXPECT_FALSE(exists(folder / "asked")) << "nothing was left to it";

    auto const due = DateTime::Now() + std::chrono::minutes(1);
    Replace({{"Qevarro", "「$HOME」完了", 0, due}});
    LeaveToDesktop();
    TakeFromDesktop();
    EnginePathUtility::SetStorageRoots(EnginePathUtility::StorageRoots::Below(folder / "other"));
    Restart();
    Replace({{"Qevarro", "「燃料回復」完了", 0, due}});
    TakeFromDesktop();
    setenv("PATH", path.c_str(), 1);

    auto const asked = Split(Trim(ReadTextFile(folder + "/asked")), "\n");
    ASSERT_EQ(asked.size(), 4u);
    EXPECT_NE(asked[1].find(fmt::format("--on-calendar=@{} ", due.ToUnix() / std::chrono::seconds(1))), std::string::npos) << asked[1];
    EXPECT_TRUE(asked[1].ends_with("-- Qevarro 「$$HOME」完了")) << asked[1];
    EXPECT_EQ(asked[0], asked[2]) << "a profile keeps its names";
    EXPECT_NE(asked[2], asked[3]) << "another has its own";
}

namespace {

struct Progress
{
    std::atomic<int> begun, saved;
};

/// Saves ever newer records until it is killed.
[[noreturn]] void SaveForEver(Progress& progress)
{
    auto choice = LocalDataModel::Get<Choice>();
    for (;;)
    {
        progress.begun = ++choice->number;
        choice->list.assign(size_t(choice->number % 50) * 100, choice->number);
        choice->Save();
        progress.saved = choice->number;
    }
}

}

// KILLS=500 build/release/bin/framework-tests --gtest_filter=*Killed*
TEST_F(Store, SurvivesBeingKilledAtAnyMoment)
{
    auto const* wanted = std::getenv("KILLS");
    int const kills = wanted ? std::atoi(wanted) : 40;
    auto* progress = static_cast<Progress*>(mmap(nullptr, sizeof(Progress), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    int wasNewest = 0, wasBefore = 0;
    std::srand(unsigned(getpid()));

    for (int i = 0; i < kills; ++i)
    {
        if (i % 10 == 0)
        {
            fs::remove_all(folder);  // the first start, which makes the key, is killed too
            Restart();
            progress->begun = progress->saved = 5;
        }
        LocalDataModel::ReleaseInstance();
        auto child = fork();
        if (child == 0)
            SaveForEver(*progress);
        usleep(useconds_t(std::rand() % 30'000));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        Restart();
        auto choice = LocalDataModel::Get<Choice>();
        ASSERT_TRUE(choice->number == progress->begun || choice->number == progress->saved)
            << choice->number << " is neither " << progress->begun << " nor " << progress->saved;
        ASSERT_EQ(std::ranges::count(choice->list, choice->number), choice->number > 5 ? choice->number % 50 * 100 : 0);
        (choice->number == progress->begun ? wasNewest : wasBefore) += 1;
        progress->begun = progress->saved = choice->number;
    }
    fmt::print("{} kills: {} times the record of the last save, {} times the one before\n", kills, wasNewest, wasBefore);
    munmap(progress, sizeof(Progress));
}
