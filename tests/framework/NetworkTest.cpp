#include "framework/NetworkConnection.h"
#include "platform/Frame.h"

#include <gtest/gtest.h>

using namespace Modules;

namespace {

struct Network : testing::Test
{
    Network()
    {
        Scheduler::Get().Reopen();
        NetworkConnection::SetReachabilityTest([this] { return reachable; });
        GetClock().timeScale = 0;
    }
    ~Network() override
    {
        Scheduler::Get().Shutdown();
        GetClock().timeScale = 1;
        NetworkConnection::SetReachabilityTest([] { return true; });
    }

    Task<> Wait(CancelToken token = {})
    {
        try
        {
            co_await NetworkConnection::WaitNetworkReachable(token);
            result = "reachable";
        }
        catch (std::exception const& error)
        {
            result = error.what();
        }
    }

    bool reachable = false;
    std::string result;
};

}

TEST_F(Network, IsWaitedForUntilTheTimeIsOverEvenInAPausedGame)
{
    int notifications = 0;
    auto subscription = NetworkConnection::OnNotReachable().Subscribe([&] { ++notifications; });

    Wait().Forget();
    GetFrame().Run(29);
    EXPECT_EQ(result, "");
    GetFrame().Run(2);
    EXPECT_EQ(result, "the network is not reachable");
    EXPECT_EQ(notifications, 1);

    Wait().Forget();
    GetFrame().Run(1);
    reachable = true;
    GetFrame().Run(1);
    EXPECT_EQ(result, "reachable");

    result = "";
    Wait().Forget();
    EXPECT_EQ(result, "reachable") << "at once";

    reachable = false;
    CancelSource source;
    Wait(source.Token()).Forget();
    source.Cancel();
    GetFrame().Run(1);
    EXPECT_EQ(result, "cancelled");
    EXPECT_EQ(notifications, 1) << "whoever cancels needs no notice";
}
