#include "server/WebServer.h"

#include "TestFolder.h"
#include "utility/EnginePathUtility.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>

using namespace server;
using namespace std::chrono_literals;

namespace {

struct WebServerTest : testing::Test
{
    WebServerTest()
    {
        auto roots = EnginePathUtility::StorageRoots::Below(folder);
        roots.assets = folder;
        EnginePathUtility::SetStorageRoots(roots);
        game.emplace(folder, "");
        Run({.patience = 4s});
    }

    ~WebServerTest() override { Stop(); }

    void Run(WebServer::Options const& options)
    {
        web.emplace(*game, options);
        port = web->Bind(0);
        running = std::thread([this] { web->Run(); });
    }

    void Stop()
    {
        web->Stop();
        running.join();
    }

    /// Begins a request and never ends it.
    int Dawdle() const
    {
        int const peer = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        EXPECT_EQ(connect(peer, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
        EXPECT_GT(send(peer, "POST /api/v1/app/init", 21, MSG_NOSIGNAL), 0);
        return peer;
    }

    TestFolder const folder;
    std::optional<Game> game;
    std::optional<WebServer> web;
    int port = 0;
    std::thread running;
};

}

TEST_F(WebServerTest, SlowPeersKeepNobodyWaiting)
{
    std::vector<int> peers;
    for (int i = 0; i < 200; ++i)
        peers.push_back(Dawdle());
    httplib::Client client("127.0.0.1", port);
    client.set_read_timeout(3s);  // less than the patience that slow peers enjoy
    EXPECT_TRUE(client.Post("/api/v1/app/init", "{}", "application/json"));

    auto const isGone = [](int peer) {
        char rest[16];
        return send(peer, "x", 1, MSG_NOSIGNAL) < 0 || recv(peer, rest, sizeof rest, MSG_DONTWAIT) == 0;
    };
    auto const end = std::chrono::steady_clock::now() + 10s;
    while (!std::ranges::all_of(peers, isGone) && std::chrono::steady_clock::now() < end)
        std::this_thread::sleep_for(100ms);
    EXPECT_TRUE(std::ranges::all_of(peers, isGone)) << "though each went on sending";
    std::ranges::for_each(peers, close);
}

TEST_F(WebServerTest, GivesAnswersThatTookLong)
{
    Stop();
    Run({.mayMisbehave = true, .patience = 1s});
    httplib::Client client("127.0.0.1", port);
    ASSERT_TRUE(client.Post("/control?trouble=Late&path=app/init"));
    EXPECT_TRUE(client.Post("/api/v1/app/init", "{}", "application/json"));
}

TEST_F(WebServerTest, TakesOnlyBodiesWhoseLengthItKnows)
{
    httplib::Client client("127.0.0.1", port);
    auto const packed = client.Post("/api/v1/app/init", {{"Content-Encoding", "gzip"}}, "{}", "application/json");
    ASSERT_TRUE(packed);
    EXPECT_EQ(packed->status, 415);
    auto const endless = client.Post("/api/v1/app/init", [](size_t, httplib::DataSink& sink) { sink.done(); return true; }, "application/json");
    ASSERT_TRUE(endless);
    EXPECT_EQ(endless->status, 411);
}

TEST_F(WebServerTest, HearsOnlyWhatTheGameMaySay)
{
    std::string ranges = "bytes=0-1";
    for (int i = 0; i < 2600; ++i)
        ranges += ",0-";
    struct { httplib::Headers headers; int status; } const cases[] = {
        {{}, 302},
        {{{"Range", ranges}}, 416},
        {{{"Host", "page.example"}}, 403},
        {{{"Origin", "http://page.example"}}, 403},
        {{{"Origin", game->url}}, 302}};

    for (auto const& [headers, status] : cases)
    {
        auto const answer = httplib::Client("127.0.0.1", port).Get("/store", headers);
        ASSERT_TRUE(answer);
        EXPECT_EQ(answer->status, status);
    }
}

TEST_F(WebServerTest, ReadsNoMoreThanARequestCanHave)
{
    int const peer = Dawdle();
    std::string const more(64 * 1024, 'x');
    size_t sent = 0;
    for (auto const end = std::chrono::steady_clock::now() + 2s; std::chrono::steady_clock::now() < end;)
    {
        auto const taken = send(peer, more.data(), more.size(), MSG_NOSIGNAL);
        if (taken <= 0)
            break;
        sent += size_t(taken);
    }
    close(peer);
    EXPECT_LT(sent, 16u * 1024 * 1024);
}
