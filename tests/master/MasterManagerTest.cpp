#include "master/MasterManager.h"

#include "master/MasterDefinition.h"
#include "master/Memo.h"
#include "platform/Frame.h"
#include "TestFolder.h"
#include "utility/Hash.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <thread>

using namespace ziz;
using namespace ziz::Master;

namespace {

struct Row
{
    int id = 0;
    std::string name;
    FIELDS(Row, id, name)
};

struct SwordMaster : Table<SwordMaster, int, Row>
{
    static constexpr std::string_view FileName = "SwordData";
};

struct ShieldMaster : Table<ShieldMaster, int, Row>
{
    static constexpr std::string_view FileName = "ShieldData";
    void OnSetup() override { swordCount = SwordMaster::GetAllRecords().size(); }
    size_t swordCount = 0;
};

/// A content server with the files of both tables, and a manager that has none yet.
struct Masters : testing::Test
{
    Masters()
    {
        Scheduler::Get().Reopen();
        manager.SetInstallDirectory(folder);
        manager.SetCryptoKey(key);
        manager.Register(NewTables<SwordMaster, ShieldMaster>());
        manager.onError.Subscribe(manager, [this](std::string const& text) { error = text; });

        Publish(*manager.GetTables()[0], "1|first\n2|second");
        Publish(*manager.GetTables()[1], "7|round");
        server.Get("/master/(.*)", [this](auto const& request, auto& response) {
            ++requests;
            auto const& content = files[request.matches[1]];
            response.set_content_provider(content.size(), "", [this, &content](size_t offset, size_t length, auto& sink) {
                return sink.write(reinterpret_cast<char const*>(content.data()) + offset, breaksOff ? length / 2 : length) && !breaksOff;
            });
        });
        server.set_keep_alive_max_count(1);
        url = fmt::format("http://127.0.0.1:{}/master", server.bind_to_any_port("127.0.0.1"));
        thread = std::thread([this] { server.listen_after_bind(); });
    }

    ~Masters() override
    {
        MasterManager::ReleaseInstance();
        Scheduler::Get().Shutdown();
        server.stop();
        thread.join();
    }

    void Publish(TableBase& table, std::string const& rows)
    {
        table.Install(table.ReadText("id|name\n" + rows, "test"));
        auto name = GetMasterFileName(table, key);
        files[name] = table.WriteFile(key);
        std::erase_if(list, [&](auto const& file) { return file.fileName == name; });
        list.push_back({name, Sha256(files[name]), files[name].size()});
        table.Install(table.ReadText("id|name", "test"));
    }

    template <class T>
    T Run(Task<T> task)
    {
        for (int i = 0; i < 5000 && !task.IsDone(); ++i)
        {
            if (!WaitForTransfers(1))
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
            GetFrame().Run(0.016);
        }
        std::optional<T> result;
        std::exception_ptr failure;
        auto take = [&]() mutable -> Task<> {
            try
            {
                result = co_await task;
            }
            catch (...)
            {
                failure = std::current_exception();
            }
        };
        take().Forget();
        if (failure)
            std::rethrow_exception(failure);
        return result.value();
    }

    /// Downloads what is out of date. Returns how many files that were.
    size_t Update()
    {
        requests = 0;
        EXPECT_TRUE(Run(manager.UpdateMaster(url, manager.RequireUpdateMasters(list))));
        return requests;
    }

    TestFolder const folder;
    AesCryptoKey key{"a password"};
    MasterManager& manager = MasterManager::Instance();
    std::map<std::string, Bytes> files;
    std::vector<MasterInfo> list;
    std::string error;

    httplib::Server server;
    std::string url;
    std::thread thread;
    std::atomic<size_t> requests = 0;
    std::atomic<bool> breaksOff = false;
};

}

