#include "framework/assets/ExternalResources.h"

#include "TestFolder.h"
#include "framework/store/SecurePrefs.h"
#include "platform/Frame.h"
#include "platform/Http.h"
#include "platform/Json.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/Hash.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <thread>

using namespace Modules;

namespace {

struct Song {};

}

template <>
struct Modules::AssetKind<Song>
{
    static std::shared_ptr<Song const> Read(AssetContent content)
    {
        if (AsText(content.bytes) != "la la")
            throw std::runtime_error("it is no song");
        return std::make_shared<Song const>();
    }
};

namespace {

Bytes ToBytes(std::string_view text) { return {text.begin(), text.end()}; }

/// A content server with one bundle of two texts and one sound.
struct AssetDownload : testing::Test
{
    AssetDownload()
    {
        Scheduler::Get().Reopen();
        EnginePathUtility::SetStorageRoots(EnginePathUtility::StorageRoots::Below(folder));
        server.Get("/asset/Standalone/[^/]+/(.+)", [this](auto const& request, auto& response) {
            auto name = request.matches[1].str();
            asked.push_back(name);
            std::string content(AsText(files.at(name)));
            if (spoiled-- > 0)
                content.back() ^= 1;
            response.set_content(content, "application/octet-stream");
        });
        server.set_keep_alive_max_count(1);
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
        Publish("shoes");
    }

    ~AssetDownload() override
    {
        ExternalResources::ReleaseInstance();
        SecurePrefs::ReleaseInstance();
        Scheduler::Get().Shutdown();
        server.stop();
        thread.join();
        EnginePathUtility::SetStorageRoots(EnginePathUtility::StorageRoots::ForUser());
    }

    void Publish(std::string const& text, std::string const& soundFile = "song.ogg", std::string const& hats = "Contents/b.txt")
    {
        auto bundleFile = text + ".package";
        files = {{bundleFile, PackBundle({{"Contents/a.txt", ToBytes(text)}, {hats, ToBytes("hats")}})}, {soundFile, ToBytes("la la")}};
        AssetManifest manifest;
        for (auto path : {"Contents/a.txt", "Contents/b.txt"})
            manifest.assets.push_back({.resourcePath = path, .group = "Contents", .fileName = bundleFile, .size = int64_t(files[bundleFile].size()),
                                       .hash = Sha256(files[bundleFile]), .isBundled = true});
        manifest.assets.push_back({.resourcePath = "Sounds/song.ogg", .group = "Sounds", .fileName = soundFile, .size = 5, .hash = Sha256("la la")});
        files[std::string(AssetManifest::FileName)] = PackBundle({{"manifest.json", ToBytes(ToJson(manifest))}});
    }

    /// As after a start of the program. Tells how many files must be downloaded.
    size_t StartAnew()
    {
        ExternalResources::ReleaseInstance();
        auto& resources = ExternalResources::Instance();
        resources.SetUrl(fmt::format("http://127.0.0.1:{}/asset", port), Sha256(files.at(std::string(AssetManifest::FileName))));
        EXPECT_TRUE(Wait(resources.UpdateManifest()));
        return Wait(resources.GetRequireUpdateAssetInfos()).size();
    }

    template <class T>
    static T Wait(Task<T> task)
    {
        for (int i = 0; i < 5000 && !task.IsDone(); ++i)
        {
            if (!WaitForTransfers(2))
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
            GetFrame().Run(0.05);
        }
        std::optional<T> result;
        [](Task<T> task, std::optional<T>& result) -> Task<> { result = co_await task; }(task, result).Forget();
        return result.value();
    }

    static std::string Read(std::string const& path)
    {
        auto text = Wait(ExternalResources::LoadAsset<std::string>(path));
        return text ? *text : "none";
    }

    TestFolder const folder;
    std::map<std::string, Bytes> files;
    std::vector<std::string> asked;
    std::atomic<int> spoiled = 0;
    httplib::Server server;
    int port = 0;
    std::thread thread;
};

}

TEST_F(AssetDownload, HappensOnceForEachVersion)
{
    EXPECT_EQ(StartAnew(), 2u);
    EXPECT_EQ(Read("Contents/a.txt"), "shoes");
    EXPECT_EQ(Read("Contents/b.txt"), "hats");
    auto sound = Wait(ExternalResources::LoadFile("Sounds/song.ogg"));
    EXPECT_EQ(ReadTextFile(*sound), "la la");
    EXPECT_EQ(asked.size(), 3u) << "the manifest, the bundle and the sound";

    EXPECT_EQ(StartAnew(), 0u);
    EXPECT_EQ(Read("Contents/a.txt"), "shoes");
    EXPECT_EQ(asked.size(), 3u);

    Publish("boots");
    SecurePrefs::DeleteAll();
    EXPECT_EQ(StartAnew(), 1u) << "the sound is the same";
    EXPECT_EQ(Read("Contents/a.txt"), "boots");
    EXPECT_TRUE(exists(folder / "data/Contents/boots.package"));
    EXPECT_FALSE(exists(folder / "data/Contents/shoes.package")) << "nobody needs it any more";
}

