#include "framework/webrequest/WebRequestManager.h"

#include "TestFolder.h"
#include "framework/download/TextureWebDownload.h"
#include "platform/Frame.h"
#include "utility/File.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <thread>

using namespace Modules::Net;
using namespace Modules;

namespace {

struct Pilot
{
    std::string name;
    int level = 0;
    FIELDS(Pilot, name, level)
};

struct WebRequests : testing::Test
{
    WebRequests()
    {
        Scheduler::Get().Reopen();
        server.Post("/api/echo", [this](auto const& request, auto& response) {
            bodies.push_back(request.body);
            device = request.get_header_value("Device");
            response.status = failures-- > 0 ? 500 : 200;
            response.set_content(request.body, "text/plain");
        });
        server.set_keep_alive_max_count(1);
        int port = server.bind_to_any_port("127.0.0.1");
        settings.hostUrl = fmt::format("http://127.0.0.1:{}/api/", port);
        thread = std::thread([this] { server.listen_after_bind(); });
    }
    ~WebRequests() override
    {
        Scheduler::Get().Shutdown();
        server.stop();
        thread.join();
    }

    static void RunUntilDone(Task<> const& task)
    {
        for (int i = 0; i < 2000 && !task.IsDone(); ++i)
        {
            if (!WaitForTransfers(5))
                std::this_thread::sleep_for(std::chrono::microseconds(100));  // workers may still read what came
            GetFrame().Run(0.1);
        }
        EXPECT_TRUE(task.IsDone());
    }

    Task<> Echo(WebRequestManager& manager, std::string name)
    {
        UrlParams params{{"token", "secret"}};
        Pilot sent{name, 7};
        auto answer = co_await manager.Send<Pilot>("POST", "/echo", sent, params);
        answers.push_back(answer ? fmt::format("{} {}", answer->name, answer->level) : "none");
    }

    Task<> See(TextureWebDownload& pictures, std::string name)
    {
        try
        {
            auto const picture = co_await pictures.Download(settings.hostUrl + name);
            answers.push_back(picture ? fmt::format("{}x{}", picture->Size().x, picture->Size().y) : "none");
        }
        catch (std::runtime_error const&)
        {
            answers.push_back("failed");
        }
    }

    WebRequestManager::Settings settings;
    std::atomic<int> failures = 0;
    std::atomic<int> asked = 0;  ///< for the picture that comes only once it is asked for again
    std::vector<std::string> bodies, answers;
    std::string device;  ///< a header of the last request
    httplib::Server server;
    std::thread thread;
};

}

TEST_F(WebRequests, ComeBackInEveryFormat)
{
    for (auto format : {DataFormat::Json, DataFormat::MessagePack})
        for (bool compress : {false, true})
            for (bool encipher : {false, true})
            {
                settings.format = {format, compress, encipher ? std::optional(AesCryptoKey("password")) : std::nullopt};
                auto manager = Make<WebRequestManager>(settings);
                manager->SetHeader("Device", "desk", true);
                RunUntilDone(Echo(*manager, "Rin"));
                EXPECT_EQ(answers.back(), "Rin 7");
                EXPECT_EQ(encipher ? AESExtension::DecryptText(device, *settings.format.key) : device, "desk");
                EXPECT_EQ(manager->tracker.history.begin()->get()->url.find("secret"), std::string::npos);
            }
    EXPECT_EQ(bodies[0], R"({"name":"Rin","level":7})");
    EXPECT_EQ(WebRequestFormat().EncodeQuery({{"id", "5"}, {"name", "abc"}}), "?id%3D5&name%3Dabc");
}

TEST_F(WebRequests, AreTriedAgainButNotForEver)
{
    auto manager = Make<WebRequestManager>(settings);
    failures = 2;
    RunUntilDone(Echo(*manager, "patient"));
    failures = 4;
    RunUntilDone(Echo(*manager, "unlucky"));
    EXPECT_EQ(answers, (std::vector<std::string>{"patient 7", "none"}));
    EXPECT_EQ(bodies.size(), 3u + 4u);

    auto last = std::prev(manager->tracker.history.end())->get();
    EXPECT_EQ(last->status, ApiInfo::Failure);
    EXPECT_EQ(last->retryCount, 3);
    EXPECT_EQ(last->statusCode, "500");
}

TEST_F(WebRequests, RunOneAfterTheOtherAndEndTogether)
{
    auto manager = Make<WebRequestManager>(settings);
    auto first = Echo(*manager, "first"), second = Echo(*manager, "second");
    RunUntilDone(second);
    EXPECT_EQ(answers, (std::vector<std::string>{"first 7", "second 7"}));

    auto running = Echo(*manager, "running"), waiting = Echo(*manager, "waiting");
    manager->ForceCancelAll();
    RunUntilDone(running);
    RunUntilDone(waiting);
    EXPECT_EQ(answers.size(), 2u);
    EXPECT_EQ(std::prev(manager->tracker.history.end())->get()->status, ApiInfo::Cancel);
    RunUntilDone(Echo(*manager, "next"));
    EXPECT_EQ(answers.back(), "next 7");
}

TEST_F(WebRequests, BringAPictureAlsoIfTheServerIsSlowAtFirst)
{
    TestFolder const folder;
    SavePng(folder / "dot.png", Bitmap({3, 2}));
    server.Get("/api/slow", [this, picture = ReadTextFile(folder / "dot.png")](auto const&, auto& response) {
        if (++asked == 1)
            for (int waited = 0; asked == 1 && waited < 5000; ++waited)
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
        response.set_content(picture, "image/png");
    });
    server.Get("/api/text", [](auto const&, auto& response) { response.set_content("no picture", "text/plain"); });

    auto pictures = Make<TextureWebDownload>();
    std::string heard;
    auto const failing = pictures->onError.Subscribe([&] { heard += "error "; });
    auto const late = pictures->onTimeout.Subscribe([&] { heard += "late "; });
    pictures->timeOutSeconds = 10;
    for (auto path : {"slow", "text", "missing"})
        RunUntilDone(See(*pictures, path));
    EXPECT_EQ(answers, (std::vector<std::string>{"3x2", "none", "failed"}));
    EXPECT_EQ(asked, 2);
    EXPECT_EQ(heard, "error ");

    asked = 0;
    pictures->retryCount = 1;
    RunUntilDone(See(*pictures, "slow"));
    EXPECT_EQ(heard, "error late ");

    auto const replaced = See(*pictures, "text");
    RunUntilDone(See(*pictures, "slow"));
    EXPECT_TRUE(replaced.IsDone());
    EXPECT_EQ(answers, (std::vector<std::string>{"3x2", "none", "failed", "failed", "3x2"}));
}
