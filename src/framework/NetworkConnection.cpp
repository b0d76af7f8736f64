#include "framework/NetworkConnection.h"

#include "platform/Clock.h"
#include "platform/Log.h"

#include <ifaddrs.h>
#include <net/if.h>

namespace Modules {

namespace {

std::string Describe(HttpReply const& reply)
{
    return reply.body.empty() ? reply.error : reply.error + ' ' + reply.body;
}

/// Whether any connection but the device's own is up.
bool HasConnection()
{
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0)
        return true;  // let the request itself find out
    std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> connections(first, freeifaddrs);

    for (auto const* connection = first; connection; connection = connection->ifa_next)
    {
        bool isInternet = connection->ifa_addr
                          && (connection->ifa_addr->sa_family == AF_INET || connection->ifa_addr->sa_family == AF_INET6);
        if (isInternet && connection->ifa_flags & IFF_RUNNING && !(connection->ifa_flags & IFF_LOOPBACK))
            return true;
    }
    return false;
}

std::function<bool()> isReachable = HasConnection;

bool IsConnectionLost(std::exception const& cause)
{
    auto const* request = dynamic_cast<EngineWebRequestErrorException const*>(&cause);
    return dynamic_cast<NetworkReachabilityException const*>(&cause) || (request && request->reply.result == HttpResult::ConnectionError);
}

}

EngineWebRequestErrorException::EngineWebRequestErrorException(HttpReply reply)
    : runtime_error(Describe(reply)), reply(std::move(reply))
{
}

namespace NetworkConnection {

void SetReachabilityTest(std::function<bool()> test)
{
    isReachable = std::move(test);
}

Event<>& OnNotReachable()
{
    static Event<> event;
    return event;
}

Task<> WaitNetworkReachable(CancelToken token)
{
    double end = GetClock().unscaledTime + TimeOutSeconds;
    co_await Until([&] { return isReachable() || GetClock().unscaledTime >= end; }, token);
    if (isReachable())
        co_return;

    OnNotReachable().Send();
    throw NetworkReachabilityException();
}

void LogFailure(std::string_view problem, std::exception const& cause)
{
    auto const text = fmt::format("{}: {}", problem, cause.what());
    IsConnectionLost(cause) ? LogWarning("{}", text) : LogError("{}", text);
}

}

}