TEST_F(AssetDownload, IsRepeatedUntilEveryFileIsWhole)
{
    StartAnew();
    spoiled = 2;
    EXPECT_EQ(Read("Contents/a.txt"), "shoes") << "though other bytes came twice";

    ExternalResources::ReleaseInstance();
    ReplaceFile(folder / "data/Contents/shoes.package", "rubbish");
    StartAnew();
    EXPECT_EQ(Read("Contents/a.txt"), "shoes") << "though the file was damaged on disk";

    EXPECT_TRUE(Wait(ExternalResources::LoadAsset<Song>("Sounds/song.ogg")));
    ReplaceFile(folder / "data/Contents/song.ogg", "la lo");
    EXPECT_TRUE(Wait(ExternalResources::LoadAsset<Song>("Sounds/song.ogg"))) << "though nobody could tell by its size";
    for (auto const& name : {"song.ogg", "shoes.package", "AssetInfoManifest.package"})
        ReplaceFile(folder / "data/Contents" / name, "");
    EXPECT_EQ(StartAnew(), 2u) << "as after a loss of power";

    ExternalResources::Instance().DeleteAllCache();
    spoiled = 100;
    asked.clear();
    EXPECT_EQ(Read("Contents/a.txt"), "none");
    EXPECT_EQ(asked.size(), 3u);
    EXPECT_FALSE(exists(folder / "data/Contents/shoes.package"));
}

TEST_F(AssetDownload, TellsWhatTheServerHasReplacedMeanwhile)
{
    StartAnew();
    std::string told;
    auto const replaced = ExternalResources::Instance().onReplaced.Subscribe([&told](std::string const& path) { told += path; });
    files.at("shoes.package").push_back(0);
    EXPECT_FALSE(Wait(ExternalResources::UpdateAsset("Contents/a.txt")));
    EXPECT_EQ(told, "Contents/a.txt");
}

TEST_F(AssetDownload, ComesAnewOnceItsFileIsDeleted)
{
    StartAnew();
    auto& resources = ExternalResources::Instance();
    EXPECT_EQ(Read("Contents/a.txt"), "shoes");
    ASSERT_EQ(resources.LoadedBundles().size(), 1u);
    EXPECT_EQ(resources.LoadedBundles()[0].first, "shoes.package");

    asked.clear();
    resources.DeleteCache({"Contents/a.txt", "Contents/none.txt"});
    EXPECT_TRUE(resources.LoadedBundles().empty());
    EXPECT_EQ(Read("Contents/b.txt"), "hats");
    EXPECT_EQ(asked, std::vector<std::string>{"shoes.package"});
}

TEST_F(AssetDownload, KeepsSoundsThatWereNamedAfterTheirWholePaths)
{
    Publish("shoes", Sha256("Sounds/song.ogg") + ".ogg");
    StartAnew();
    EXPECT_TRUE(Wait(ExternalResources::LoadFile("Sounds/song.ogg")));
    Publish("shoes", Sha256("Sounds/song") + ".ogg");
    SecurePrefs::DeleteAll();
    EXPECT_EQ(StartAnew(), 1u) << "only the bundle, which nobody has asked for";
    auto const sound = Wait(ExternalResources::LoadFile("Sounds/song.ogg"));
    EXPECT_EQ(ReadTextFile(sound.value()), "la la");
    EXPECT_EQ(asked.size(), 3u) << "the manifest twice, and the sound once";
}

TEST_F(AssetDownload, AddsToTheContentThatComesWithTheProgram)
{
    StartAnew();
    EXPECT_EQ(Read("Contents/a.txt"), "shoes");
    auto damaged = files.at("shoes.package");
    damaged.front() ^= 1;
    ReplaceFile(folder / "data/Contents/shoes.package", damaged);
    StartAnew();
    EXPECT_FALSE(exists(ContentPath("Contents/a.txt")));
    EXPECT_TRUE(Wait(ExternalResources::Unpack("Contents/a.txt"))) << "though the file was damaged on disk";
    EXPECT_EQ(ReadTextFile(ContentPath("Contents/a.txt")), "shoes");
    EXPECT_EQ(ReadTextFile(ContentPath("Contents/b.txt")), "hats") << "of the same bundle";
    EXPECT_FALSE(Wait(ExternalResources::Unpack("Contents/none.txt")));
}

TEST_F(AssetDownload, WaitsForWhoeverWantsToDoSomethingFirst)
{
    StartAnew();
    std::string order;
    auto const note = [&order](std::string_view word) {
        return [&order, word](std::string const&) { return order += word, Task<>(); };
    };
    auto& resources = ExternalResources::Instance();
    resources.beforeLoad = note("read "), resources.beforeUpdate = note("bring ");
    resources.afterUpdate = note("brought "), resources.afterLoad = note("was read");
    EXPECT_EQ(Read("Contents/a.txt"), "shoes");
    EXPECT_EQ(order, "read bring brought was read");
}

TEST_F(AssetDownload, FailsIfAllDownloadsAreEnded)
{
    StartAnew();
    auto song = ExternalResources::UpdateAsset("Sounds/song.ogg");
    ExternalResources::Instance().ClearDownloadQueue();
    EXPECT_FALSE(Wait(song));
    EXPECT_TRUE(Wait(ExternalResources::UpdateAsset("Sounds/song.ogg")));
}

TEST_F(AssetDownload, NeverLeavesItsFolder)
{
    for (auto name : {"../song.ogg", "/tmp/song.ogg", "version", ".."})
    {
        Publish("shoes", name);
        EXPECT_EQ(StartAnew(), 1u) << name;
        EXPECT_FALSE(ExternalResources::ExistAsset("Sounds/song.ogg")) << name;
    }
    Publish("shoes", "song.ogg", "../b.txt");
    StartAnew();
    EXPECT_FALSE(Wait(ExternalResources::Unpack("Contents/a.txt")));
    EXPECT_FALSE(exists(folder / "cache/b.txt"));
}
