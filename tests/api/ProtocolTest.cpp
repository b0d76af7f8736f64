#include "ApiFixture.h"

#include "api/ContentCipher.h"
#include "framework/settings/Config.h"
#include "platform/Json.h"

#include <thread>

using namespace ziz;

namespace {

/// Stands between client and server and notes what passes.
class Listener
{
public:
    struct Exchange
    {
        std::string path, requestId, code;
    };

    explicit Listener(std::string const& serverUrl)
    {
        http.Post("/.*", [this, serverUrl](httplib::Request const& request, httplib::Response& response) {
            httplib::Headers headers;
            for (auto name : {"x-token", "x-request-id", "x-debug-crypt"})
                if (request.has_header(name))
                    headers.emplace(name, request.get_header_value(name));
            auto reply = httplib::Client(serverUrl).Post(request.path, headers, request.body, "application/json");
            response.set_content(reply->body, "application/json");
            std::lock_guard lock(mutex);
            exchanges.push_back({request.path.substr(request.path.find("v1/") + 3), request.get_header_value("x-request-id"),
                                 FromJson<CommonResponse>(reply->body).code});
        });
        http.set_keep_alive_max_count(1);
        http.new_task_queue = [] { return new httplib::ThreadPool(10); };
        int socket = -1;
        http.set_socket_options([&](int created) { socket = created; });
        port = http.bind_to_any_port("127.0.0.1");
        listen(socket, 64);
        thread = std::thread([this] { http.listen_after_bind(); });
    }

    ~Listener()
    {
        http.stop();
        thread.join();
    }

    std::vector<Exchange> exchanges;
    int port = 0;

private:
    httplib::Server http;
    std::mutex mutex;
    std::thread thread;
};

}

struct ProtocolTest : ApiFixture
{
};

TEST(ContentCipherTest, WorksAsPeersDoIt)
{
    // Made with other tools: SHA-256, raw deflate and AES-256-CBC of {"kind":7}.
    constexpr std::string_view password = "0123456789abcdef0123456789abcdef and more";
    EXPECT_EQ(ContentCipher::Decrypt("AAECAwQFBgcICQoLDA0ODwkYlcCHFVV6JM8KZZePR2A=", password), R"({"kind":7})");
    EXPECT_NE(ContentCipher::Encrypt("{}", password), ContentCipher::Encrypt("{}", password));
    EXPECT_EQ(ContentCipher::Decrypt(ContentCipher::Encrypt("{}", password), password), "{}");
}

TEST_F(ProtocolTest, OneRefreshServesAllRequestsThatAnExpiredTokenStopped)
{
    Join();
    Listener listener(server->Url());
    SystemModel::Instance().SetApiUrl(fmt::format("http://127.0.0.1:{}/api", listener.port));
    TellServer("expire");

    std::vector<Task<std::optional<Bytes>>> loading;
    for (int kind = 0; kind < 8; ++kind)
        loading.push_back(client->AppBulkLoad(kind));
    for (auto& each : loading)
        EXPECT_TRUE(Await(std::move(each)));

    std::map<std::string, std::vector<std::string>> codesById;
    for (auto const& each : listener.exchanges)
        codesById[each.requestId].push_back(each.code);
    EXPECT_EQ(std::ranges::count(listener.exchanges, "user/token/refresh", &Listener::Exchange::path), 1);
    EXPECT_EQ(codesById.size(), 9u) << "a request keeps its id when it is sent again";
    EXPECT_EQ(std::ranges::count(listener.exchanges, "I0000000", &Listener::Exchange::code), 9);
    EXPECT_EQ(std::ranges::count(listener.exchanges, "I0005500", &Listener::Exchange::code), 8);
}

TEST_F(ProtocolTest, ADeveloperCanHaveContentsSentPlainly)
{
    Config::ApiCryptContent = false;
    Join();
    EXPECT_TRUE(Await(client->AppBulkSave(1, {42})));
    EXPECT_EQ(Await(client->AppBulkLoad(1)), Bytes({42}));
    EXPECT_TRUE(Await(client->IssueTakeoverCode()));
    Config::ApiCryptContent = true;
}

