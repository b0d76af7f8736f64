#include "platform/Frame.h"
#include "platform/Http.h"
#include "TestFolder.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <fstream>
#include <thread>

using namespace platform;

namespace {

struct HttpTest : testing::Test
{
    HttpTest()
    {
        Scheduler::Get().Reopen();
        server.Post("/echo", [](auto const& request, auto& response) {
            response.set_header("X-Seen", request.get_header_value("X-Sent"));
            response.set_content(request.body, "text/plain");
        });
        server.Get("/big", [](auto const&, auto& response) { response.set_content(std::string(3'000'000, 'x'), "text/plain"); });
        server.Get("/half", [](auto const&, auto& response) {
            response.set_content_provider(1000, "text/plain", [](size_t offset, size_t, auto& sink) {
                return offset == 0 && sink.write("half", 4);
            });
        });
        server.Get("/silent", [this](auto const&, auto&) {
            while (!quit)
                std::this_thread::sleep_for(std::chrono::milliseconds(5));
        });
        server.set_keep_alive_max_count(1);
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
    }

    ~HttpTest() override
    {
        Scheduler::Get().Shutdown();
        quit = true;
        server.stop();
        thread.join();
    }

    HttpReply Ask(HttpRequest request)
    {
        request.url = fmt::format("http://127.0.0.1:{}{}", port, request.url);
        std::optional<HttpReply> reply;
        auto ask = [&]() mutable -> Task<> { reply = co_await SendHttp(std::move(request)); };
        auto asking = ask();
        for (int i = 0; i < 2000 && !asking.IsDone(); ++i)
        {
            WaitForTransfers(5);
            GetFrame().Run(0.016);
        }
        return reply.value_or(HttpReply{});
    }

    httplib::Server server;
    int port = 0;
    std::atomic<bool> quit = false;
    std::thread thread;
    TestFolder const folder;
};

}

TEST_F(HttpTest, AnswersWithStatusHeadersAndBody)
{
    auto reply = Ask({.url = "/echo", .method = "POST", .headers = {{"X-Sent", "hello"}}, .body = std::string("a\0b", 3)});
    EXPECT_TRUE(reply.IsSuccess());
    EXPECT_EQ(reply.body, std::string("a\0b", 3));
    EXPECT_EQ(reply.headers["x-seen"], "hello");

    auto missing = Ask({.url = "/nowhere"});
    EXPECT_EQ(missing.result, HttpResult::ProtocolError);
    EXPECT_EQ(missing.status, 404);

    port = 1;
    auto refused = Ask({.url = "/"});
    EXPECT_EQ(refused.result, HttpResult::ConnectionError);
    EXPECT_EQ(refused.status, 0);
}

TEST_F(HttpTest, AFileIsThereWholeOrNotAtAll)
{
    float last = 0;
    auto whole = Ask({.url = "/big", .file = folder / "big", .onProgress = [&](float progress) { last = progress; }});
    EXPECT_TRUE(whole.IsSuccess());
    EXPECT_EQ(std::filesystem::file_size(folder / "big"), 3'000'000u);
    EXPECT_EQ(last, 1);

    EXPECT_EQ(Ask({.url = "/half", .file = folder / "half"}).result, HttpResult::ConnectionError);
    EXPECT_EQ(Ask({.url = "/nowhere", .file = folder / "none"}).status, 404);
    EXPECT_EQ(Ask({.url = "/big", .file = folder / "long", .maxSize = 2'999'999}).result, HttpResult::DataProcessingError);
    EXPECT_EQ(Ask({.url = "/big", .maxSize = 2'999'999}).error, "more than 2999999 bytes came");
    EXPECT_EQ(Ask({.url = "/big", .file = folder / "no" / "folder"}).result, HttpResult::DataProcessingError);
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
}

TEST_F(HttpTest, CancellingAndSilenceEndARequest)
{
    CancelSource source;
    auto request = SendHttp({.url = fmt::format("http://127.0.0.1:{}/silent", port)}, source.Token());
    GetFrame().Run(0.016);
    source.Cancel();
    GetFrame().Run(0.016);
    EXPECT_TRUE(request.IsDone());
    EXPECT_FALSE(WaitForTransfers(0));

    EXPECT_EQ(Ask({.url = "/silent", .timeOutSeconds = 1}).result, HttpResult::ConnectionError);
}
