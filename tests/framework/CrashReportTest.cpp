#include "framework/CrashReportManager.h"
#include "TestFolder.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"

#include <gtest/gtest.h>

#include <csignal>
#include <unistd.h>

using namespace Modules::CrashReport;
using namespace Extensions;

TEST(CrashReport, TellsWhatLedToACrash)
{
    TestFolder const folder;
    EnginePathUtility::SetStorageRoots(EnginePathUtility::StorageRoots::Below(folder));

    auto crash = [] {
        CrashReportManager::Initialize();
        CrashReportManager::AddGlobalMetadata(Section::User, "id", "old");
        CrashReportManager::AddGlobalMetadata(Section::User, "id", "new");
        for (int i = 0; i < 30; ++i)
            CrashReportManager::Breadcrumb(fmt::format("scene {} opened", i));
        CrashReportManager::SetFilter([](Report& report) {
            report.AddMetadata(Section::Device, "memory", "8");
            return report.text != "nothing new";
        });
        CrashReportManager::Notify(std::runtime_error("nothing new"));
        CrashReportManager::Notify(std::runtime_error("no such pilot"), {{"pilot", "7"}});
        CrashReportManager::Info("Battle", "began");
        raise(SIGSEGV);
    };
    EXPECT_EXIT(crash(), testing::KilledBySignal(SIGSEGV), "");

    auto text = ReadTextFile(folder / "data/reports.txt");
    auto crashAt = text.find("\ncrash\n");
    ASSERT_NE(crashAt, text.npos);
    auto const reports = text.substr(0, crashAt);
    EXPECT_NE(reports.find("error: no such pilot\n  pilot: 7\n  device.memory: 8\n  user.id: new\n"), text.npos);
    EXPECT_EQ(reports.find("nothing new"), text.npos);
    auto const infoAt = reports.find("info: Battle: began\n");
    ASSERT_NE(infoAt, text.npos);
    EXPECT_NE(reports.find("framework-tests(", infoAt), text.npos) << "where it was written";
    EXPECT_NE(text.substr(crashAt).find("scene 29 opened"), text.npos);
    EXPECT_EQ(text.find("scene 5 opened"), text.npos);
    EXPECT_NE(text.substr(crashAt).find("framework-tests("), text.npos) << "the stack";
}

TEST(CrashReport, FillsNoDisk)
{
    TestFolder const folder;
    EnginePathUtility::SetStorageRoots(EnginePathUtility::StorageRoots::Below(folder));
    auto report = [] {
        CrashReportManager::Initialize();
        for (int i = 0; i < 50; ++i)
            CrashReportManager::Notify(std::runtime_error(std::string(100'000, 'x')));
        _exit(0);
    };
    EXPECT_EXIT(report(), testing::ExitedWithCode(0), "");

    uintmax_t size = 0;
    for (auto const& file : std::filesystem::directory_iterator(folder / "data"))
        size += file.file_size();
    EXPECT_LT(size, 2'500'000u);
}
