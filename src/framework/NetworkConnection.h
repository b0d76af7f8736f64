// Waiting for the network, and the error of a request that failed.
#pragma once

#include "platform/Event.h"
#include "platform/Http.h"

namespace Modules {

struct NetworkReachabilityException : std::runtime_error
{
    NetworkReachabilityException() : runtime_error("the network is not reachable") {}
};

/// Its text is the transfer's error, followed by what the server said.
struct EngineWebRequestErrorException : std::runtime_error
{
    explicit EngineWebRequestErrorException(HttpReply reply);

    HttpReply reply;
};

namespace NetworkConnection {

/// What a wait that begins now allows, in seconds, whether or not the game is paused.
inline double TimeOutSeconds = 30;

/// Replaces the look at the device's connections. A game that carries its server needs none.
void SetReachabilityTest(std::function<bool()> isReachable);

/// Throws NetworkReachabilityException after the time-out.
Task<> WaitNetworkReachable(CancelToken token = {});

/// Tells each time-out.
Event<>& OnNotReachable();

/// Logs what went wrong and why. A lost connection is only a warning: it is nobody's fault, and needs no report.
void LogFailure(std::string_view problem, std::exception const& cause);

}

}