TEST_F(Masters, DownloadOnlyWhatChangedAndLoadIt)
{
    EXPECT_EQ(Update(), 2u);
    EXPECT_EQ(Update(), 0u);
    EXPECT_TRUE(Run(manager.LoadMaster()));
    EXPECT_EQ(SwordMaster::GetRecord(2)->name, "second");
    EXPECT_EQ(ShieldMaster::Instance().swordCount, 2u);

    auto const* shown = SwordMaster::GetRecord(1);
    Publish(*manager.GetTables()[0], "1|better");
    manager.SetInstallDirectory(folder);
    EXPECT_EQ(Update(), 1u) << "the versions are on disk";
    EXPECT_TRUE(Run(manager.LoadMaster()));
    EXPECT_EQ(SwordMaster::GetRecord(1)->name, "better");
    EXPECT_EQ(shown->name, "first") << "a row that is still shown";
}

TEST_F(Masters, KeepTheOldFileWhenTheServerBreaksOff)
{
    Update();
    Publish(*manager.GetTables()[0], "1|better");
    breaksOff = true;
    auto updating = manager.UpdateMaster(url, manager.RequireUpdateMasters(list));
    testing::internal::CaptureStderr();
    EXPECT_FALSE(Run(updating));
    auto const log = testing::internal::GetCapturedStderr();
    EXPECT_NE(log.find("SwordData"), log.npos) << log;
    EXPECT_NE(error, "");

    EXPECT_TRUE(Run(manager.LoadMaster()));
    EXPECT_EQ(SwordMaster::GetRecord(1)->name, "first");
    breaksOff = false;

    auto files = manager.RequireUpdateMasters(list);
    files[0].hash = Sha256("another file");
    EXPECT_FALSE(Run(manager.UpdateMaster(url, files))) << "not the content that the server listed";
    EXPECT_EQ(Update(), 1u);
}

TEST_F(Masters, FetchADamagedFileAgainAndKeepTheRowsUntilThen)
{
    Update();
    EXPECT_TRUE(Run(manager.LoadMaster()));
    ReplaceFile(Path(manager.InstallDirectory()) / list[0].fileName, "rubbish");
    EXPECT_FALSE(Run(manager.LoadMaster()));
    EXPECT_NE(error.find("SwordData"), error.npos) << error;
    EXPECT_EQ(SwordMaster::GetRecord(1)->name, "first");
    EXPECT_EQ(Update(), 1u);
}

TEST_F(Masters, EndACancelledRunWithoutHarm)
{
    CancelSource source;
    auto updating = manager.UpdateMaster(url, manager.RequireUpdateMasters(list), source.Token());
    source.Cancel();
    EXPECT_THROW(Run(updating), Cancelled);
    EXPECT_EQ(Update(), 2u);

    auto loading = manager.LoadMaster();
    manager.CancelAll();
    EXPECT_THROW(Run(loading), Cancelled);
    EXPECT_EQ(error, "");
    EXPECT_EQ(Update(), 0u);
}

TEST(Memo, IsEmptiedWhenRowsOfAnyTableChange)
{
    ShieldMaster table;
    Memo<int, std::string> memo;
    auto nameOf = [&](int id) { return memo.Get(id, [](int id) { return ShieldMaster::GetRecord(id)->name; }); };

    table.SetRecords({{1, "round"}});
    EXPECT_EQ(nameOf(1), "round");
    int made = 0;
    memo.Get(1, [&](int) { return ++made, ""; });
    EXPECT_EQ(made, 0);

    table.SetRecords({{1, "square"}});
    EXPECT_EQ(nameOf(1), "square");
}

TEST(MasterDefinition, ListsEachTableOnce)
{
    auto tables = NewMasters();
    EXPECT_EQ(tables.front()->GetFileName(), "AbnormalConditionData");
    EXPECT_EQ(tables.back()->GetFileName(), "WeaponSkinSetData");

    std::set<std::string_view> names;
    for (auto const& table : tables)
        EXPECT_TRUE(names.insert(table->GetFileName()).second) << table->GetFileName();
    EXPECT_EQ(names.size(), 187u) << "the game server lists as many files";
}