TEST_F(ProtocolTest, WhatOnlyLooksIsAlsoAskedByItsAddress)
{
    Join();
    ASSERT_TRUE(Await(client->AppBulkSave(3, {1, 2})));
    auto const loaded = Await(client->Get<APP_BULK_LOAD_RES>("app/bulk/load", {{"kind", "3"}, {"what is this?", "a&b"}}));
    ASSERT_TRUE(loaded);
    EXPECT_EQ(loaded->data, "AQI=");

    EXPECT_TRUE(IsGivenUp(client->Get<NO_CONTENT>("user/delete")));
    TellServer("ahead=660");
    EXPECT_TRUE(IsGivenUp(client->Get<APP_BULK_LOAD_RES>("app/bulk/load")));
    TellServer("ahead=0");
    EXPECT_EQ(seen.errors, (std::vector<std::string>{"404-0000", "000-0100"}));
    EXPECT_TRUE(Await(client->AppBulkLoad(3))) << "the player is still there, and the clock is right again";
}

TEST_F(ProtocolTest, EveryWrongAnswerEndsInTheRightWindow)
{
    Join();
    struct { std::string trouble; int reconnects; std::vector<std::string> errors; std::string maintenance; } const cases[] = {
        {"trouble=Lost&times=3", 1, {}, ""},
        {"trouble=Rubbish", 1, {}, ""},
        {"trouble=BadGateway", 0, {"502-0000"}, ""},
        {"trouble=Unauthorized", 0, {"401-0000"}, ""},
        {"trouble=Maintenance", 0, {}, "メンテナンス中です。"}};

    for (auto const& [trouble, reconnects, errors, maintenance] : cases)
    {
        seen = {};
        TellServer(trouble);
        EXPECT_TRUE(IsGivenUp(client->IssueTakeoverCode())) << trouble;
        EXPECT_EQ(seen.reconnects, reconnects) << trouble;
        EXPECT_EQ(seen.errors, errors) << trouble;
        EXPECT_EQ(seen.maintenance, maintenance) << trouble;
        EXPECT_FALSE(BlockInputManager::Instance().IsBlocking()) << trouble;
    }

    seen = {};
    TellServer("trouble=Lost&times=2");
    EXPECT_TRUE(Await(client->IssueTakeoverCode())) << "two lost answers are made up for";
    EXPECT_EQ(seen.reconnects, 0);

    TellServer("trouble=Maintenance");
    auto const closed = Await(client->AppBulkSave(1, {42}, NoError));
    EXPECT_TRUE(closed.response && closed.response->IsMaintenance());
    TellServer("trouble=Rubbish&times=4");
    EXPECT_TRUE(Await(client->AppBulkSave(1, {42}, NoError)));
    EXPECT_EQ(seen.reconnects, 0);
    EXPECT_EQ(seen.maintenance, "") << "who wants to hear of it himself gets no window";
}

TEST_F(ProtocolTest, GoesOnWhenTheServerCrashedAndCameBack)
{
    Join();
    TellServer("trouble=Silence");
    seen.wantsToRetry = [&] {
        server->Start();
        return true;
    };
    auto saving = client->AppBulkSave(1, {42});
    for (int frame = 0; frame < 10; ++frame)
    {
        WaitForTransfers(5);
        GetFrame().Run(0.016);
    }
    EXPECT_TRUE(BlockInputManager::Instance().IsBlocking());
    EXPECT_FALSE(saving.IsDone());

    server->Kill();
    EXPECT_TRUE(Await(std::move(saving)));
    EXPECT_EQ(seen.reconnects, 1);
    EXPECT_EQ(Await(client->AppBulkLoad(1)), Bytes{42});
}

TEST_F(ProtocolTest, BringsANameAndPasswordWhereTheServerAsksForThem)
{
    setenv("QEVARRO_BASIC_AUTH", "tester:secret", 1);
    server->Stop();
    server->Start();
    unsetenv("QEVARRO_BASIC_AUTH");

    EXPECT_FALSE(Await(client->AppInit()));
    EXPECT_EQ(seen.errors, std::vector<std::string>{"401-0000"});
    Config::ApiBasicAuth = true;
    Config::ApiBasicAuth_name = "tester";
    Config::ApiBasicAuth_passwd = "secret";
    EXPECT_TRUE(Await(client->AppInit()));
    Config::ApiBasicAuth = false;
}
