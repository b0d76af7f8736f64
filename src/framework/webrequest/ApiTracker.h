#pragma once

#include "platform/DateTime.h"
#include "platform/Http.h"
#include "platform/StackTrace.h"
#include "utility/FixedQueue.h"

namespace Modules::Net {

/// What became of one request. Bodies and the values of headers are not kept: they may be secret.
struct ApiInfo
{
    enum Status { Connection, Retry, Success, Failure, Cancel };

    int id = 0;
    std::string method;
    std::string url;  ///< without its query
    std::vector<std::string> headers;
    size_t bodySize = 0;
    DateTime start;
    std::optional<DateTime> finish;
    Status status = Connection;
    int retryCount = 0;
    std::string statusCode;  ///< the server's own, if it sends one as the header "STATUS"
    std::string error;
    StackTrace opener;  ///< who asked
};

/// The last requests, for developers to look at.
class ApiTracker
{
public:
    static constexpr size_t HistoryCount = 100;

    std::shared_ptr<ApiInfo> Start(HttpRequest const& request);
    void Clear();
    void Update(ApiInfo& info, ApiInfo::Status status, HttpReply const& reply = {}, std::string_view error = {});

    FixedQueue<std::shared_ptr<ApiInfo>> history{HistoryCount};
    Event<> onUpdate;

private:
    int nextId = 0;
};

}
